using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The windows for players who are new to the leagues. Each comes once.</summary>
internal static class NewcomerWindows
{
    /// <summary>Settings keys of <see cref="Introduction"/> and <see cref="Welcome"/>.</summary>
    internal const string IntroKey = "League_FirstlaunchIntro",
        WelcomeKey = "League_FirstlaunchEntry";

    /// <summary>Explains the leagues, before the player's first tournament.</summary>
    public static OneTimeWindow Introduction { get; } = new(IntroKey);

    /// <summary>Welcomes the player to the leagues, once they have got into a tournament.</summary>
    public static OneTimeWindow Welcome { get; } = new(WelcomeKey);

    /// <summary>Explains the leagues at once, as often as the player likes.</summary>
    /// <param name="hidesTimer">Leaves out the time until the tournament ends.</param>
    public static void ShowIntroduction(bool hidesTimer)
    {
        InputController.Instance.DisableInputFor(LeagueWindows.InputPause);
        LeagueIntro.Open(hidesTimer);
    }

    /// <summary>Welcomes the player in the window that will later tell of their rise and fall.</summary>
    public static void QueueWelcome()
    {
        InputController.Instance.DisableInputFor(LeagueWindows.InputPause);
        Welcome.Announce();
        MapQueue.Enqueue("League_Upgrade", PopupPriority.Urgent);
    }

    /// <summary>
    /// Lets the player choose a name. This comes before a list that may wait already, which would show them without
    /// one.
    /// </summary>
    public static void QueueNameEntry() =>
        MapQueue.Enqueue("StarTournamentSetName", PopupPriority.League, isNext: true);
}
