using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window before a level of the tournament. A boost that is bought here is for this level alone: whoever leaves without
/// playing has the coins back.
/// </summary>
public sealed class LevelTournament_Boost : BoostScreen, IWindow
{
    /// <summary>Holds "Level-Back", the five levels.</summary>
    public SceneObject? LevelContainer;

    private static LevelTournament Running => LevelTournamentManager.Instance.CurrentTournamentDetails;

    private static bool IsFive => Running.tournamentType == TournamentTypes.Level_5;

    protected override string ReportedName => IsFive ? "level_5_boost" : "level_10_boost";

    protected override void OnEnable()
    {
        base.OnEnable();
        LevelTournamentManager.OnTournamentStartEvent += OnTournament;
        if (LevelContainer != null) ShowWay(LevelContainer.Require("Level-Back"));
    }

    protected override void OnDisable()
    {
        LevelTournamentManager.OnTournamentStartEvent -= OnTournament;
        base.OnDisable();
    }

    /// <summary>Its time is over: no level of it begins any more, but for one that was tapped in time. The map tells it.</summary>
    private void OnTournament(TournamentTypes kind, bool isRunning)
    {
        if (!isRunning && !IsStarting) OnClose();
    }

    /// <summary>The five count down to the chest, the ten count up.</summary>
    public override void SetTitleText()
    {
        if (!IsFive) base.SetTitleText();
        else if (levelTitle != null) levelTitle.SetLevelsLeft(Running.totalLevels - UserProfile.CurrentLevel + 1);
    }

    private static void ShowWay(SceneObject levels)
    {
        TournamentStrip.Show(levels);
        const string league = "tournamentContainer", candy = "ghosttournamentContainer";
        if (LeagueManager.CurrentTournament is not LeaderBoardTournaments.None and var kind)
            TournamentStrip.ShowPoints(levels, league, LeagueManager.BankKey(kind), kind == LeaderBoardTournaments.Star ? "star-small" : "trophy");
        if (CandyTournamentController.Instance.isTournamentStarted) TournamentStrip.ShowPoints(levels, candy, CandyTournamentController.BankKey, "ghost");
    }

    void IWindow.OnClosed() => ResetCurrencyOnExit();

    public void ResetCurrencyOnExit() => GiveBackAll();
}

internal static class RoundsTexts
{
    public static void SetLevelsLeft(this TextView text, int count) =>
        text.setFormattedTextWithID(count >= 2 ? "txtEvent_LevelLeft_2" : "txtEvent_LevelLeft", new TextFormation("###", count.ToString(CultureInfo.InvariantCulture)));
}
