using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Switches and values for the whole game. This component of the main scene replaces some of them by the build's own
/// when it is created.
/// </summary>
public sealed class Constants : Component
{
    public const string GameName = "Pelloria";

    /// <summary>
    /// Seconds between a tap and what it does, for the few that need more than <see cref="GameUIController.TapDelay"/>.
    /// </summary>
    public const float TapDelay = 0.3f;

    /// <summary>Off: no request is made to the cloud.</summary>
    public static bool IsCloudEnabled { get; internal set; } = true;

    // ---- Levels ----

    /// <summary>Levels explain what is new in them; see <see cref="OfferLessons"/>.</summary>
    public static bool ShowsLessons { get; private set; }

    /// <summary>
    /// The last version of mended level files that this build's own levels include. Older downloads are passed over.
    /// </summary>
    public static int LastLevelFileVersion { get; internal set; } = 12;

    /// <summary>
    /// Number of a level that only introduces the game. This edition has none, so the road never reaches this number.
    /// Tests set another.
    /// </summary>
    public static int IntroductionLevel { get; internal set; } = 100000;

    /// <summary>
    /// On: levels are never read from their alternate files, such as "Level-12_1.xml". Other editions read those, too.
    /// </summary>
    public static bool UsesNewLevelConditions => true;

    // ---- Friends ----

    /// <summary>Off when the makers have switched everything with friends off, for all players.</summary>
    public static bool IsFacebookAvailable => Settings.GetInt(MakersConstants.SocialSwitch, 1) != 0;

    /// <summary>Whether players can invite friends who don't play yet. Not in this edition.</summary>
    public static bool IsFacebookInviteAvailable => false;

    /// <summary>Whether this is the edition for families, which has no inbox for messages from friends.</summary>
    public static bool IsFamilyApp => false;

    protected override void OnCreate() => ReadBuildValues();

    public void ReadBuildValues()
    {
        var values = KeyManager.Instance;
        IsCloudEnabled = values.GetBool("AWSSync", defaultValue: true);
        TournamentRepeatTimes.Read(values);
        // Help is always offered, whatever the build says.
        OfferLessons(areOffered: true);
    }

    /// <summary>
    /// Switches lessons on or off. The game always has them; a board that is shown alone, as in tests, has none unless
    /// it calls this.
    /// </summary>
    public static void OfferLessons(bool areOffered) => ShowsLessons = areOffered;
}
