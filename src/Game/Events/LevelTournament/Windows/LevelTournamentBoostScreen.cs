using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window before a level of the tournament over five or ten levels. A boost that is bought here is for this level
/// alone: a player who leaves without playing gets the coins back.
/// </summary>
public sealed class LevelTournamentBoostScreen : BoostScreen, IWindow
{
    /// <summary>Holds "Level-Back", which shows the five levels. The window for the ten has none.</summary>
    public SceneObject? LevelContainer;

    private static LevelTournament Running => LevelTournamentManager.Instance.CurrentTournament;

    private static bool IsFive => Running.HasFiveLevels;

    protected override string ReportedName => IsFive ? "level_5_boost" : "level_10_boost";

    protected override void OnEnable()
    {
        base.OnEnable();
        LevelTournamentManager.OnRunningChanged += OnRunningChanged;
        if (LevelContainer != null)
            ShowFiveLevels(LevelContainer.Require("Level-Back"));
    }

    protected override void OnDisable()
    {
        LevelTournamentManager.OnRunningChanged -= OnRunningChanged;
        base.OnDisable();
    }

    /// <summary>
    /// When the tournament's time is over, no level can be started any more, except one whose button was tapped in
    /// time.
    /// </summary>
    private void OnRunningChanged(TimedEventKind kind, bool isRunning)
    {
        if (!isRunning && !IsStarting)
            OnClose();
    }

    /// <summary>
    /// Before the third of five levels the title says "3 levels to go"; of ten levels it names the third.
    /// </summary>
    public override void SetTitleText()
    {
        var wonLevels = UserProfile.CurrentLevel - 1;
        if (!IsFive)
            base.SetTitleText();
        else if (TitleText != null)
            TitleText.SetLevelsLeft(Running.TotalLevels - wonLevels);
    }

    /// <summary>Shows the five levels, and below those that are won the points for other tournaments.</summary>
    private static void ShowFiveLevels(SceneObject levels)
    {
        TournamentStrip.Show(levels);
        var league = LeagueTournaments.CurrentKind;
        if (league != LeagueTournamentType.None)
        {
            var icon = league == LeagueTournamentType.Star ? "star-small" : "trophy";
            TournamentStrip.ShowPoints(levels, "tournamentContainer", LeagueBank.Of(league), icon);
        }

        if (GhostTournamentController.Instance.IsRunning)
            TournamentStrip.ShowPoints(levels, "ghosttournamentContainer", GhostBank.Bank, "ghost");
    }

    void IWindow.OnClosed() => Boosts.RefundAll();
}
