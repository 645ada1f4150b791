using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// The window with the result of a won level, which counts once, whatever the player does there.
/// </summary>
public sealed class WonWindowTests : WindowPlayTest
{
    private const string Content = "LevelComplete-Content/MainContent/";

    /// <summary>
    /// A win brings the life back, opens the next level and is recorded, whichever way the player goes on.
    /// </summary>
    [Theory]
    [InlineData("btn-next", ScreenNames.BoostScreen)]
    [InlineData("btn-close", ScreenNames.Map)]
    public void A_win_counts_once_whatever_follows(string button, string expected)
    {
        OpenMap(12);
        StartLevel();
        Assert.Equal(new Purse(Lives: LifeController.MaxLivesCount - 1), PurseNow);
        Win(stars: 2, score: 1234);
        Assert.Equal(new Purse(Stars: 2), PurseNow);
        Assert.True(LatestWin.Win is { IsFirst: true, UnlocksLevel: true });
        Tap(button);
        Until(() => Top == expected, 5);
        Stage.Run(3);
        Assert.Equal(expected, Top);
        Assert.Equal(13, UserProfile.LastUnlockedLevel);
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);
        // Of the level and its result nothing is open any more.
        Assert.Equal(
            new[] { ScreenNames.Map, expected }.Distinct(),
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
        StartAgain();
        Assert.Equal(13, UserProfile.LastUnlockedLevel);
        Assert.Equal(LifeController.MaxLivesCount, Lives.LivesCount);
        Assert.Equal(2, LevelRecords.Find(12, "")!.LevelStar);
    }

    /// <summary>
    /// When the last goal is met, the moves that are left bring points in a show. One player watches it to its end. The
    /// others close the program during it, also while another program has the focus, and must have the same result.
    /// </summary>
    [Fact]
    public void Closing_the_program_during_the_show_costs_neither_stars_nor_points()
    {
        var watched = ResultOf("Ann", () => Until(() => Top == ScreenNames.LevelComplete));
        Assert.Equal(2, watched.Stars);
        Assert.Equal(watched, ResultOf("Ben", () => CloseAfter(1, hasFocus: true)));
        Assert.Equal(watched, ResultOf("Cleo", () => CloseAfter(7, hasFocus: false)));
        Assert.Equal(watched, ResultOf("Dan", () => CloseAfter(10, hasFocus: true)));
        Assert.Equal(watched, ResultOf("Eve", SkipAndClose));

        void CloseAfter(float seconds, bool hasFocus)
        {
            Stage.Run(seconds);
            Stage.SetFocus(hasFocus);
            Assert.True(LevelClosing.TryClose());
        }

        void SkipAndClose()
        {
            Until(() => ScreenStack.Instance.IsScreenOpen("tap_to_skip"));
            Play.ClosingSkip.Skip();
            Stage.Run(0.1f);
            Assert.True(LevelClosing.TryClose());
        }
    }

    [Theory]
    [InlineData(900, false)]
    [InlineData(2000, true)]
    public void A_replay_opens_no_level_and_praises_only_a_better_score(int score, bool isBest)
    {
        OpenMap(12);
        UserProfile.SetCurrentLevel(5);
        StartLevel();
        Win(stars: 1, score);
        Assert.Equal(new Purse(Stars: 2), PurseNow);
        Assert.Equal(isBest, Window.Require(Content + "new-best").ActiveSelf);
        Stage.Run(2);
        Assert.Equal(isBest ? "2,000" : "900", Window.Require(Content + "score/value").Require<TextView>().Text);
        Assert.Equal(12, UserProfile.LastUnlockedLevel);
        Assert.False(LatestWin.Win!.UnlocksLevel);
        Tap("btn-next");
        Until(() => Top == ScreenNames.BoostScreen, 6);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal(6, UserProfile.CurrentLevel);
    }

    [Fact]
    public void A_window_that_opens_over_the_result_does_not_hold_the_player_there()
    {
        OpenMap(12);
        StartLevel();
        Win(stars: 1, score: 100);
        Tap("btn-next");
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
        Until(() => Top == ScreenNames.BoostScreen, 6);
        Assert.Equal(
            [ScreenNames.Map, ScreenNames.BoostScreen],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name)
        );
        Assert.Equal(13, UserProfile.CurrentLevel);
    }

    [Fact]
    public void Stars_land_one_after_the_other()
    {
        OpenMap(12);
        StartLevel();
        SettleWin(stars: 2, score: 500);
        Until(() => Top == ScreenNames.LevelComplete);
        List<int> seen = [0];
        for (var i = 0; i < 150; i++)
        {
            Stage.Step();
            var stars = Enumerable
                .Range(1, 3)
                .Count(star => Window.Require($"{Content}star-{star}/star-active").ActiveSelf);
            if (stars != seen[^1])
                seen.Add(stars);
        }

        Assert.Equal([0, 1, 2], seen);
    }

    [Fact]
    public void After_the_last_level_there_is_no_next_one()
    {
        OpenMap(40);
        UserProfile.SetTotalLevels(40);
        StartLevel();
        Win(stars: 3, score: 100);
        Assert.False(Window.Require(Content + "Bottom-Panel/btn-next").ActiveSelf);
        Assert.True(Window.Require(Content + "Bottom-Panel/btn-done").ActiveSelf);

        // The game notes that all levels are won. The second note is for other editions.
        Assert.Equal(40, Settings.GetInt("gameComplete"));
        Assert.Equal(1, Settings.GetInt("LastLevelComplete_40"));

        Assert.Equal(40, UserProfile.LastUnlockedLevel);
        Tap("btn-done");
        Until(() => Top == "ComingSoon", 10);
        Assert.Equal("ComingSoon", Top);
    }

    /// <summary>Lets a new player win level 12, and returns what is recorded when the game is started again.</summary>
    /// <param name="end">What the player does during the show.</param>
    private (int Stars, int Score) ResultOf(string player, Action end)
    {
        Player = player;
        OpenMap(12);
        StartLevel(SmallLevel.WithStarsAt(9000, 12000, 15000));
        Stage.Random = new Random(1);
        Play.Outcome.Win();
        Play.StartRoutine(Play.EndMove(countMove: true));
        end();
        StartAgain();
        var record = LevelRecords.Find(12, "")!;
        return (record.LevelStar, record.LevelScore);
    }
}
