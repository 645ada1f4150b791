using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows that greet a player in a tournament of the leagues. Whoever has no name yet may choose one, so that the others know them.</summary>
public abstract class LeagueTournamentStart : TournamentStart, IWindow
{
    protected override void OnEnable()
    {
        base.OnEnable();
        Settings.SetInt(LeagueManager.GreetedKey, 1);
        if (EpisodeScreen.instance != null && Tournament.isTournamentStarted) EpisodeScreen.instance.ShowRunningLeague();
        if (!LeagueManager.HasOwnName) LeagueManager.Instance.DisplayNameEntry();
        else if (!Settings.Has(LeagueManager.WelcomeKey)) LeagueManager.Instance.DisplayFirstlaunchLeagueEntry();
    }

    public void OnhelpButtonPressed(Button button)
    {
        if (this.TryTap(button, GameUIController.ButtonTypes.purple_button)) LeagueManager.Instance.DisplayLeagueInfoPopup(false);
    }

    /// <summary>The list comes after the name and the welcome.</summary>
    void IWindow.OnClosed() => LeagueManager.Instance.DisplayWaitingList();
}

/// <summary>The tournament for blasts begins.</summary>
public sealed class TournamentStartScreen : LeagueTournamentStart
{
    protected override ISlotTournament Tournament => TournamentController.Instance;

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

    protected override void OnClosed() => LeagueManager.Instance.DisplayLeagueStatusChangeScreen();
}

/// <summary>The tournament for blasts is over.</summary>
public sealed class TournamentClosedScreen : LeagueTournamentEnd
{
    protected override ISlotTournament Tournament => TournamentController.Instance;

    protected override string ScreenName => "blast_tournament_closed";
}

/// <summary>The tournament for stars is over.</summary>
public sealed class StarTournamentClosed : LeagueTournamentEnd
{
    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ScreenName => "star_tournament_closed";
}
