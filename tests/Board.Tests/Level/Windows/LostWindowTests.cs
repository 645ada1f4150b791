using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>
/// The window with the result of a lost level, and the question before a level is given up or the program is closed.
/// LevelScreen's TryClose is true if the program may end.
/// </summary>
public sealed class LostWindowTests : WindowPlayTest
{
    private const string AfterLoss = "20 coins, 4 lives, 0 stars, 1 tries, boosts 0 0 0 0";

    private const string Content = "LevelFailed-Content/MainContent/";

    [Theory]
    [InlineData("btn-replay", ScreenNames.BoostScreen)]
    [InlineData("btn-close", ScreenNames.Map)]
    public void A_lost_level_costs_a_life_and_a_try(string button, string expected)
    {
        OpenMap(12);
        StartLevel();
        Lose();
        Tap("btn-close");
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Equal(AfterLoss, Purse);

        // It has cost the same when the game is started again.
        StartAgain();
        UserProfile.SetCurrentLevel(12);
        Assert.Equal(AfterLoss, Purse);

        // From the result the way leads to the level once more, or to the map.
        OpenMap(12);
        StartLevel();
        Lose();
        Tap("btn-close");
        Until(() => Top == ScreenNames.LevelFail);
        Tap(button);
        Until(() => Top == expected, 6);
        Stage.Run(3);
        Assert.Equal(expected, Top);
        Assert.Equal(12, UserProfile.CurrentLevel);
    }

    [Fact]
    public void Goals_that_were_met_have_a_tick()
    {
        OpenMap(12);
        StartLevel();
        // Nothing is left of the first goal, and three sweets of the second.
        var firstGoal = Screen.ObjectiveRoot!.Children.First(row => row.ActiveSelf);
        firstGoal.Require(ObjectiveRow.Count).Require<TextView>().Text = "0";
        Screen.Loss.GiveUp(0);
        Until(() => Top == ScreenNames.LevelFail);
        var rows = Window
            .Require(Content + "Objectives-Content")
            .Children.Where(row => row.ActiveSelf && row.Name != "img-boss")
            .Select(row => row.Children[1].Require<TextView>().Text + (row.Children[2].ActiveSelf ? "tick" : ""));
        Assert.Equal("tick 3", string.Join(' ', rows));
    }

    /// <summary>A monster (147) that leaves the board ends the level. With moves left nobody would guess why.</summary>
    [Fact]
    public void A_monster_that_got_away_is_named()
    {
        const string monsterAboveItsExit = """
            <movingObjBottomExitCol>1</movingObjBottomExitCol>
            <Candy><CandyTag>1,2,1,2</CandyTag><CandyTag>2,1,2,1</CandyTag><CandyTag>1,147,1,2</CandyTag></Candy>
            """;
        OpenMap(12);
        StartLevel(SmallLevel.With(monsterAboveItsExit));
        Play.StartRoutine(Play.EndMove(countMove: true));
        Until(() => Top == ScreenNames.LevelFail);
        Stage.Run(1);
        Assert.Contains(Window.GetAllBelow<TextView>(), text => text.Text == "A monster got away!");
    }

    /// <param name="isEndless">The level is begun with endless lives, which last for ten minutes.</param>
    /// <param name="seconds">Spent in the level.</param>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(true, 700)]
    public void The_heart_flies_only_when_a_life_was_lost(bool isEndless, double seconds)
    {
        OpenMap(12);
        if (isEndless)
            RewardGiver.GiveInfiniteLives(600);
        StartLevel();
        ((SteppedClock)Stage.DeviceClock).Advance(seconds);
        Screen.Loss.GiveUp(0);
        Until(() => Top == ScreenNames.LevelFail);
        Assert.Equal(!isEndless, Window.Require(Content + "Top-Panel/level-fail-heart-fly").ActiveSelf);
        Assert.Equal(isEndless ? 5 : 4, Lives.LivesCount);
    }

