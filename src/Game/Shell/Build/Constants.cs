using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tunables and switches of the whole game. The component in the main scene puts the build's own values over some
/// of the defaults when it is created.
/// </summary>
public sealed class Constants : Component
{
    public const int FirstLevelWithLives = 1;

    public const int TotalEpisodes = 8;

    public const string DefaultServerUserId = "1111111";

    /// <summary>Off: no request is made to the cloud.</summary>
    public static bool IsCloudEnabled = true;

    public static bool ShowsLessons;
    public static bool IsAdMobEnabled = true;
    public static bool IsFirebaseEnabled = true;
    public static string BundleVersionCode = "77";

    /// <summary>Seconds after which a finished level tournament may run again.</summary>
    public static int LevelTournamentRepeatDelay = 9000;

    /// <summary>Seconds kept free before the end of the event when a repeat is planned.</summary>
    public static int LevelTournamentRepeatReserve = 7200;

    /// <summary>A repeat starts only while more than this many seconds of the event remain.</summary>
    public static int LevelTournamentRepeatMinimum = 900;

    public static bool CanRepeatLevelTournament = true;

    /// <summary>Longest run of a timed event.</summary>
    public static int TournamentRuntimeInHours = 96;

    /// <summary>The last version of mended level files that this build's own levels include. Older downloads are passed over.</summary>
    public static int LastLevelFileVersion = 12;

    public static string LevelNumber = "1";

    /// <summary>Number of the introductory level. The road has none: no level has this number, nor the one that the map sets later.</summary>
    public static string IntroductionLevel = "100000";

    public static string DefaultSpecialFormRetriesByLevel = "1-30=3;31-60=5";
    public static int DefaultSpecialFormRetries = 9;
    public static bool UsesNewLevelConditions = true;
    public static bool IsFacebookAvailable;
    public static bool IsFacebookInviteAvailable;
    public static bool IsFamilyApp;

    /// <summary>Seconds between a tap and what it does, on several screens.</summary>
    public static float TapDelay = 0.3f;

    public static string GameName = "Pelloria";

    // What testers typed on the map; shown again there.
    public static int AddedMoves;
    public static int AddedColours;
    public static readonly List<int> AddedGoalCounts = [0, 0, 0, 0, 0];

    public string CurrentMarketPlace = "";

    public readonly string[] PlatformNames =
        ["google", "amazon", "samsung", "nook", "ios", "wp8", "winstore", "facebook"];

    protected override void OnCreate() => ReadBuildValues();

    public void ReadBuildValues()
    {
        var keys = KeyManager.Instance;
        LevelTournamentRepeatDelay = keys.GetInt("LT_RepeatModeStartSeconds", 9000);
        LevelTournamentRepeatReserve = keys.GetInt("LT_EndSecondsbeforEndTime", 7200);
        IsCloudEnabled = keys.GetBool("AWSSync", true);
        // Help is always offered, whatever the build says.
        ShowsLessons = true;
        IsFirebaseEnabled = keys.GetBool("FirebaseEnable", true);
        IsAdMobEnabled = keys.GetBool("isAdMobAvailable", true);
        BundleVersionCode = keys.GetText("VersionCode", "77");
    }

    public static float ToFloat(string text) => GameExtensions.ToFloat(text);
}
