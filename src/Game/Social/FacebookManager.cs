using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's social network.</summary>
public sealed partial class FacebookManager : QuietService<FacebookManager>
{
    /// <summary>Nobody.</summary>
    public const string DefaultId = "11111111";

    public string MeId = DefaultId;
    public string MeName = "";
    public List<PlayingFriendsData> lstPlayingFriendsData = [];

    /// <summary>Best scores of the player and friends.</summary>
    public List<FriendsLevelData> lstFriendsLevelData = [];

    /// <summary>The advertisement that brought the player; a desktop is never told of one.</summary>
    public FacebookCampaignData? campaignData;

    /// <summary>Levels for which all friends' scores are there.</summary>
    public List<int> lstFetchedLevelNo = [];

    /// <summary>Another account than before plays on this device; until the first synchronisation has ended.</summary>
    public bool isUserChanged;

    /// <summary>The network answers.</summary>
    public bool isFBInitialized;

    public string FBBanner_Path = "", FBStoreLink = "";

    /// <summary>A login has ended, well or not.</summary>
    public static event Action<bool>? OnLoginCompleted;

    public static FacebookManager instance => Instance;

    /// <summary>The network is asked, not the number: that one is never empty.</summary>
    public bool isUserLoggedIn() => Internet.IsReachable && Friends.Me is not null;

    private static IFriends Friends => Online.Current.Services.Friends;

    public void TellLogin(bool isDone) => Listeners.Call(OnLoginCompleted, isDone);

    /// <param name="completed">Hears whether it was shared.</param>
    public void ShareMessage(string title, string message, string contentURL, string photoURL, Action<bool> completed)
    {
        Note($"Share {message}");
        var card = new ShareCard(title, message, Path.GetFileNameWithoutExtension(photoURL), contentURL);
        Online.Ask("share", services => services.Friends.Share(card), answer => completed(answer.Value), Patience.Player);
    }

    public static event Action<bool>? OnInitCompleted, OnLogoutCompleted;

    /// <summary>Somebody's photo is there.</summary>
    public static event Action<string>? OnImageDownloadCompleted;

    public void TellInit(bool status) => Listeners.Call(OnInitCompleted, status);

    public void TellLogout(bool status) => Listeners.Call(OnLogoutCompleted, status);

    public void TellImage(string id) => Listeners.Call(OnImageDownloadCompleted, id);

    /// <summary>Asks for what friends have sent.</summary>
    public void GetAppRequestData() => Note(nameof(GetAppRequestData));
}

/// <summary>Somebody's best score on a level.</summary>
public sealed class FriendsLevelData(string FB_Id, int levelNo, int levelScore, string Unique_Id)
{
    public string FB_Id = FB_Id;
    public int LevelNo = levelNo;
    public int LevelScore = levelScore;
    public string Unique_Id = Unique_Id;
}

/// <summary>Somebody who plays too, and the last level that is open to them.</summary>
public sealed class PlayingFriendsData(string id, string name, int lastlevel)
{
    public string id = id, name = name;
    public int LastUnlockedLevel = lastlevel;

    /// <summary>Their id in the cloud; empty until it is known.</summary>
    public string uniqueId = "";

    /// <summary>The picture's name, once it has been fetched.</summary>
    public string sprite = "";
    public bool isImageDownloaded;
}

/// <summary>Tells that the player has passed a friend.</summary>
public sealed class FacebookAheadFriend : Component
{
    public int Level;
    public bool IsAheadOfAll;

    public void SetAhedadFriendData(int levelNo, bool isAheadAll) => (Level, IsAheadOfAll) = (levelNo, isAheadAll);
}