    /// <summary>Wins in a row have brought a crown: bronze (1), silver (2) or gold (3).</summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "1")]
    [InlineData(4, "2")]
    [InlineData(5, "3")]
    public void Giving_up_shows_the_crown_at_stake(int wins, string crown)
    {
        OpenMap(18);
        StartLevel();
        TrophyClock.Instance.MoveEnd(TimeSpan.FromSeconds(1000));
        if (wins > 0)
            new WinStreak(wins, LastLevel: 17).Store();
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Assert.Equal(ScreenNames.QuitLevel, Top);
        var content = Window.Require("Window/TrophyContent");
        Assert.Equal(
            crown,
            content.ActiveSelf ? content.Require("Trophy").Children.Single(part => part.ActiveSelf).Name : ""
        );
        Tap("btn-keep-playing");
        Until(() => Top == ScreenNames.Level, 3);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.False(Screen.IsGamePaused);
    }

    [Theory]
    [InlineData(false, 0, "heart", "You will lose a life.")]
    [InlineData(true, 0, "heart-infinite", "No life is lost.")]
    [InlineData(true, 3700, "heart-infinite", "No life is lost.")]
    public void Giving_up_threatens_only_with_what_it_costs(bool isEndless, double seconds, string heart, string text)
    {
        OpenMap(18);
        if (isEndless)
            RewardGiver.GiveInfiniteLives(3600);
        StartLevel();
        ((SteppedClock)Stage.DeviceClock).Advance(seconds);
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Assert.Equal(heart, Window.Require("Window/MainContent/heart").Require<ImageView>().Sprite);
        Assert.Equal(text, Window.Require("Window/txt-content").Require<TextView>().Text);
    }

    [Fact]
    public void Closing_the_program_asks_before_it_costs_a_level()
    {
        OpenMap(19);
        Assert.True(LevelClosing.TryClose());
        OpenLevelWindow();

        // The board is still to come: the question waits for it, however often the player tries to close the program.
        Tap("btn-play");
        Until(() => Top == ScreenNames.Level && Board.Instance != null);
        Assert.False(LevelClosing.TryClose());
        Stage.Run(1);
        Assert.False(LevelClosing.TryClose());
        Until(() => Top == ScreenNames.QuitLevel, 10);

        // Another try is an answer, once the player has had the time to read the question.
        Assert.False(LevelClosing.TryClose());
        Stage.Run(1.1f);
        Assert.True(LevelClosing.TryClose());
        Tap("btn-keep-playing");
        Until(() => Top == ScreenNames.Level && Screen.TakesTouches, 5);
        Assert.True(Screen.TakesTouches);

        // If the board never comes to rest, the question does not come, and the program may end after some seconds.
        InputController.Instance.DisableInput();
        Assert.False(LevelClosing.TryClose());
        Stage.Run(11);
        Assert.True(LevelClosing.TryClose());
        InputController.Instance.EnableInput();
        Until(() => Top == ScreenNames.QuitLevel, 1);
        Tap("btn-keep-playing");
        Until(() => Top == ScreenNames.Level && Screen.TakesTouches, 5);

        // A clip would hide the question. It has one of its own, and the next try to close is the answer.
        _ = ClipScreen.Play(AdKind.Rewarded);
        Stage.Run(1);
        Assert.False(LevelClosing.TryClose());
        Stage.Run(1);
        Assert.True(Stage.Find("Clip")!.Require("question").ActiveSelf);
        Assert.False(LevelClosing.TryClose());
        Assert.Null(Stage.Find("Clip"));
        Until(() => Top == ScreenNames.QuitLevel, 2);
        Tap("btn-keep-playing");
        Until(() => Top == ScreenNames.Level && Screen.TakesTouches, 5);

        // The question also comes over another window. Giving up then closes both.
        ScreenStack.Instance.OpenScreen("Settings");
        Stage.Run(1);
        Assert.False(LevelClosing.TryClose());
        Stage.Run(1);
        Tap("btn-quit");
        Until(() => Top == ScreenNames.LevelFail);
        Stage.Run(1);
        Assert.True(LevelClosing.TryClose() && Stage.Find("Settings") == null);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        Assert.Equal(4, Lives.LivesCount);
        Assert.Equal(ScreenNames.Map, string.Join(' ', ScreenStack.Instance.OpenScreens.Select(window => window.Name)));
    }

