using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the game's telephone editions what a player has done, by settings that these editions read under the names
/// here. All editions keep them up to date.
/// </summary>
internal static class PhoneSettings
{
    /// <summary>These are 0 whenever the game has just started. Only telephones change them.</summary>
    private static readonly string[] OfThisRun =
    [
        // From where the player has opened the window of the login and that for lives, and how the shop sorts its
        // offers.
        "FBLoginScreenValue", "ClickedWistarelLifeController", "ClickedSornvaleLifeController", "ShopScreenType",
    ];

    /// <summary>Called as the game starts.</summary>
    internal static void ResetRunSettings()
    {
        foreach (var key in OfThisRun)
            Settings.SetInt(key, 0);
    }

    /// <summary>A new player is asked to agree to the terms, and has not done so yet.</summary>
    internal static void ClearConsent() => Settings.SetInt("HasUserConsent", 0);

    /// <summary>A new player has agreed to all. Nobody asks them how old they are.</summary>
    internal static void SetUnknownAge()
    {
        const int unknownAge = 50;
        Settings.SetInt("userage", unknownAge);
    }

    /// <summary>How far a new player has come in the introduction on the map.</summary>
    internal static void SetIntroductionStep(IntroductionStep step) => Settings.SetInt("IntroAnimation", (int)step);

    /// <summary>Whoever wins levels of an event needs no introduction any more.</summary>
    internal static void OnLevelWon(WonLevel win)
    {
        if (win.EventName.Length > 0)
            SetIntroductionStep(IntroductionStep.Ended);
    }

    /// <summary>Called at every start: this player's game has leagues.</summary>
    internal static void MarkLeaguesStarted() => Settings.SetInt("League_Firstlaunch", 1);

    /// <summary>What those editions note for one tournament of the leagues goes with it.</summary>
    internal static void ClearLeagueTournament() => Settings.Delete("League_DefaultScoreUpdated");

    /// <summary>The player has been invited to the levels of Halloween.</summary>
    internal static void MarkHalloweenUnlocked() => Settings.SetInt("isThemeUnlocked", 1);

    /// <summary>The player has gone beyond the first level, on this device or on another.</summary>
    internal static void MarkStoryStarted() => Settings.SetInt("StoryStep1Completed", 1);
}

/// <summary>Steps of the introduction, by their stored numbers.</summary>
internal enum IntroductionStep
{
    MapShown = 1,

    /// <summary>
    /// The player has won a level of an event or, in other editions, lost the introductory level twice.
    /// </summary>
    Ended = 2,
}
