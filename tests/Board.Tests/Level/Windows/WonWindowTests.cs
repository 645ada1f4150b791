using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>The window with the result of a won level, and what follows it: prompts, clips, the next level.</summary>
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
        Assert.Equal("20 coins, 4 lives, 0 stars, 0 tries, boosts 0 0 0 0", Purse);
        Win(stars: 2, score: 1234);
        Assert.Equal("20 coins, 5 lives, 2 stars, 0 tries, boosts 0 0 0 0", Purse);
        Assert.True(NewestWin.Level is { IsFirst: true, UnlocksLevel: true });
        Tap(button);
        Until(() => Top == expected, 5);
        Stage.Run(3);
        Assert.Equal(expected, Top);
        Assert.Equal(13, UserProfile.LastUnlockedLevel);
        Assert.Equal(5, Lives.LivesCount);
        Assert.Equal(
            [ScreenNames.Map, ScreenNames.BoostScreen],
            ScreenStack.Instance.OpenScreens.Select(screen => screen.Name).Append(ScreenNames.BoostScreen).Distinct()
        );
        StartAgain();
        Assert.Equal(13, UserProfile.LastUnlockedLevel);
        Assert.Equal(5, Lives.LivesCount);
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

    [Theory]
    [InlineData(900, false)]
    [InlineData(2000, true)]
    public void A_replay_opens_no_level_and_praises_only_a_better_score(int score, bool isBest)
    {
        OpenMap(12);
        UserProfile.SetCurrentLevel(5);
        StartLevel();
        Win(stars: 1, score);
        Assert.Equal("20 coins, 5 lives, 2 stars, 0 tries, boosts 0 0 0 0", Purse);
        Assert.Equal(isBest, Window.Require(Content + "new-best").ActiveSelf);
        Stage.Run(2);
        Assert.Equal(isBest ? "2,000" : "900", Window.Require(Content + "score/value").Require<TextView>().Text);
        Assert.Equal(12, UserProfile.LastUnlockedLevel);
        Assert.False(NewestWin.Level!.UnlocksLevel);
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
        ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", isOnTop: true);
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

    [Theory]
    [InlineData(7, 0, true)]
    [InlineData(7, 2, false)]
    [InlineData(8, 0, false)]
    [InlineData(27, 1, true)]
    public void Some_levels_are_an_occasion_to_rate_the_game(int level, int retries, bool isAsked)
    {
        OpenMap(level);
        Record.LevelRetry = retries;
        StartLevel();
        Win(stars: 1, score: 100);
        Assert.Equal(isAsked, Window.Require(Content + "Bottom-Panel/btn-rate").ActiveSelf);
        if (!isAsked)
            return;
        // Whoever sends no star is asked again.
        foreach (var stars in (int[])[0, 5])
        {
            Online.Switches.StarsGiven = stars;
            Tap("btn-rate");
            Stage.Run(1);
            Assert.Equal(stars == 0, Window.Require(Content + "Bottom-Panel/btn-rate").ActiveSelf);
        }
    }

    [Theory]
    [InlineData(219, false, true)]
    [InlineData(229, true, false)]
    [InlineData(230, false, false)]
    public void Far_on_the_road_each_prompt_comes_once_in_so_many_levels(int level, bool rating, bool login)
    {
        Assert.Equal(rating, LevelPrompts.AskForRating(level, isNew: true));
        Assert.Equal(login, LevelPrompts.AskForLogin(level, isNew: true));
    }

    [Fact]
    public void The_invitation_to_log_in_can_be_seen_before_it_takes_a_click_that_was_meant_for_the_result()
    {
        OpenMap(10);
        StartLevel();
        Win(stars: 1, score: 100);
        var buttons = Window.GetAllBelow<Button>();
        Assert.All(buttons, button => Assert.False(button.Interactable));
        Until(() => Top == "FacebookLogin_LevelCompleted", 5);
        Stage.Run(0.4f);
        Assert.False(InputController.IsInputEnabled);
        Until(() => InputController.IsInputEnabled, 0.2f);
        Stage.Step();
        Assert.All(buttons, button => Assert.True(button.Interactable));
    }

    [Fact]
    public void A_wrong_entry_in_a_list_of_levels_from_the_server_is_left_out() =>
        Assert.Equal([7, 27], LevelNumbers.In("7,x,,27"));

    [Fact]
    public void After_the_last_level_there_is_no_next_one()
    {
        OpenMap(40);
        UserProfile.SetTotalLevels(40);
        StartLevel();
        Win(stars: 3, score: 100);
        Assert.False(Window.Require(Content + "Bottom-Panel/btn-next").ActiveSelf);
        Assert.True(Window.Require(Content + "Bottom-Panel/btn-done").ActiveSelf);
        Assert.Equal(40, Settings.GetInt("gameComplete"));
        Assert.Equal(1, Settings.GetInt("LastLevelComplete_40"));
        Assert.Equal(40, UserProfile.LastUnlockedLevel);
        Tap("btn-done");
        Until(() => Top == "ComingSoon", 10);
        Assert.Equal("ComingSoon", Top);
    }

    private static int ClipsBetweenLevels =>
        Online.Current.History.Count(line => line.StartsWith("show clip between levels", StringComparison.Ordinal));

    [Theory]
    [InlineData(3, "btn-next", 1)]
    [InlineData(4, "btn-next", 0)]
    [InlineData(3, "btn-close", 1)]
    [InlineData(4, "btn-close", 0)]
    public void Early_on_some_levels_are_followed_by_a_clip(int level, string button, int clips)
    {
        OpenMap(level);
        PrepareClip(isWatched: false);
        StartLevel();
        Win(stars: 1, score: 100);
        Tap(button);
        Until(() => Top != ScreenNames.LevelComplete, 3);
        Stage.Run(1);
        Assert.Equal(clips, ClipsBetweenLevels);
    }

    [Fact]
    public void Far_on_the_road_every_third_level_is_followed_by_a_clip_and_so_is_the_first_of_a_later_session()
    {
        OpenMap(60);
        PrepareClip(isWatched: false);
        Assert.Equal("- - clip -", ClipsAfterFourLevels());
        for (var session = 2; session <= 4; session++)
        {
            StartAgain();
            PrepareClip(isWatched: false);
            UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
            Assert.Equal("clip - - clip", ClipsAfterFourLevels());
        }

        string ClipsAfterFourLevels()
        {
            List<string> ends = [];
            for (var level = 0; level < 4; level++)
            {
                var before = ClipsBetweenLevels;
                StartLevel();
                Win(stars: 1, score: 100);
                Tap("btn-next");
                Until(() => Top == ScreenNames.BoostScreen, 5);
                Stage.Run(0.5f);
                ends.Add(ClipsBetweenLevels > before ? "clip" : "-");
            }

            return string.Join(' ', ends);
        }
    }

    [Fact]
    public void A_player_whom_a_clip_has_rescued_sees_no_other_one_after_the_win()
    {
        OpenMap(60);
        PrepareClip(isWatched: true);
        ClipTurns.SetNextForced(true);
        StartLevel();
        Lose();
        Tap("btn-watch");
        Stage.Run(6);
        Win(stars: 1, score: 100);
        Tap("btn-next");
        Until(() => Top == ScreenNames.BoostScreen, 5);
        Stage.Run(0.5f);
        Assert.Equal(0, ClipsBetweenLevels);
        Assert.False(ClipTurns.IsNextForced);
    }

    [Fact]
    public void Behind_a_clip_the_way_goes_on_as_without()
    {
        OpenMap(3);
        PrepareClip(isWatched: false);
        Online.Switches.ClipEnds = null;
        StartLevel();
        Win(stars: 1, score: 100);
        Tap("btn-next");
        Until(() => ServiceWindow.Newest != null, 5);

        // Whoever wants to close the clip too early is shown how long they have to wait.
        Stage.Run(ClipScreen.ClosableAfter - 1);
        ServiceWindow.Newest!.OnClose();
        Assert.True(ServiceWindow.Newest!.Object.Require("badge").ActiveSelf);
        Stage.Run(2);
        Assert.False(ServiceWindow.Newest!.Object.Require("badge").ActiveSelf);
        ServiceWindow.Newest!.OnClose();
        Until(() => Top == ScreenNames.BoostScreen && InputController.IsInputEnabled, 10);
        Assert.Equal(ScreenNames.BoostScreen, Top);
        Assert.Equal(4, UserProfile.CurrentLevel);
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>
    /// If both were open, a tap that was meant for the next window could hit the clip, and one for the clip that
    /// window.
    /// </summary>
    [Theory]
    [InlineData(true, "btn-next")]
    [InlineData(false, "btn-replay")]
    public void A_clip_is_seen_and_heard_alone_and_only_then_the_next_window_opens(bool isWon, string button)
    {
        OpenMap(60);
        PrepareClip(isWatched: false);
        Online.Switches.ClipEnds = null;
        ClipTurns.SetNextForced(true);
        StartLevel();
        if (isWon)
            Win(stars: 1, score: 100);
        else
            Screen.Loss.GiveUp(0);
        Until(() => Top == (isWon ? ScreenNames.LevelComplete : ScreenNames.LevelFail));
        var result = Window.GetAllBelow<SoundSource>();
        Assert.Contains(result, source => source.IsPlaying);
        Tap(button);
        Until(() => ServiceWindow.Newest != null, 2);
        Stage.Run(ClipScreen.ClosableAfter + 1);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.All(Stage.Root.GetAllBelow<SoundSource>().Where(source => source.IsPlaying), source =>
            Assert.NotNull(source.Object.GetAbove<ClipScreen>())
        );
        ServiceWindow.Newest!.OnClose();
        Until(() => Top == ScreenNames.BoostScreen, 0.1f);
        Assert.DoesNotContain(result, source => source.IsPlaying);
        Stage.Run(0.4f);
        Assert.False(InputController.IsInputEnabled);
        Until(() => InputController.IsInputEnabled, 0.2f);
    }
}
