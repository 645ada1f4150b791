using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Powers that serve one goal, such as rockets against a boss: they are hinted at and can be used until that goal is
/// met.
/// </summary>
public sealed class GoalPowerTests : PowerTest
{
    [Fact]
    public void The_hint_at_a_power_ends_with_the_level()
    {
        Play(JellyLevel);
        // With ten moves left a power begins to shine as a hint. When the player gains a move and makes it, the hint
        // begins anew: there are never two.
        Screen.Moves.SetLeft(PowerReminder.MovesLeftAtStart + 1);
        Screen.OnMoveStarted();
        Stage.Run(1);
        Screen.OnMoveStarted();
        Stage.Run(2.5f);
        Assert.Equal(1, Shining());

        // The closing sequence keeps the powers shut.
        Screen.DisablePowers();
        Board.Outcome.Win();
        Stage.Run(4);
        Assert.Equal(0, Shining());

        static int Shining() =>
            Screen.PowerBar.Ids.Count(id => Screen.PowerBar.ButtonOf(id)!.Require("Image-rays").ActiveSelf);
    }

    /// <summary>The goal that the power is for has been met, and the level goes on.</summary>
    [Theory]
    [InlineData("trays.xml", PowerIds.FillTray, Objective.Tray)]
    [InlineData("boss.xml", PowerIds.Rocket, Objective.BossHealth)]
    [InlineData("flowers.xml", PowerIds.WateringCan, Objective.Flowers)]
    public void A_power_that_nothing_is_left_for_shines_no_more_and_can_not_be_armed(string level, int power, int goal)
    {
        Settings.SetInt(PowerStatus.Key(power), 1);
        Play(level);
        foreach (var id in Screen.PowerBar.Ids)
            OwnedPowers.SetCount(id, id == power ? 1 : 0);

        // The only power in the stock shines when moves get scarce.
        Screen.Moves.SetLeft(PowerReminder.MovesLeftAtStart + 1);
        Screen.OnMoveStarted();
        Stage.Run(2.5f);
        Assert.True(Shines());

        // It may shine to the end, for three seconds, but not again.
        MeetGoalOf(power, goal);
        Stage.Run(5);
        for (var end = Stage.Time + 25; Stage.Time < end; Stage.Run(0.5f))
            Assert.False(Shines());

        Tap(power);
        Assert.Equal(NoPower, ArmedPower);
        Assert.Equal(1, OwnedPowers.CountOf(power));

        bool Shines() => Screen.PowerBar.ButtonOf(power)!.Require("Image-rays").ActiveSelf;
    }

    /// <summary>A clip brings moves and two strikes of the power that the level's goal needs.</summary>
    [Theory]
    [InlineData("trays.xml", PowerIds.FillTray, Objective.Tray)]
    [InlineData("boss.xml", PowerIds.Rocket, Objective.BossHealth)]
    [InlineData("flowers.xml", PowerIds.WateringCan, Objective.Flowers)]
    public void A_clip_brings_bombs_when_nothing_is_left_for_the_power_that_it_offered(
        string level,
        int power,
        int goal
    )
    {
        Settings.SetInt(PowerStatus.Key(power), 1);
        Play(level);
        ReachCombos();
        GetClip();
        Screen.OnPowerComboHelpButtonPressed(
            Screen.PowerComboHelpContainer!.Require("Content/btn-ok").Require<Button>()
        );
        Stage.Run(1);

        MeetGoalOf(power, goal);
        Screen.OnMoveStarted();
        Assert.True(Screen.PowerComboButton!.Require($"powers/p-{PowerIds.Bomb}").ActiveSelf);
        var score = Board.Score.Points;
        Screen.OnPowerComboButtonClicked(Screen.PowerComboButton.Require<Button>());
        Stage.Run(20);
        Assert.True(Board.Score.Points > score);
    }

    [Fact]
    public void The_watering_can_is_kept_when_no_flower_is_wanted_any_more()
    {
        Play("flowers.xml");
        Board.Goals.MarkMet(Objective.Flowers);
        Tap(PowerIds.WateringCan);
        Assert.Equal(NoPower, ArmedPower);
    }

    [Fact]
    public void A_rocket_that_beats_the_boss_wins_the_level_whatever_else_is_open()
    {
        Settings.SetInt(PowerStatus.Key(PowerIds.Rocket), 1);
        Play("boss.xml");
        Board.Goals.Open(Objective.Jelly);

        // The boss is nearly beaten, and jelly is left.
        const int mostOfItsHealth = 95;
        Board.StartRoutine(Board.BossDamage.ReduceHealth(mostOfItsHealth));
        Stage.Run(2);
        var stock = OwnedPowers.CountOf(PowerIds.Rocket);
        Tap(PowerIds.Rocket);
        Assert.Equal(stock - 1, OwnedPowers.CountOf(PowerIds.Rocket));
        Stage.Run(3);
        Assert.True(Board.IsWon);

        // One that comes too late stays in the stock.
        Tap(PowerIds.Rocket);
        WaitForResultOfWin();
        Assert.Equal(stock - 1, OwnedPowers.CountOf(PowerIds.Rocket));
    }

    /// <summary>The only goal of the level is met, but jelly is still to be cleared.</summary>
    private static void MeetGoalOf(int power, int goal)
    {
        Board.Goals.Open(Objective.Jelly);
        Board.Goals.MarkMet(goal);
        if (power != PowerIds.FillTray)
            return;
        foreach (var tray in Board.PowerTargets.CellsFor(power, isLesson: false))
            Board.Trays.TraysToFill.Remove(tray.Tile);
    }
}
