using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// A tap on a power arms it, a second one puts it back, and a tap on the board uses it. Only then does it leave the
/// stock.
/// </summary>
public sealed class ArmedPowerTests : PowerTest
{
    /// <summary>
    /// Levels of the road with jelly that nothing lies on. One also has paper, each piece of which lies over three
    /// cells that count as jelly.
    /// </summary>
    private const int BareJellyLevel = 204,
        BareJellyAndPaperLevel = 1067;

    [Fact]
    public void A_power_leaves_the_stock_when_it_is_used_and_costs_no_move()
    {
        Play(JellyLevel);
        var (stock, moves) = (OwnedPowers.CountOf(PowerIds.Hammer), Screen.MovesLeft);
        Tap(PowerIds.Hammer);
        Assert.Equal(PowerIds.Hammer, ArmedPower);
        Assert.Equal(stock, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.Equal($"{stock - 1}", Shown(PowerIds.Hammer));

        // While it is armed, neither another power nor an offer can be taken.
        Tap(PowerIds.Bomb);
        Assert.Equal(PowerIds.Hammer, ArmedPower);
        Assert.True(CanBePutBack(PowerIds.Hammer));
        Assert.False(CanBePutBack(PowerIds.Bomb));
        Screen.OnFreePowerButtonPressed(Screen.FreePowerButton!.Require<Button>());

        // The next tap puts it back.
        Tap(PowerIds.Hammer);
        Assert.Equal(NoPower, ArmedPower);
        Assert.Equal($"{stock}", Shown(PowerIds.Hammer));
        Assert.False(Screen.ArePowersDisabled);

        // Then it is used.
        Tap(PowerIds.Hammer);
        Board.PowerUse.UseArmedPower(AnySweet);
        Assert.Equal(stock - 1, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.False(CanBePutBack(PowerIds.Hammer));
        Stage.Run(0.6f);
        Assert.False(Screen.ArmedPowerCard!.ActiveSelf, "The card still hides what the level asks for");
        Stage.Run(8);
        Assert.Equal(moves, Screen.MovesLeft);
        Assert.True(Screen.AcceptsTouches);
        Assert.False(Screen.ArePowersDisabled);
    }

    [Fact]
    public void The_player_can_swap_as_soon_as_a_power_has_ended()
    {
        Play(JellyLevel);
        Tap(PowerIds.Hammer);
        Board.PowerUse.UseArmedPower(AnySweet);
        Stage.Run(0.1f);
        for (var wait = 0; wait < 1000 && !InputController.IsInputEnabled; wait++)
            Stage.Step();
        Stage.Step();
        Assert.True(Screen.AcceptsTouches && !Screen.ArePowersDisabled);
    }

    /// <summary>Jelly is what most players aim at.</summary>
    [Theory]
    [InlineData(JellyLevel, PowerIds.Hammer)]
    [InlineData(BareJellyAndPaperLevel, PowerIds.Hammer)]
    [InlineData(BareJellyAndPaperLevel, PowerIds.RocketBox)]
    public void Jelly_stands_above_the_darkness_only_while_the_player_aims(int level, int power)
    {
        Play(level);
        var jelly = Board
            .Grid.Where(cell => cell.Code is >= CellCode.StrongJelly and <= CellCode.VacantJelly)
            .Select(cell => cell.Tile.Require("root/Jelly_Inner"))
            .ToList();
        Assert.NotEmpty(jelly);
        Settings.SetInt(PowerStatus.Key(power), 1);
        for (var time = 0; time < 2; time++)
        {
            Tap(power);
            Assert.All(jelly, one => Assert.Equal(Board.LitLayer, one.Layer));
            Tap(power);
            Assert.DoesNotContain(Board.Object.SelfAndDescendants(), part => part.Layer == Board.LitLayer);
        }
    }

    /// <summary>
    /// A hammer can't hit jelly that nothing lies on. If that were as bright as the rest, players would tap it in vain.
    /// </summary>
    [Theory]
    [InlineData(PowerIds.Hammer, 0.35f)]
    [InlineData(PowerIds.Bomb, 1)]
    public void Bare_jelly_is_faint_while_a_power_is_armed_that_can_not_hit_it(int power, float alpha)
    {
        Settings.SetInt(PowerStatus.Key(power), 1);
        Play(BareJellyLevel);
        var jelly = Board.Grid.First(cell => CellCode.IsVacant(cell.Code)).Tile.Require("root");
        Tap(power);
        Assert.Equal(alpha, Alpha(), 0.001f);
        Tap(power);
        Assert.Equal(1, Alpha(), 0.001f);

        float Alpha() => jelly.Get<GroupAlpha>()?.Alpha ?? 1;
    }

    /// <summary>The clock runs out, or what was still flying meets the last goal.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_power_that_is_armed_when_the_level_ends_is_put_back(bool isWon)
    {
        Play(JellyLevel);
        var stock = OwnedPowers.CountOf(PowerIds.Hammer);
        Tap(PowerIds.Hammer);
        Assert.True(CanBePutBack(PowerIds.Hammer) && Board.Aim.DarkSheet != null);
        if (isWon)
        {
            Board.Set("objectives", new bool[Objective.Count]);
            Board.StartRoutine(Board.Winning.WinBetweenMoves());
        }
        else
        {
            Board.Set("mode", LevelClock.TimeMode);
            Board.Set("SecondsLeft", 1);
            Board.LevelClock.StartTimer();
        }

        Stage.Run(2.5f);
        Assert.Equal(isWon, Board.IsWinFinal);
        Assert.Equal(!isWon, LevelController.Instance!.HasEnded);
        Assert.DoesNotContain((string[])["Image-rays", "put-back"], part =>
            Screen.PowerBar.ButtonOf(PowerIds.Hammer)!.Require(part).ActiveSelf
        );
        Assert.Equal(NoPower, ArmedPower);
        Assert.Equal(stock, OwnedPowers.CountOf(PowerIds.Hammer));
        Assert.True(Board.Aim.DarkSheet == null);
        Assert.False(InputController.IsInputEnabled);
        Assert.Equal(0, Screen.SettingsPanel!.LocalScale.X, 0.001f);
    }

    /// <summary>The screen, with its bar and its head, is also that of the next level.</summary>
    [Fact]
    public void A_level_that_is_left_with_an_armed_power_leaves_nothing_lit()
    {
        Play(JellyLevel);
        var (button, bar) = (Screen.PowerBar.ButtonOf(PowerIds.Hammer)!, Screen.PowerPanelBottom!);
        var layer = button.Layer;
        Tap(PowerIds.Hammer);
        Assert.NotEqual(layer, button.Layer);
        LevelExit.ShowMap();
        Stage.Run(1);
        Assert.DoesNotContain((string[])["Image-rays", "Image-dots", "put-back"], part =>
            button.Require(part).ActiveSelf
        );
        Assert.All(bar.SelfAndDescendants(), part => Assert.Equal(layer, part.Layer));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_finger_that_rests_while_the_device_is_turned_or_the_game_is_left_uses_no_power(bool isTurned)
    {
        Play(JellyLevel);
        Tap(PowerIds.Hammer);
        var input = Stage.Service<InputService>();
        var place = AnySweet.Tile.Position;
        var pixel = Stage.View.ToPixel(new System.Numerics.Vector2(place.X, place.Y));
        input.Press(1, pixel);
        Stage.Step();
        if (isTurned)
        {
            Stage.View.Resize(1136, 640);
            Stage.Run(0.5f);
            input.Release(1, Stage.View.Pixels / 2);
        }
        else
        {
            Stage.SetFocus(false);
            Stage.SetFocus(true);
        }

        Stage.Run(0.5f);
        Assert.Equal(PowerIds.Hammer, ArmedPower);
    }

    private static bool CanBePutBack(int power) => Screen.PowerBar.ButtonOf(power)!.Require("put-back").ActiveInTree;
}
