using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The player's social network: who they are there (Account), friends and their pictures (Friends), and what friends send each other
/// (Requests). What it knows lives as long as the login; news come by the events.
/// </summary>
public sealed partial class FacebookManager : QuietService<FacebookManager>
{
    /// <summary>Nobody.</summary>
    public const string DefaultId = "11111111";

    /// <summary>The player, also after a logout: the next login may be another one.</summary>
    public string MeId = DefaultId;

    /// <summary>As friends see it; empty for nobody.</summary>
    public string MeName = "";

    /// <summary>The player and the friends who play too.</summary>
    public List<PlayingFriendsData> lstPlayingFriendsData = [];

    /// <summary>Nobody can be invited: the world has no people who don't play.</summary>
    public List<InvitableFriendsData> lstInvitableFriendsData = [];

    public bool isInviteFriendAvaiable;

    /// <summary>What friends have sent and the player has not answered.</summary>
    public List<AppRequestsData> lstAppRequestsData = [];

    /// <summary>Best scores of the player and friends.</summary>
    public List<FriendsLevelData> lstFriendsLevelData = [];

    /// <summary>Levels for which all friends' scores are there.</summary>
    public List<int> lstFetchedLevelNo = [];

    /// <summary>The advertisement that brought the player; a desktop is never told of one.</summary>
    public FacebookCampaignData? campaignData;

    /// <summary>Another account than before plays on this device; until the first synchronisation has ended.</summary>
    public bool isUserChanged;

    /// <summary>The network answers.</summary>
    public bool isFBInitialized;

    /// <summary>Where pictures to share lie; those of the game lie in the game.</summary>
    public string FBBanner_Path = "";

    /// <summary>It is known at the start whether somebody is logged in.</summary>
    public static event Action<bool>? OnInitCompleted;

    /// <summary>A login has ended, well or not.</summary>
    public static event Action<bool>? OnLoginCompleted;

    public static event Action<bool>? OnLogoutCompleted;

    public static event Action<List<PlayingFriendsData>>? OnPlayingFriendsListReceived;

    public static event Action<List<InvitableFriendsData>>? OnInvitableFriendsListReceived;

    /// <summary>Also told if there is no answer: then the list is what was known before.</summary>
    public static event Action<List<AppRequestsData>>? OnApprequestListReceived;

    /// <summary>Somebody's picture is there.</summary>
    public static event Action<string>? OnImageDownloadCompleted;

    public static FacebookManager instance => Instance;

    /// <summary>The page of the game's store, for those who see what was shared; empty without one.</summary>
    public string FBStoreLink => UserProfile.instance == null ? "" : UserProfile.instance.RateUsURL;

    /// <summary>Without the family name.</summary>
    public string MyFirstName => MeName.Split(' ')[0];

    /// <summary>The network is asked, not the number: that one is never empty.</summary>
    public bool isUserLoggedIn() => Internet.IsReachable && Friends.Me is not null;

    private static IFriends Friends => Online.Current.Services.Friends;

    /// <param name="completed">Hears whether it was shared.</param>
    public void ShareMessage(string title, string message, string contentURL, string photoURL, Action<bool> completed)
    {
        Note($"Share {message}");
        var card = new ShareCard(title, message, Path.GetFileNameWithoutExtension(photoURL), contentURL);
        Online.Ask("share", services => services.Friends.Share(card), answer => completed(answer.Value), RequestTimeout.Player);
    }

    private void ClearUserAllData()
    {
        lstPlayingFriendsData.Clear();
        lstInvitableFriendsData.Clear();
        lstAppRequestsData.Clear();
        lstFriendsLevelData.Clear();
        lstFetchedLevelNo.Clear();
        picturesToFetch.Clear();
    }
}
