using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tunables and switches of the whole game. The component in the main scene puts the build's own values over some
/// of the defaults when it is created.
/// </summary>
public sealed class Constants : Component
{
    public const int ENERGYSTART_LEVEL = 1;

    // Of an early road. EpisodeLastLevels.json has the numbers that count.
    public const int TOTAL_LEVELS = 120;
    public const int TotalLevelsInEpisod = 15;
    public const int TotalEpisodes = 8;

    public const string DefaultServerUserId = "1111111";

    /// <summary>Off: no request is made to the cloud.</summary>
    public static bool AWSSync = true;

    public static bool showHelp;
    public static bool isAdMobAdsEnable = true;
    public static bool FirebaseEnable = true;
    public static string BundleVersionCode = "77";

    /// <summary>Seconds after which a finished level tournament may run again.</summary>
    public static int LT_RepeatModeStartSeconds = 9000;

    /// <summary>Seconds kept free before the end of the event when a repeat is planned.</summary>
    public static int LT_EndSecondsbeforEndTime = 7200;

    /// <summary>A repeat starts only while more than this many seconds of the event remain.</summary>
    public static int LT_MinSeconds = 900;

    public static bool LevelTournamentWithRepeatMode = true;

    /// <summary>Longest run of a timed event.</summary>
    public static int TournamentRuntimeInHours = 96;

    /// <summary>The last version of mended level files that this build's own levels include. Older downloads are passed over.</summary>
    public static int LastXMLVersion = 12;

    public static string LevelNo = "1";

    /// <summary>Number of the introductory level. The road has none: no level has this number, nor the one that the map sets later.</summary>
    public static string introLevelNo = "100000";

    public static string defaultSplLevelRetriesString = "1-30=3;31-60=5";
    public static int defaultSplDefaultRetries = 9;
    public static bool isNewLevelLoadConditions = true;
    public static bool isFacebookAvaiable;
    public static bool isFacebookInviteAvaiable;
    public static bool isFamilyApp;

    /// <summary>Seconds between a tap and what it does, on several screens.</summary>
    public static float MethodInvokeDelay = 0.3f;

    public static string GameName = "Pelloria";

    // What testers typed on the map; shown again there.
    public static int MovesToChange;
    public static int TotalColorChange;
    public static readonly List<int> ObjCountToChange = [0, 0, 0, 0, 0];

    public static bool toggle;

    public static readonly string packageName = "Y29tLnRhbG1lc2gucGVsbG9yaWE=";

    public string CurrentMarketPlace = "";

    public readonly string[] currentPlatformStrings =
        ["google", "amazon", "samsung", "nook", "ios", "wp8", "winstore", "facebook"];

    protected override void OnCreate() => InitializeValues();

    public void InitializeValues()
    {
        var keys = KeyManager.Instance;
        LT_RepeatModeStartSeconds = keys.GetFieldValue_int("LT_RepeatModeStartSeconds", 9000);
        LT_EndSecondsbeforEndTime = keys.GetFieldValue_int("LT_EndSecondsbeforEndTime", 7200);
        AWSSync = keys.GetFieldValue_bool("AWSSync", true);
        // Help is always offered, whatever the build says.
        showHelp = true;
        FirebaseEnable = keys.GetFieldValue_bool("FirebaseEnable", true);
        isAdMobAdsEnable = keys.GetFieldValue_bool("isAdMobAvailable", true);
        BundleVersionCode = keys.GetFieldValue_string("VersionCode", "77");
    }

    public static float FloatParseHandle(string text) => ExtentionMenthods.FloatParseHandle(text);
}
