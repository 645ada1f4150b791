using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The box above or beside the board that shows how the player does in the leagues' tournament.</summary>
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
        var box = screen.LeagueProgressContainer!;
        var rank = box.Require("img-bg/img-rank-bg");
        Assert.False(box.ActiveSelf || screen.GhostSweetContainer!.ActiveSelf);

        // A tournament takes new players.
        LeagueTournaments.SetCurrent(LeagueTournamentType.Blast);
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        screen.UpdateLeagueBox();
        Assert.True(box.ActiveSelf);
        Assert.False(rank.ActiveSelf);

        // The player is in it, and then the list of all players comes.
        BlastTournamentController.Instance.RunSample(score: 0);
        screen.UpdateLeagueBox();
        Assert.False(rank.ActiveSelf);
        BlastTournamentController.Instance.AddRow(new TournamentPlayer("", "", 0));
        BlastTournamentController.Instance.FinishList();
        Assert.True(rank.ActiveSelf);

        // Levels that were won before do not count.
        UserProfile.SetCurrentLevel(0);
        screen.UpdateLeagueBox();
        Assert.False(box.ActiveSelf);
    }
}
