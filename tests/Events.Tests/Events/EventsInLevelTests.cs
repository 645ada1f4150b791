/*
 * Opens the level's screen anew for each test, then changes the league, the current level and the
 * standings in turn and checks whether the league box and its rank are visible.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>What the level's screen shows of the events that run beside it.</summary>
public sealed class EventsInLevelTests : StageTest
{
    private readonly LevelScreen screen;

    public EventsInLevelTests()
    {
        GameStart.OpenScene("MainScene");
        Stage.Run(1);
        screen = ScreenStack.Instance.OpenScreen(ScreenNames.Level)!.Require<LevelScreen>();
    }

    [Fact]
    public void The_league_is_shown_on_the_newest_level_and_its_rank_once_that_is_known()
    {
        var (box, rank) = (
            screen.LeagueProgressContainer!,
            screen.LeagueProgressContainer!.Require("img-bg/img-rank-bg")
        );
        Assert.False(box.ActiveSelf || screen.GhostSweetContainer!.ActiveSelf);
        LeagueManager.Instance.SetCurrentTournament(LeagueTournamentType.Blast);
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        screen.UpdateLeagueBox();
        Assert.True(box.ActiveSelf);
        Assert.False(rank.ActiveSelf);
        BlastTournamentController.Instance.RunSample(0);
        screen.UpdateLeagueBox();
        Assert.False(rank.ActiveSelf);
        BlastTournamentController.Instance.AddRow(new TournamentPlayer("", "", 0));
        // Finishing the list has to bring up the rank by itself, as the box is not updated by hand
        // between this call and the check.
        BlastTournamentController.Instance.FinishList();
        Assert.True(rank.ActiveSelf);
        // The tournament still runs, but level 0 is not the newest one, so the box has to go.
        UserProfile.SetCurrentLevel(0);
        screen.UpdateLeagueBox();
        Assert.False(box.ActiveSelf);
    }
}
