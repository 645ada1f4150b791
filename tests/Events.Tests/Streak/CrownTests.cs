using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The crown for wins in a row is shown on the player's pin, on the button of the next level, and on its board.
/// </summary>
public sealed class CrownTests : StreakTest
{
    /// <summary>The player taps the next level before the map has shown the new crown.</summary>
    [Theory]
    [InlineData(0, CrownKind.Bronze, GameRewardType.Stripe)]
    [InlineData(2, CrownKind.Silver, GameRewardType.RocketBoxPower)]
    public void The_next_level_goes_by_the_crown_just_won(int winsBefore, CrownKind crown, GameRewardType gift)
    {
        BeginAndCloseWindows();
        if (winsBefore > 0)
            SetWins(winsBefore);
        Trophies.Streak.MarkWinsShown(winsBefore);
        WinLevelAndHurryOn();
        Assert.Equal(winsBefore, Trophies.Streak.ShownWins);

        // The new crown comes onto the board with its gift.
        Assert.Equal(gift, LevelController.Instance!.CrownPowers[0].Kind);
        Play.StartRoutine(Play.Crown.PlacePowers());
        Stage.Run(1.5f);
        Assert.Equal(crown, CrownIn(Stage.Find("crown_intro_NEW")!.Require("golden_trophy/Trophy")));
        Until(() => !Play.Busy.Any && InputController.IsInputEnabled);

        // It is what the player would lose by giving up, and with the level.
        Screen.OnQuitButtonPressed();
        Stage.Run(1);
        Assert.Equal(crown, CrownInWindow("Window/TrophyContent/Trophy"));
        Tap("btn-keep-playing");
        Until(() => Top == ScreenNames.Level);
        Lose();
        Assert.Equal(crown, CrownInWindow("MainContent/Content/Top-Content/Trophy-Content/Trophy"));
        Assert.Equal(crown, CrownInWindow("MainContent/Scroll View/Viewport/Content/Trophy/bg/Trophy"));

        static CrownKind CrownInWindow(string place) =>
            Window.Require(place) is { ActiveInTree: true } crowns ? CrownIn(crowns) : CrownKind.None;
    }

    /// <summary>Whoever hurries on has won more than the map has shown.</summary>
    [Fact]
    public void The_pin_wears_one_crown_after_hasty_wins()
    {
        BeginAndCloseWindows();
        var pin = MapController.Instance!.PlayerPin!;
        (int Shown, int Won, CrownKind Crown)[] steps =
        [
            (0, 1, CrownKind.Bronze),
            (0, 3, CrownKind.Silver),
            (3, 5, CrownKind.Gold),
        ];
        foreach (var (shown, won, crown) in steps)
        {
            Trophies.Streak.MarkWinsShown(shown);
            // The wins go on from the newest level.
            new WinStreak(won, LastLevel: NewestLevel - 1 + won).Store();
            pin.Crown.ShowChange();
            Stage.Run(1);
            Assert.Equal(crown, CrownIn(pin.Object.Require("Content/MovingTrophy")));
            var face = pin.Object.Require("Content/face").Position;
            var worn = CrownOnPin(crown);
            var lowerRim = worn.ToWorld(new(worn.Rect!.Min, 0));
            Assert.True(lowerRim.Y > face.Y, "The crown covers the eyes");
        }
    }

    /// <summary>The window of the wins opens with a button of the map, which can be quicker than the pin.</summary>
    [Fact]
    public void The_pin_gets_its_first_crown_even_if_a_window_has_told_of_it()
    {
        BeginAndCloseWindows();
        SetWins(1, shown: 1);
        MapController.Instance!.PlayerPin!.Crown.ShowChange();
        Stage.Run(1);
        Assert.True(CrownOnPin(CrownKind.Bronze).ActiveInTree);
    }

    [Fact]
    public void The_crown_is_still_on_the_play_button_after_a_visit_to_another_event()
    {
        BeginAndCloseWindows(level: 40);
        SetWins(3, shown: 3);

        // The player enters the tournament over five levels of its own, and leaves it.
        BeginFiveLevels(hours: 20);
        Until(() => Top == "LevelTournament_5_Start");
        Stage.Run(1);
        Tap("btn-ok");
        Until(() => Top == ScreenNames.Map && MapController.Instance is { ShowsTournament: true, IsReturning: false });

        // Nothing complains that the button could not be animated.
        List<string> log = [];
        Log.Written += Note;
        Tap("btn-leave");
        CloseWindows();
        Log.Written -= Note;
        Assert.DoesNotContain(log, text => text.Contains("TrophyLevelBtnAnim", StringComparison.Ordinal));
        Assert.Equal(CrownKind.Silver, CrownIn(MapScreen.Instance!.PlayButton.Button!.Require("Trophy")));

        void Note(LogLevel level, string text) => log.Add(text);
    }

    /// <summary>When the game is started again, the map is there before the event goes on.</summary>
    [Fact]
    public void Closing_the_program_in_a_lesson_before_the_first_move_leaves_the_crown_on_the_pin()
    {
        Begin(level: 31);
        Until(() => Top == EventWindow);
        TapThroughWindows();
        SetWins(3);
        OpenLevelWindow();
        Tap("btn-play");
        Until(() => Play is { LessonCourse.StepNumber: > 0 });
        Assert.True(LevelClosing.TryClose());
        StartAgain();
        Assert.Equal(3, Trophies.Streak.Wins);
        Until(() => MapController.Instance is { PlayerPin.Object.ActiveInTree: true });
        Stage.Run(1);
        Assert.True(CrownOnPin(CrownKind.Silver).ActiveInTree);
    }

    /// <summary>
    /// Which crown is shown where all three lie on each other. Each part has its crown's number as a name.
    /// </summary>
    private static CrownKind CrownIn(SceneObject crowns) =>
        Enum.Parse<CrownKind>(crowns.Children.Single(part => part.ActiveSelf && int.TryParse(part.Name, out _)).Name);
}
