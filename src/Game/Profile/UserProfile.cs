using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the player has reached and owns. One for the whole session. When created it opens the data files; the routine
/// <see cref="DataLoader"/> then reads levels, powers and coins, so until its third step others see the defaults.
/// </summary>
public sealed partial class UserProfile : Component
{
    public static UserProfile instance = null!;

    /// <summary>Name of the seasonal theme; seasons are switched off.</summary>
    private static string _currentTheme = "Christmas2019";

    /// <summary>Test switch of the board.</summary>
    public static bool _SpecialModeTesting;

    /// <summary>Levels in an episode of the map.</summary>
    public static int EpisodeTotalLevels = 40;

    /// <summary>Levels in one piece of map content.</summary>
    public static int EpisodeContentTotalLevels = 400;

    public static bool allowToUseGoldDirectly;

    // Which level file is to be read.
    public static string LevelName = "";
    public static string editorLevelType = "";
    public static string eventType = "5";
    public static string eventPart = "1";
    public static string eventSlot = "1";
    public static int eventVersion;

    public static bool fromTop;
    public static int UserPasswordMinLength = 4;
    public static string previousFacebookId = "1";
    public static int UnlockLevelForTheme = 10;

    public XDocument? xdoc_userData;
    public XDocument? xdoc_levelData;
    public XDocument? Theme_xdoc_levelData;
    public XDocument? xdoc_purchaseDetails;
    public XDocument? xdoc_SpotAd;

    public List<EpisodeLevels> AllEpisodeLastLevelDetails = [];

    /// <summary>Episodes of this build and those added later.</summary>
    public int InGameEpisodes;

    public int staticEpisodes;
    public int RuntimeEpisodes;
    public int PredefinedEpisodes;
    public int TotalEpisodes;
    public List<int> HardLevelDataFromList = [];

    public bool doShowUpdateScreen;
    public bool isShowUpdateversion;

    public string AppVersion = "";
    public string PlatForm = "";
    public string RateUsURL = "";
    public string TWITTERLINK = "";
    public string DeviceInfo = "";

    public UserAvatar AvatarDetails = new();

    // Offers and purchases.
    public string PayingUserType = "Normal";
    public string OtherInstalledGames = "NA";
    public List<string> highpriceskus = [];
    public bool HasPurchasedPowerBundle;
    public int TotalRequiredSalesCount = 5;
    public int TotalDisplaySessionCount = 2;
    public int DisplaySessioncount;

    public int themeRewardLevel = 15;
    public string themeRewards = "hammer_1,PlusOne_1,BombPlus_1,InfiniteLife_2";
    public int RateUsCountOnLevelComplete;

    /// <summary>Which of the three tracks of the board plays next.</summary>
    public int playedBGSound = 1;

    public static string CurrentTheme => _currentTheme;

    /// <summary>Gives what nothing uses any more back to the system. Everything stands still meanwhile. Set by the program that has a window.</summary>
    public static Action? GiveBackMemory;

    /// <summary>To be called where a tenth of a second is not noticed.</summary>
    public void ReleaseAllMemeory() => GiveBackMemory?.Invoke();

    public bool isInternetAvailable() => Internet.IsReachable;

    public void UpdatePredefinedEpisodesAfterRuntime() =>
        PredefinedEpisodes = EpisodeTotalLevels == 0 ? 0 : TotalLevels / EpisodeTotalLevels;
}
