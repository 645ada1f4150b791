using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>What the level's screen shows of the events that run beside it.</summary>
public sealed class EventsInLevelTests : StageTest
{
    private readonly GamePlayUI screen;

    public EventsInLevelTests()
    {
        GameStart.OpenScene("MainScene");
        Stage.Run(1);
        screen = StackManager.instance.SpawnUIScreen("GamePlay")!.Require<GamePlayUI>();
    }

    [Fact]
    public void The_league_is_shown_on_the_newest_level_and_its_rank_once_that_is_known()
    {
        var (box, rank) = (screen.LeagueProgressContainer!, screen.LeagueProgressContainer!.Require("img-bg/img-rank-bg"));
        Assert.False(box.ActiveSelf || screen.GhostCandyContainer!.ActiveSelf);
        LeagueManager._currentRunningTournament = LeaderBoardTournaments.Blast;
        UserProfile.SetCurrentLevel(UserProfile.LastUnlokedLevel);
        screen.CheckForLeagueEventStart();
        Assert.Equal((true, false), (box.ActiveSelf, rank.ActiveSelf));
        TournamentController.instance.isTournamentStarted = true;
        screen.CheckForLeagueEventStart();
        Assert.False(rank.ActiveSelf);
        TournamentController.instance.AddRow(new TournamentPlayersDetails());
        TournamentController.instance.FinishList();
        Assert.True(rank.ActiveSelf);
        UserProfile.SetCurrentLevel(0);
        screen.CheckForLeagueEventStart();
        Assert.False(box.ActiveSelf);
    }
}
