using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The network through which players find their friends. This file says who is logged in, and holds what is known of
/// their friends until they log out. The other files log players in (Login) and out (Account).
/// </summary>
public sealed partial class FacebookManager : RemoteService<FacebookManager>
{
    /// <summary>Longer names are cut.</summary>
    internal const int LongestName = 40;

    /// <summary>The id of a player who has never logged in.</summary>
    public const string DefaultId = "11111111";

    /// <summary>
    /// The player's account. It stays after a logout, as the next login may be that of somebody else.
    /// </summary>
    public string MyId { get; private set; } = DefaultId;

    /// <summary>The player's name as friends see it; empty if they are not logged in.</summary>
    public string MyName { get; private set; } = "";

    public FriendList Friends { get; }

    public FriendInbox Inbox { get; }

    public FriendScores FriendScores { get; } = new();

    /// <summary>Tells at the start whether somebody is logged in.</summary>
    public static event Action<bool>? OnInitCompleted;

    /// <summary>Tells whether a login has ended well.</summary>
    public static event Action<bool>? OnLoginCompleted;

    public static event Action<bool>? OnLogoutCompleted;

    public FacebookManager() => (Friends, Inbox) = (new FriendList(this), new FriendInbox(this));

    /// <summary>The page of the game's store, for those who see what was shared; empty without one.</summary>
    public string StoreLink => UserProfile.Instance == null ? "" : BuildInfo.StorePage;

    /// <summary>Without the family name.</summary>
    public string MyFirstName => MyName.Split(' ')[0];

    /// <summary>Needs a connection, too. <see cref="MyId"/> does not tell it: that one stays after a logout.</summary>
    public bool IsLoggedIn() => Internet.IsReachable && Network.Me is not null;

    private static IFriends Network => Online.Current.Services.Friends;

    /// <param name="completed">Hears whether it was shared.</param>
    public void ShareMessage(string title, string message, string contentUrl, string photoUrl, Action<bool> completed)
    {
        Note($"Share {message}");
        var card = new ShareCard(title, message, Path.GetFileNameWithoutExtension(photoUrl), contentUrl);
        Online.Ask(
            "share",
            services => services.Friends.Share(card),
            answer => completed(answer.Value),
            RequestTimeout.Player
        );
    }

    internal void ForgetFriends()
    {
        Friends.Clear();
        Inbox.Clear();
        FriendScores.Clear();
    }
}
