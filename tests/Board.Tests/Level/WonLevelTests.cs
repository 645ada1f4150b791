using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>A level that was won: stars and score are saved at once, and the best ones are kept.</summary>
public sealed class WonLevelTests : LevelPlayTest
{
    /// <param name="levelsWithFewerMoves">The first and the last level that have fewer moves for good players. A win
    /// looks that up, so it must bear a text that is no range.</param>
    [Theory]
    [InlineData("10,500")]
    [InlineData("ten")]
    [InlineData("")]
    public void A_win_is_saved_at_once_whatever_the_server_says(string levelsWithFewerMoves)
    {
        StartAndPlay();
        FirebaseController.Instance.Config.LevelsWithFewerMoves = levelsWithFewerMoves;
        Win(stars: 2, score: 1234);
        Assert.Equal(2, Record.LevelStar);
        Assert.Equal(1234, Record.LevelScore);
        Assert.Equal(2, UserProfile.LastUnlockedLevel);
        var stored = UserProfile
            .Instance.Files.RoadLevels.File.Root!.Descendants()
            .First(row => row.Attribute("LevelScore") is not null);
        Assert.Equal("1234", stored.Attribute("LevelScore")!.Value);
        Assert.Equal(LifeController.MaxLivesCount, LifeController.Instance!.LivesCount);
    }

    [Fact]
    public void A_player_who_closes_the_game_while_the_board_celebrates_has_won_all_the_same()
    {
        StartAndPlay();
        Play.Set("Points", 150);
        Play.Outcome.FinalizeWin();
        Play.StartRoutine(Play.ClosingSequence.Run());
        Assert.False(Play.ClosingSequence.IsOver);
        // Not a single match was needed, but the moves that are left count for the stars.
        Assert.Equal(3, Record.LevelStar);
        Assert.Equal(LifeController.MaxLivesCount, LifeController.Instance!.LivesCount);
        Assert.NotNull(LevelRecords.Find(2, ""));
        var atOnce = Record.LevelScore;
        Assert.InRange(atOnce, 150, 20000);
        WaitForScreen(ScreenNames.LevelComplete);
        Assert.InRange(Record.LevelScore, atOnce, int.MaxValue);
        Assert.Equal(LifeController.MaxLivesCount, LifeController.Instance!.LivesCount);
    }

    /// <summary>The moves that are left may bring one at the very end.</summary>
    [Fact]
    public void A_new_star_lands_before_you_win_darkens_its_place()
    {
        Start(TestLevel.Small.WithStarsAt(100, 200, 12000));
        Stage.Run(TimeToEnter);
        Play.Outcome.FinalizeWin();
        Play.StartRoutine(Play.ClosingSequence.Run());
        var last = 0.0;
        while (!Play.Victory.IsShown)
        {
            if (Screen.TopPanel!.Find(StarFigures.Plain) is { ActiveSelf: true })
                last = Stage.Time;
            Stage.Step();
        }

        Assert.Equal(3, Play.Score.StarsInLevel);
        Assert.InRange(Stage.Time - last, 0, 0.1);
        Assert.False(Screen.TopPanel!.Require(StarFigures.Plain).ActiveSelf);
    }

    [Fact]
    public void A_weaker_replay_keeps_stars_and_score()
    {
        StartAndPlay();
        Win(stars: 3, score: 5000);
        Tap("btn-close");
        Stage.Run(3);
        UserProfile.SetCurrentLevel(1);
        LevelLaunch.Open(boosts: [], crownPowers: []);
        Stage.Run(TimeToEnter);
        Win(stars: 1, score: 400);
        Assert.Equal(3, Record.LevelStar);
        Assert.Equal(5000, Record.LevelScore);
        Assert.Equal(400, LatestWin.Win!.Score);
        Assert.False(LatestWin.Win.IsHighScore);
        // The result shows those of this play.
        Stage.Run(3);
        Assert.Single(ScreenStack.Instance.PeekScreen()!.GetAllInChildren<ImageView>(), picture =>
            picture is { Object: { Name: "star-active", ActiveInTree: true } }
        );
    }

    [Fact]
    public void Next_opens_the_window_of_the_next_level()
    {
        StartAndPlay();
        Win(stars: 1, score: 100);
        Tap("btn-next");
        Stage.Run(4);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal(2, UserProfile.CurrentLevel);
    }
}
