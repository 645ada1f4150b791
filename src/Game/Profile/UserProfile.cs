using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the player has reached and owns. One for the whole session. When created it opens the data files; the routine
/// <see cref="LoadInSteps"/> then reads levels, powers and coins, so until its third step others see the defaults.
/// </summary>
public sealed partial class UserProfile : Component
{
    public static UserProfile Instance = null!;

    /// <summary>Name of the seasonal theme; seasons are switched off.</summary>
    private static string currentTheme = "Christmas2019";

    /// <summary>Test switch of the board.</summary>
    public static bool IsTestingSpecialMode;

    /// <summary>Levels in an episode of the map.</summary>
    public const int LevelsPerEpisode = 40;

    /// <summary>Levels in one piece of map content.</summary>
    public const int LevelsPerMapContent = 400;

    public const int UserPasswordMinLength = 4;
    public const string PreviousFacebookId = "1";
    public const int ThemeUnlockLevel = 10;

    public XDocument? UserDocument;
    public XDocument? LevelDocument;
    public XDocument? EventLevelDocument;
    public XDocument? PurchaseDocument;
    public XDocument? OtherGamesDocument;

    public bool ShouldShowUpdateScreen;

    public string AppVersion = "";
    public string Platform = "";
    public string RateUsUrl = "";
    public string DeviceKind = "";

    public AvatarSet Avatars = new();

    // Offers and purchases.
    public string PayingUserType = "Normal";
    public string OtherInstalledGames = "NA";
    public List<string> HighPriceSkus = [];
    public bool HasPurchasedPowerBundle;
    public const int MaxSeasonPurchases = 5;
    public int MaxShownSales = 2;
    public int ShownSaleCount;

    public const int ThemeRewardLevel = 15;
    public string ThemeRewards = "hammer_1,PlusOne_1,BombPlus_1,InfiniteLife_2";

    /// <summary>Which of the three tracks of the board plays next.</summary>
    public int NextBoardTrack = 1;

    public static string CurrentTheme => currentTheme;

    /// <summary>Gives what nothing uses any more back to the system. Everything stands still meanwhile. Set by the program that has a window.</summary>
    public static Action? GiveBackMemory;

    /// <summary>To be called where a tenth of a second is not noticed.</summary>
    public void ReleaseMemory() => GiveBackMemory?.Invoke();

    public bool IsInternetAvailable() => Internet.IsReachable;
}
