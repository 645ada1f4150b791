using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Each power has a lesson, which teaches it by using it once, free of charge. All but the power's button is dark, and
/// the use of the power ends the step.
/// </summary>
public sealed class PowerLessonTests : StageTest
{
    private static LevelScreen Screen => LevelScreen.Instance!;

    private static LessonCourse Course => Board.Instance!.LessonCourse;

    private static bool HasPlayerTheBoard => Screen.AcceptsTouches && !Screen.ArePowersDisabled && !Screen.IsHelpOpen;

    private SimplePlayer Player => field ??= new SimplePlayer(Stage, new Random(1));

    /// <param name="file">
    /// A file of tests/levels that asks for what the power is for. Null for the level of the road that teaches it.
    /// </param>
    [Theory]
    [InlineData(PowerIds.Hammer, null)]
    [InlineData(PowerIds.RocketBox, null)]
    [InlineData(PowerIds.FillTray, "trays.xml")]
    [InlineData(PowerIds.WateringCan, "flowers.xml")]
    public void A_power_is_taught_by_using_it_free_of_charge(int power, string? file)
    {
        BeginLesson(power, file);
        var moves = Screen.MovesLeft;
        var stock = OwnedPowers.CountOf(power);
        var button = Screen.PowerBar.ButtonOf(power)!;
        Assert.True(button.ActiveInTree && button.Layer == SceneLayers.Lifted && Screen.IsHelpOpen);

        // No other power can be armed.
        var other = power == PowerIds.Hammer ? PowerIds.RocketBox : PowerIds.Hammer;
        Player.Tap(Screen.PowerBar.ButtonOf(other)!.Position);
        Assert.False(Screen.ArePowersDisabled);

        UsePower(power);
        if (power == PowerIds.RocketBox)
            PressOk();
        Until(() => HasPlayerTheBoard && Course.StepNumber == 0);
        Assert.Equal((moves, stock), (Screen.MovesLeft, OwnedPowers.CountOf(power)));
        Assert.Equal(0, button.Layer);

        // The lesson belongs to its level of the road, where it would come again.
        Course.Choose();
        Assert.Equal(file is null, Course.IsInLevel);
    }

    [Theory]
    [InlineData(PowerIds.Hammer, null)]
    [InlineData(PowerIds.WateringCan, "flowers.xml")]
    public void A_power_that_was_put_back_can_be_armed_again(int power, string? file)
    {
        BeginLesson(power, file);
        ArmAndPutBack(power);
        Assert.Equal(0, Board.Instance!.PowerUse.ArmedPower);
        Stage.Run(0.3f);
        Until(() => Screen.IsHelpOpen && InputController.IsInputEnabled);
        Stage.Run(1);
        UsePower(power);
        Until(() => HasPlayerTheBoard && Course.StepNumber == 0);
    }

    [Fact]
    public void Taps_on_another_power_while_one_goes_back_leave_no_gap_in_the_lesson()
    {
        const int other = PowerIds.RocketBox;
        Settings.SetInt(PowerStatus.Key(other), 1);
        BeginLesson(PowerIds.Hammer);
        OwnedPowers.SetCount(other, 5);
        ArmAndPutBack(PowerIds.Hammer);
        for (var tries = 0; tries < 20; tries++)
            Player.Tap(Screen.PowerBar.ButtonOf(other)!.Position);
        AssertHammerCanBeUsed();
    }

    [Fact]
    public void Taps_on_the_pause_while_a_power_goes_back_leave_no_gap_in_the_lesson()
    {
        BeginLesson(PowerIds.Hammer);
        ArmAndPutBack(PowerIds.Hammer);
        for (var tries = 0; tries < 20; tries++)
            Player.Press("btn-settings-main");
        AssertHammerCanBeUsed();
    }

