using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows that greet a player who has got into a tournament of the leagues. A player without a name may
/// then choose one for the list, and one who is new to the leagues is welcomed.
/// </summary>
public abstract class LeagueTournamentStart : TournamentStart, IWindow
{
    protected override void OnEnable()
    {
        base.OnEnable();
        LeagueManager.MarkPlayerGreeted();
        LeagueButtons.RefreshOnMap();
        if (!PlayerName.IsKnown)
            NewcomerWindows.QueueNameEntry();
        else if (NewcomerWindows.Welcome.IsNew)
            NewcomerWindows.QueueWelcome();
    }

    public void OnHelpButtonPressed(Button button)
    {
        if (ButtonTaps.TryTap(button))
            NewcomerWindows.ShowIntroduction(hidesTimer: false);
    }

    void IWindow.OnClosed() => LeagueWindows.QueueListIfDue();
}

/// <summary>Greets the player in the tournament for blasts.</summary>
public sealed class BlastTournamentStartScreen : LeagueTournamentStart
{
    protected override ISlotTournament Tournament => BlastTournamentController.Instance;

    protected override string ReportedName => "blast_tournament_start";
}

/// <summary>Greets the player in the tournament for stars.</summary>
public sealed class StarTournamentStartScreen : LeagueTournamentStart
{
    /// <summary>Says what a new star brings.</summary>
    public TextView? RulesText;

    protected override ISlotTournament Tournament => StarTournamentController.Instance;

    protected override string ReportedName => "star_tournament_start";

    protected override void OnEnable()
    {
        base.OnEnable();
        if (RulesText != null)
            RulesText.SetFormattedTextById("txt_starsBegin", StarCredits.PointsOfStar);
    }
}
