using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The player, and friends who play, too. The list is fetched after a login, together with the friends' pictures and
/// their progress.
/// </summary>
public sealed class FriendList(FacebookManager social)
{
    private readonly List<PlayingFriend> all = [];
    private readonly FriendPictures pictures = new(social);

    /// <summary>The list has come, or was known already.</summary>
    public static event Action<IReadOnlyList<PlayingFriend>>? OnReceived;

    /// <summary>The player first, and then the friends. Empty before a login.</summary>
    public IReadOnlyList<PlayingFriend> All => all;

    /// <summary>The friends without the player.</summary>
    public IEnumerable<PlayingFriend> Others => all.Where(one => one.Id != social.MyId);

    /// <summary>The player's own entry; null while nobody is logged in.</summary>
    public PlayingFriend? Me => Find(social.MyId);

    /// <summary>Friends who don't play yet. Always empty: nothing fills it.</summary>
    public List<InvitableFriend> Invitable { get; } = [];

    /// <summary>The list has come, and there is somebody in it beside the player.</summary>
    internal bool HasFriends => all.Count > 1;

    /// <summary>The list is on its way.</summary>
    internal bool IsFetching { get; private set; }

    /// <summary>The player or a friend.</summary>
    public PlayingFriend? Find(string id) => all.Find(one => one.Id == id);

    /// <summary>Fetches the list, unless it is known. <see cref="OnReceived"/> tells it in both cases.</summary>
    public void Fetch()
    {
        if (!social.IsLoggedIn())
            return;
        if (HasFriends)
        {
            pictures.FetchMissing(all);
            Listeners.Call(OnReceived, All);
            return;
        }

        if (IsFetching)
            return;
        IsFetching = true;
        var account = social.MyId;
        Online.Send("friends", services => services.Friends.GetFriends(), answer => HandleAnswer(account, answer));
    }

    /// <summary>Asks how far the friends have come by now, or who they are.</summary>
    internal void Refresh()
    {
        if (HasFriends)
            FriendLevels.Fetch();
        else
            Fetch();
    }

    /// <param name="account">Whose friends were asked for.</param>
    private void HandleAnswer(string account, Answer<IReadOnlyList<Person>> answer)
    {
        IsFetching = false;
        // Without a connection the list may have come, but the friends' progress will not.
        IsIncomplete = !answer.IsDone || !Internet.IsReachable;
        if (!social.IsLoggedIn())
            return;

        var hasSomebodyElseLoggedIn = account != social.MyId;
        if (hasSomebodyElseLoggedIn)
            Fetch();
        else if (answer.Value is { } friends)
            Add(friends);
    }

    /// <summary>Adds friends that are new to the list.</summary>
    internal void Add(IReadOnlyList<Person> friends)
    {
        foreach (var friend in friends)
        {
            var isNew = friend.Id.Length > 0 && Find(friend.Id) is null;
            if (isNew && PersonName.Clean(friend.Name, FacebookManager.MaxNameLength) is { } name)
                all.Add(new PlayingFriend(friend.Id, name));
        }

        pictures.FetchMissing(all);
        if (GameSwitches.IsCloudEnabled)
            FriendLevels.Fetch();
        Listeners.Call(OnReceived, All);
    }

    /// <summary>Begins the list with the player, who has just logged in.</summary>
    internal void AddPlayer()
    {
        if (Me is null)
            all.Insert(0, new PlayingFriend(social.MyId, social.MyName));
        pictures.FetchMissing(all);
    }

    internal void Clear()
    {
        all.Clear();
        Invitable.Clear();
        pictures.Cancel();
    }

    // ---- What could not be fetched ----

    /// <summary>
    /// The list, or the progress of a friend, could not be fetched. <see cref="MissingCloudData"/> then asks again.
    /// </summary>
    internal bool IsIncomplete { get; private set; }

    /// <summary>The cloud is asked for the progress of all friends.</summary>
    internal void MarkProgressRequested() => IsIncomplete = false;

    /// <summary>The cloud could not tell the progress of a friend.</summary>
    internal void MarkProgressMissing() => IsIncomplete = true;
}
