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

    [Theory]
    [InlineData(PowerIds.Hammer, "10")]
    [InlineData(PowerIds.RocketBox, "12")]
    [InlineData(PowerIds.FillTray, "trays.xml")]
    [InlineData(PowerIds.WateringCan, "flowers.xml")]
    public void A_power_is_taught_by_using_it(int power, string level)
    {
        // The last two are taught on levels that ask for what they are for, which are written for tests.
        var isWrittenForTests = level.EndsWith(".xml", StringComparison.Ordinal);
        GameStart.OpenLevel(isWrittenForTests ? Path.Combine(SampleLevelTests.Folder, level) : level);
        Until(() => Board.Instance != null && Board.Instance.LessonCourse.TaughtPower == power);
        Stage.Run(1);
        var player = new SimplePlayer(Stage, new Random(1));
        var moves = Screen.MovesLeft;
        var stock = OwnedPowers.CountOf(power);

        // The power's button is lit, and no other one works.
        var button = Screen.PowerBar.ButtonOf(power)!;
        Assert.True(button.ActiveInTree && button.Layer == SceneLayers.Lifted && Screen.IsHelpOpen);
        player.Tap(Screen.PowerBar.ButtonOf(power == PowerIds.Hammer ? PowerIds.RocketBox : PowerIds.Hammer)!.Position);
        Assert.False(Screen.ArePowersShut);

        // The player arms the power and puts it back at once.
        if (power is PowerIds.Hammer or PowerIds.WateringCan)
        {
            player.Tap(button.Position);
            Stage.Run(1);
            player.Tap(button.Position);
            Assert.Equal(0, Board.Instance!.PowerUse.ArmedPower);
            Stage.Run(0.3f);
            Until(() => Screen.IsHelpOpen && InputController.IsInputEnabled);
            Stage.Run(1);
        }

        // Then the power is armed, and used on a cell.
        player.Tap(button.Position);
        Stage.Run(1);
        Assert.Equal(power, Board.Instance!.PowerUse.ArmedPower);
        Assert.False(button.Require("put-back").ActiveSelf);
        player.Tap(Board.Instance!.PowerTargets.CellsFor(power, isLesson: true)[0].Tile.Position);
        Assert.Equal(0, Board.Instance!.PowerUse.ArmedPower);
        if (power == PowerIds.RocketBox)
        {
            // The lesson ends with what the player's own boxes do.
            Until(() =>
                Board.Instance!.Object.Get<LessonRunner>() is { SkipButton: { } ok }
                && ok != null
                && InputController.IsInputEnabled
            );
            Stage.Run(1);
            player.Tap(Board.Instance!.Object.Get<LessonRunner>()!.SkipButton!.Position);
        }

        Until(() =>
            Screen.TakesTouches
            && !Screen.ArePowersShut
            && !Screen.IsHelpOpen
            && Board.Instance!.LessonCourse.StepNumber == 0
        );

        // It has cost neither a move nor a power.
        Assert.Equal(moves, Screen.MovesLeft);
        Assert.Equal(stock, OwnedPowers.CountOf(power));
        Assert.Equal(0, Board.Instance!.LessonCourse.StepNumber);
        Assert.Equal(0, button.Layer);
        Board.Instance.LessonCourse.Choose();
        Assert.Equal(!isWrittenForTests, Board.Instance.LessonCourse.IsInLevel);
    }

    [Theory]
    [InlineData("power")]
    [InlineData("pause")]
    [InlineData("focus")]
    public void A_power_that_was_put_back_leaves_no_gap_in_its_lesson(string impatience)
    {
        const int other = PowerIds.RocketBox;
        Settings.SetInt(PowerStatus.Key(other), 1);
        GameStart.OpenLevel("10");
        Until(() => Board.Instance != null && Board.Instance.LessonCourse.TaughtPower == PowerIds.Hammer);
        OwnedPowers.SetCount(other, 5);
        Stage.Run(1);
        var player = new SimplePlayer(Stage, new Random(1));
        var button = Screen.PowerBar.ButtonOf(PowerIds.Hammer)!;
        player.Tap(button.Position);
        Stage.Run(1);
        player.Tap(button.Position);

        // While the hammer goes back, the player is impatient.
        for (var tries = 0; tries < 20; tries++)
        {
            if (impatience == "power")
                player.Tap(Screen.PowerBar.ButtonOf(other)!.Position);
            else if (impatience == "pause")
                player.Press("btn-settings-main");
            else
            {
                Stage.SetFocus(false);
                Stage.SetFocus(true);
                Stage.Run(0.05f);
            }
        }

        // The lesson goes on, and can be ended.
        Stage.Run(1);
        player.Tap(button.Position);
        Stage.Run(1);
        Assert.Equal(PowerIds.Hammer, Board.Instance!.PowerUse.ArmedPower);
        player.Tap(Board.Instance!.PowerTargets.CellsFor(PowerIds.Hammer, isLesson: true)[0].Tile.Position);
        Until(() => Screen.TakesTouches && !Screen.ArePowersShut && !Screen.IsHelpOpen);
    }

    [Fact]
    public void A_board_that_does_not_fit_its_lesson_opens_without_it()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            var file = Path.Combine(folder, "Level-1.xml");
            File.WriteAllText(
                file,
                $"""
                <Level><NoOfColors>5</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>20</NoOfMoves><Objectives>True,False,False</Objectives><TargetScore>9000</TargetScore>
                {string.Concat(Enumerable.Repeat("<BlockTag>46,46,46,46,0,46,46</BlockTag>", 7))}</Level>
                """
            );
            GameStart.OpenLevel(file);
            Until(() => Board.Instance != null && Board.Instance.GoalPanel.Root != null);
            Assert.True(Board.Instance!.LessonCourse.Lesson is not null);
            Until(() => Screen.TakesTouches && !Screen.IsHelpOpen && !Screen.IsGamePaused);
            Assert.False(Board.Instance!.LessonCourse.IsInLevel);
        }
        finally
        {
            DeleteFolder(folder);
        }
    }

    private void Until(Func<bool> reached)
    {
        for (var wait = 0; wait < 300 && !reached(); wait++)
            Stage.Run(0.1f);
        Assert.True(reached());
    }
}
