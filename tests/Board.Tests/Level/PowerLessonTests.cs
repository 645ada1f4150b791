using Pelloria.Engine;
using Pelloria.Game.Tests.Levels;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Each power is taught once, free of charge: its button stands above the darkness, and its use ends the step.</summary>
public sealed class PowerLessonTests : StageTest
{
    private static GamePlayUI Screen => GamePlayUI.instance!;

    [Theory]
    [InlineData(PowerIds.Hammer, "10")]
    [InlineData(PowerIds.RocketBox, "12")]
    [InlineData(PowerIds.FillTray, "trays.xml")]
    [InlineData(PowerIds.CookieKid, "flowers.xml")]
    public void A_power_is_taught_by_using_it(int power, string level)
    {
        var isGoal = level.EndsWith(".xml", StringComparison.Ordinal);
        GameStart.OpenLevel(isGoal ? Path.Combine(SampleLevelTests.Folder, level) : level);
        Until(() => GamePlay.instance != null && GamePlay.instance.TaughtPower == power);
        Stage.Run(1);
        var (process, player) = (GameProcess.instance!, new SimplePlayer(Stage, new Random(1)));
        var (moves, stock) = (Screen.moveCount, UserProfile.instance.GetPowerCount(power));
        var button = Screen.ButtonOf(power)!;
        Assert.True(button.ActiveInTree && button.Layer == SceneLayers.Lifted && Screen.isHelpOnScreen);
        player.Tap(Screen.ButtonOf(power == PowerIds.Hammer ? PowerIds.RocketBox : PowerIds.Hammer)!.Position);
        Assert.False(Screen.isPowerInUse);
        if (power is PowerIds.Hammer or PowerIds.CookieKid)
        {
            player.Tap(button.Position);
            Stage.Run(1);
            player.Tap(button.Position);
            Assert.Equal(0, GamePlay.instance!.PowerUse.ArmedPower);
            Stage.Run(0.3f);
            Until(() => Screen.isHelpOnScreen && InputController.canInput);
            Stage.Run(1);
        }

        player.Tap(button.Position);
        Stage.Run(1);
        Assert.Equal((power, false), (GamePlay.instance!.PowerUse.ArmedPower, button.Require("put-back").ActiveSelf));
        player.Tap(GamePlay.instance!.PowerUse.CellsFor(power, true)[0]._Block.Position);
        Assert.Equal(0, GamePlay.instance!.PowerUse.ArmedPower);
        if (power == PowerIds.RocketBox)
        {
            // The lesson ends with what the player's own boxes do.
            Until(() => GamePlay.instance!.Object.Get<ReadHelp>() is { okBtn: { } ok } && ok != null && InputController.canInput);
            Stage.Run(1);
            player.Tap(GamePlay.instance!.Object.Get<ReadHelp>()!.okBtn!.Position);
        }

        Until(() => Screen.TakesTouches && !Screen.isPowerInUse && !Screen.isHelpOnScreen && GamePlay.instance!.CurrentHelpStep == 0);
        Assert.Equal((moves, stock, 0, 0), (Screen.moveCount, UserProfile.instance.GetPowerCount(power), GamePlay.instance!.CurrentHelpStep, button.Layer));
        GamePlay.instance.CheckForHelp();
        Assert.Equal(!isGoal, GamePlay.instance.helpLevel);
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
        Until(() => GamePlay.instance != null && GamePlay.instance.TaughtPower == PowerIds.Hammer);
        UserProfile.instance.SetPowerCount(other, 5);
        Stage.Run(1);
        var (level, player, button) = (GameProcess.instance!, new SimplePlayer(Stage, new Random(1)), Screen.ButtonOf(PowerIds.Hammer)!);
        player.Tap(button.Position);
        Stage.Run(1);
        player.Tap(button.Position);
        for (var tries = 0; tries < 20; tries++)
        {
            if (impatience == "power") player.Tap(Screen.ButtonOf(other)!.Position);
            else if (impatience == "pause") player.Press("btn-settings-main");
            else
            {
                Stage.SetFocus(false);
                Stage.SetFocus(true);
                Stage.Run(0.05f);
            }
        }

        Stage.Run(1);
        player.Tap(button.Position);
        Stage.Run(1);
        Assert.Equal(PowerIds.Hammer, GamePlay.instance!.PowerUse.ArmedPower);
        player.Tap(GamePlay.instance!.PowerUse.CellsFor(PowerIds.Hammer, true)[0]._Block.Position);
        Until(() => Screen.TakesTouches && !Screen.isPowerInUse && !Screen.isHelpOnScreen);
    }

    [Fact]
    public void A_board_that_does_not_fit_its_lesson_opens_without_it()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            var file = Path.Combine(folder, "Level-1.xml");
            File.WriteAllText(file, $"""
                <Level><NoOfColors>5</NoOfColors><Star>100,200,300</Star><Mode>Moves</Mode><NoOfMoves>20</NoOfMoves><Objectives>True,False,False</Objectives><TargetScore>9000</TargetScore>
                {string.Concat(Enumerable.Repeat("<BlockTag>46,46,46,46,0,46,46</BlockTag>", 7))}</Level>
                """);
            GameStart.OpenLevel(file);
            Until(() => GamePlay.instance != null && GameProcess.instance != null && GameProcess.instance.introDone);
            Assert.True(GamePlay.instance!.currentLevelHelpDetails is not null);
            Until(() => Screen.TakesTouches && !Screen.isHelpOnScreen && !Screen.isGamePaused);
            Assert.False(GamePlay.instance!.helpLevel);
        }
        finally
        {
            DeleteFolder(folder);
        }
    }

    private void Until(Func<bool> reached)
    {
        for (var wait = 0; wait < 300 && !reached(); wait++) Stage.Run(0.1f);
        Assert.True(reached());
    }
}
