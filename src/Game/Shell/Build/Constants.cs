using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tunables and switches of the whole game. The component in the main scene puts the build's own values over some
/// of the defaults when it is created.
/// </summary>
public sealed class Constants : Component
{
    /// <summary>A finished level tournament may run again.</summary>
    public const bool CanRepeatLevelTournament = true;

    /// <summary>A repeat starts only while more than this many seconds of the event remain.</summary>
    public const int LevelTournamentRepeatMinimum = 900;

    /// <summary>Longest run of a timed event.</summary>
    public const int TournamentRuntimeInHours = 96;

    public const string DefaultSpecialFormRetriesByLevel = "1-30=3;31-60=5";
    public const int DefaultSpecialFormRetries = 9;

    /// <summary>Seconds between a tap and what it does, on several screens.</summary>
    public const float TapDelay = 0.3f;

    public const string GameName = "Pelloria";

    /// <summary>Off: no request is made to the cloud.</summary>
    public static bool IsCloudEnabled { get; internal set; } = true;

    /// <summary>Levels explain what is new in them.</summary>
    public static bool ShowsLessons { get; private set; }

    /// <summary>Seconds after which a finished level tournament may run again.</summary>
    public static int LevelTournamentRepeatDelay { get; private set; } = 9000;

    /// <summary>Seconds kept free before the end of the event when a repeat is planned.</summary>
    public static int LevelTournamentRepeatReserve { get; private set; } = 7200;

    /// <summary>The last version of mended level files that this build's own levels include. Older downloads are passed over.</summary>
    public static int LastLevelFileVersion { get; internal set; } = 12;

    /// <summary>Number of a level that is only a show. The road has none: no level has this number.</summary>
    public static int IntroductionLevel { get; internal set; } = 100000;

    public static bool UsesNewLevelConditions => true;

    /// <summary>The makers can switch friends off, for everybody.</summary>
    public static bool IsFacebookAvailable => Settings.GetInt(CloudGateway.SocialSwitch, 1) != 0;

    public static bool IsFacebookInviteAvailable => false;

    public static bool IsFamilyApp => false;

    protected override void OnCreate() => ReadBuildValues();

    public void ReadBuildValues()
    {
        var keys = KeyManager.Instance;
        LevelTournamentRepeatDelay = keys.GetInt("LT_RepeatModeStartSeconds", 9000);
        LevelTournamentRepeatReserve = keys.GetInt("LT_EndSecondsbeforEndTime", 7200);
        IsCloudEnabled = keys.GetBool("AWSSync", true);
        // Help is always offered, whatever the build says.
        OfferLessons(true);
    }

    /// <summary>Boards that stand alone have lessons only if they ask for them.</summary>
    public static void OfferLessons(bool areOffered) => ShowsLessons = areOffered;

    public static float ToFloat(string text) => GameExtensions.ToFloat(text);
}
