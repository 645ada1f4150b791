using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The network through which players find their friends. This file holds what is known of the player and the friends
/// until they log out, and the events that tell of changes. The other files log in (Login) and out (Account), fetch the
/// friends (Friends) and their pictures (Pictures), and send and take lives (Requests).
/// </summary>
public sealed partial class FacebookManager : RemoteService<FacebookManager>
{
    private readonly List<PlayingFriend> playingFriends = [];
    private readonly List<AppRequest> appRequests = [];

    /// <summary>The id of a player who has never logged in.</summary>
    public const string DefaultId = "11111111";

    /// <summary>
    /// The player's account. It stays after a logout, as the next login may be that of somebody else.
    /// </summary>
    public string MyId { get; private set; } = DefaultId;

    /// <summary>The player's name as friends see it; empty if they are not logged in.</summary>
    public string MyName { get; private set; } = "";

    /// <summary>The player first, and then the friends who play, too. Empty before a login.</summary>
    public IReadOnlyList<PlayingFriend> PlayingFriends => playingFriends;

    /// <summary>Friends who don't play yet. Empty today, for the world on this machine has none.</summary>
    public List<InvitableFriend> InvitableFriends { get; } = [];

    public bool CanInviteFriends => InvitableFriends.Count > 0;

    /// <summary>What friends have sent and the player has not answered.</summary>
    public IReadOnlyList<AppRequest> AppRequests => appRequests;

    public FriendScores FriendScores { get; } = new();

    /// <summary>Tells at the start whether somebody is logged in.</summary>
    public static event Action<bool>? OnInitCompleted;

    /// <summary>Tells whether a login has ended well.</summary>
    public static event Action<bool>? OnLoginCompleted;

    public static event Action<bool>? OnLogoutCompleted;

    public static event Action<IReadOnlyList<PlayingFriend>>? OnPlayingFriendsReceived;

    public static event Action<List<InvitableFriend>>? OnInvitableFriendsReceived;

    /// <summary>Brings what friends have sent. Without an answer of the network it is what was known before.</summary>
    public static event Action<IReadOnlyList<AppRequest>>? OnAppRequestsReceived;

    /// <summary>Brings the id of somebody whose picture has been fetched.</summary>
    public static event Action<string>? OnImageDownloadCompleted;

    /// <summary>The page of the game's store, for those who see what was shared; empty without one.</summary>
    public string StoreLink => UserProfile.Instance == null ? "" : BuildInfo.StorePage;

    /// <summary>Without the family name.</summary>
    public string MyFirstName => MyName.Split(' ')[0];

    /// <summary>Needs a connection, too. <see cref="MyId"/> does not tell it: that one stays after a logout.</summary>
    public bool IsLoggedIn() => Internet.IsReachable && Friends.Me is not null;

    private static IFriends Friends => Online.Current.Services.Friends;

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
        playingFriends.Clear();
        InvitableFriends.Clear();
        appRequests.Clear();
        FriendScores.Clear();
        picturesToFetch.Clear();
    }
}
