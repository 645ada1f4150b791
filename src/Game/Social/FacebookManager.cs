using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The player's social network: who they are there (Account), friends and their pictures (Friends), and what friends send each other
/// (Requests). What it knows lives as long as the login; news come by the events.
/// </summary>
public sealed partial class FacebookManager : QuietService<FacebookManager>
{
    private readonly List<PlayingFriend> playingFriends = [];
    private readonly List<AppRequest> appRequests = [];

    /// <summary>Nobody.</summary>
    public const string DefaultId = "11111111";

    /// <summary>The player, also after a logout: the next login may be another one.</summary>
    public string MyId { get; private set; } = DefaultId;

    /// <summary>As friends see it; empty for nobody.</summary>
    public string MyName { get; private set; } = "";

    /// <summary>The player and the friends who play too.</summary>
    public IReadOnlyList<PlayingFriend> PlayingFriends => playingFriends;

    /// <summary>Nobody can be invited: the world has no people who don't play.</summary>
    public List<InvitableFriend> InvitableFriends { get; } = [];

    public bool CanInviteFriends => InvitableFriends.Count > 0;

    /// <summary>What friends have sent and the player has not answered.</summary>
    public IReadOnlyList<AppRequest> AppRequests => appRequests;

    public FriendScores FriendScores { get; } = new();

    /// <summary>It is known at the start whether somebody is logged in.</summary>
    public static event Action<bool>? OnInitCompleted;

    /// <summary>A login has ended, well or not.</summary>
    public static event Action<bool>? OnLoginCompleted;

    public static event Action<bool>? OnLogoutCompleted;

    public static event Action<IReadOnlyList<PlayingFriend>>? OnPlayingFriendsReceived;

    public static event Action<List<InvitableFriend>>? OnInvitableFriendsReceived;

    /// <summary>Also told if there is no answer: then the list is what was known before.</summary>
    public static event Action<IReadOnlyList<AppRequest>>? OnAppRequestsReceived;

    /// <summary>Somebody's picture is there.</summary>
    public static event Action<string>? OnImageDownloadCompleted;

    /// <summary>The page of the game's store, for those who see what was shared; empty without one.</summary>
    public string StoreLink => UserProfile.Instance == null ? "" : UserProfile.Instance.RateUsUrl;

    /// <summary>Without the family name.</summary>
    public string MyFirstName => MyName.Split(' ')[0];

    /// <summary>The network is asked, not the number: that one is never empty.</summary>
    public bool IsLoggedIn() => Internet.IsReachable && Friends.Me is not null;

    private static IFriends Friends => Online.Current.Services.Friends;

    /// <param name="completed">Hears whether it was shared.</param>
    public void ShareMessage(string title, string message, string contentUrl, string photoUrl, Action<bool> completed)
    {
        Note($"Share {message}");
        var card = new ShareCard(title, message, Path.GetFileNameWithoutExtension(photoUrl), contentUrl);
        Online.Ask("share", services => services.Friends.Share(card), answer => completed(answer.Value), RequestTimeout.Player);
    }

    internal void ForgetFriends()
    {
        playingFriends.Clear();
        InvitableFriends.Clear();
        appRequests.Clear();
        FriendScores.Clear();
        picturesToFetch.Clear();
    }
}
