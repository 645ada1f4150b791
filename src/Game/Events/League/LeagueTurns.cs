using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows that greet a player in a tournament of the leagues. Whoever has no name yet may choose one, so that the others know them.</summary>
public abstract class LeagueTournamentStart : TournamentStart, IWindow
{
    protected override void OnEnable()
    {
        base.OnEnable();
        Settings.SetInt(LeagueManager.GreetedKey, 1);
        if (MapScreen.Instance != null && Tournament.IsRunning) MapScreen.Instance.ShowRunningLeague();
        if (!LeagueManager.HasOwnName) LeagueManager.Instance.QueueNameEntry();
        else if (!Settings.Has(LeagueManager.WelcomeKey)) LeagueManager.Instance.QueueWelcome();
    }

    public void OnHelpButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button)) LeagueManager.Instance.ShowIntroduction(false);
    }

    /// <summary>The list comes after the name and the welcome.</summary>
    void IWindow.OnClosed() => LeagueManager.Instance.QueueWaitingList();
}

/// <summary>The tournament for blasts begins.</summary>
public sealed class BlastTournamentStartScreen : LeagueTournamentStart
{
    protected override ISlotTournament Tournament => BlastTournamentController.Instance;

    protected override string ScreenName => "blast_tournament_start";
}

/// <summary>The tournament for stars begins.</summary>
public sealed class StarTournamentStartScreen : LeagueTournamentStart
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ScreenName => "star_tournament_start";
}

/// <summary>Base of the windows for a tournament of the leagues that has brought no prize. The news about the league follows.</summary>
public abstract class LeagueTournamentEnd : TournamentEnd
{
    protected override string Message => "txt_tournament_closed_msg";

    protected override void OnClosed() => LeagueManager.Instance.QueueLeagueChange();
}

/// <summary>The tournament for blasts is over.</summary>
public sealed class BlastTournamentClosed : LeagueTournamentEnd
{
    protected override ISlotTournament Tournament => BlastTournamentController.Instance;

    protected override string ScreenName => "blast_tournament_closed";
}

/// <summary>The tournament for stars is over.</summary>
public sealed class StarTournamentClosed : LeagueTournamentEnd
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ScreenName => "star_tournament_closed";
}