    [Fact]
    public void The_back_key_answers_the_question_before_closing_also_where_something_was_explained()
    {
        OpenMap(18);
        FirebaseController.Instance.Config.ComboSwitch = 1;
        PrepareClip(isWatched: true);
        StartLevel();
        Until(() => Screen.PowerComboHelpContainer!.ActiveSelf, 10);
        Assert.False(LevelClosing.TryClose());
        Until(() => Top == ScreenNames.QuitLevel, 5);
        Stage.Run(1);
        Stage.Service<InputService>().Back();
        Until(() => Top == ScreenNames.Level, 3);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.False(Screen.PowerComboHelpContainer!.ActiveSelf);
    }

    [Theory]
    [InlineData("won")]
    [InlineData("lost")]
    [InlineData("lesson")]
    [InlineData("level editor")]
    public void Closing_the_program_asks_nothing_where_nothing_is_left_to_lose(string state)
    {
        OpenMap(18);
        StartLevel();
        if (state == "won")
            Win(stars: 1, score: 100);
        if (state == "lost")
            Lose();
        if (state == "lesson")
            Play.LessonCourse.Begin(new Lesson());
        GameEditor.IsMakingLevels = state == "level editor";
        Assert.True(LevelClosing.TryClose());
    }

    [Theory]
    [InlineData(0, 5)]
    [InlineData(1, 4)]
    public void Closing_the_program_in_a_lesson_costs_a_life_and_the_boost_of_a_clip_only_after_a_move(
        int movesMade,
        int lives
    )
    {
        OpenMap(31);
        PrepareClip(isWatched: true);
        OpenLevelWindow();
        Tap("btn-video");
        Until(() => Top == "BoostVideoReward");
        Tap("btn-ok");
        Until(() => Play is { LessonCourse.StepNumber: > 0 });
        Screen.SetMovesLeft(Screen.MovesLeft - movesMade);
        Assert.True(LevelClosing.TryClose());
        Assert.True(LevelClosing.TryClose());
        Assert.Equal(lives, Lives.LivesCount);
        StartAgain();
        Assert.Equal(lives, Lives.LivesCount);
        ToMap();
        OpenLevelWindow(31);
        Assert.Equal(1 - movesMade, Boosts.OfferedBoosts.Sum(power => power.FreeCount));
    }

    [Fact]
    public void The_strip_tells_how_far_the_five_levels_have_got()
    {
        while (EventLevels.LastUnlocked < 3)
            EventLevels.UnlockNext();
        // Two are won, of which the second was a hard one.
        LevelTournamentManager.Instance.Levels.Order.FindHardPlaces(
            new TournamentLevelSet { TotalLevels = 5, Grades = [new DifficultyGrade("2", LevelDifficulty.Hard)] }
        );
        var strip = Templates.Load("Interface/TournamentStrip")!.Spawn();
        TournamentStrip.Show(strip);
        Assert.Equal(
            ["orange tick", "purple tick", "green", "-", "-"],
            Enumerable.Range(1, 5).Select(level => Describe(strip.Require($"level-{level}")))
        );

        static string Describe(SceneObject mark)
        {
            var badge = mark.Require("enable");
            if (!badge.ActiveSelf)
                return "-";
            var colour = badge.Require<ImageView>().Sprite["badge-".Length..];
            return mark.Require("checkMark").ActiveSelf ? $"{colour} tick" : colour;
        }
    }
}