    [Fact]
    public void A_look_at_other_programs_while_a_power_goes_back_leaves_no_gap_in_the_lesson()
    {
        BeginLesson(PowerIds.Hammer);
        ArmAndPutBack(PowerIds.Hammer);
        for (var tries = 0; tries < 20; tries++)
        {
            Stage.SetFocus(false);
            Stage.SetFocus(true);
            Stage.Run(0.05f);
        }

        AssertHammerCanBeUsed();
    }

    [Fact]
    public void A_board_that_does_not_fit_its_lesson_opens_without_it()
    {
        // The lesson of level 1 swaps two cells of the fifth column, which has only holes here.
        var row = string.Join(
            ',',
            Enumerable.Range(0, 7).Select(column => column == 4 ? CellCode.Hole : CellCode.Plain)
        );
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            var file = Path.Combine(folder, "Level-1.xml");
            File.WriteAllText(
                file,
                $"""
                <Level><NoOfColors>5</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>20</NoOfMoves><Objectives>True,False,False</Objectives><TargetScore>9000</TargetScore>
                {string.Concat(Enumerable.Repeat($"<BlockTag>{row}</BlockTag>", 7))}</Level>
                """
            );
            GameStart.OpenLevel(file);
            Until(() => Board.Instance != null && Board.Instance.GoalPanel.Root != null);
            Assert.True(Board.Instance!.LessonCourse.Lesson is not null);
            Until(() => Screen.AcceptsTouches && !Screen.IsHelpOpen && !Screen.IsGamePaused);
            Assert.False(Board.Instance!.LessonCourse.IsInLevel);
        }
        finally
        {
            DeleteFolder(folder);
        }
    }

    /// <summary>The level of the road that teaches a power.</summary>
    private static int RoadLevelOf(int power) =>
        Lessons.Parse("Lessons").All.First(lesson => lesson.LevelNo > 0 && lesson.Steps[0].Power == power).LevelNo;

    /// <summary>Opens a level, until its lesson about this power waits for the player.</summary>
    private void BeginLesson(int power, string? file = null)
    {
        GameStart.OpenLevel(file is null ? $"{RoadLevelOf(power)}" : Path.Combine(SampleLevelTests.Folder, file));
        Until(() => Board.Instance != null && Course.TaughtPower == power);
        Stage.Run(1);
    }

    private void ArmAndPutBack(int power)
    {
        var button = Screen.PowerBar.ButtonOf(power)!.Position;
        Player.Tap(button);
        Stage.Run(1);
        Player.Tap(button);
    }

    /// <summary>Arms the power, and uses it on a cell that the lesson allows.</summary>
    private void UsePower(int power)
    {
        var button = Screen.PowerBar.ButtonOf(power)!;
        Player.Tap(button.Position);
        Stage.Run(1);
        Assert.Equal(power, Board.Instance!.PowerUse.ArmedPower);
        Assert.False(button.Require("put-back").ActiveSelf);
        Player.Tap(Board.Instance!.PowerTargets.CellsFor(power, isLesson: true)[0].Tile.Position);
        Assert.Equal(0, Board.Instance!.PowerUse.ArmedPower);
    }

    /// <summary>The lesson about rocket boxes ends with a text about the player's own boxes.</summary>
    private void PressOk()
    {
        Until(() =>
        {
            // The button of the last step may still be known, but destroyed: then it equals null.
            var ok = Board.Instance!.Object.Get<LessonRunner>()?.SkipButton;
            return ok != null && InputController.IsInputEnabled;
        });
        Stage.Run(1);
        Player.Tap(Board.Instance!.Object.Get<LessonRunner>()!.SkipButton!.Position);
    }

    private void AssertHammerCanBeUsed()
    {
        Stage.Run(1);
        UsePower(PowerIds.Hammer);
        Until(() => HasPlayerTheBoard);
    }

    private void Until(Func<bool> reached)
    {
        for (var wait = 0; wait < 300 && !reached(); wait++)
            Stage.Run(0.1f);
        Assert.True(reached());
    }
}
