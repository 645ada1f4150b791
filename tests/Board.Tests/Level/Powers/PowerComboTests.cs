using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// For watching an advertising clip the player gets a "combo": five moves, and two strikes on the board at once. It is
/// offered as soon as a clip is ready, and explained the first time.
/// </summary>
public sealed class PowerComboTests : PowerTest
{
    [Fact]
    public void The_first_combo_is_explained_and_free_and_brings_moves_and_two_strikes()
    {
        Play(JellyLevel);
        ReachCombos();
        var button = Screen.PowerComboButton!;
        Assert.False(button.ActiveSelf);
        GetClip();
        Assert.True(button.ActiveSelf && Screen.PowerComboHelpContainer!.ActiveSelf && !Screen.AcceptsTouches);
        var moves = Screen.MovesLeft;
        Screen.OnPowerComboButtonClicked(button.Require<Button>());
        Stage.Run(1);
        Assert.False(Screen.AcceptsTouches);
        Stage.Run(20);
        Assert.Equal(moves + 5, Screen.MovesLeft);
        Assert.True(Screen.AcceptsTouches);
        Assert.False(Screen.PowerComboButton!.ActiveSelf);
        Assert.True(Board.Score.Points > 0);
    }

    /// <summary>Otherwise what the last move has made would stand in front of the explanation.</summary>
    [Fact]
    public void The_combo_is_explained_when_the_board_has_come_to_rest()
    {
        Play(JellyLevel);
        ReachCombos();
        for (var pause = 0; pause < 2; pause++)
        {
            using (Board.Busy.For("a blast"))
            {
                if (pause == 0)
                    GetClip();
                Stage.Run(0.2f);
            }

            Stage.Run(1.1f);
            Assert.False(Screen.PowerComboHelpContainer!.ActiveSelf);
        }

        Stage.Run(0.2f);
        Assert.True(Screen.PowerComboHelpContainer!.ActiveSelf);
    }

    [Fact]
    public void Strikes_fill_one_tray_after_the_other_and_stop_with_the_last()
    {
        Play("trays.xml");
        var tray = Board.PowerTargets.CellsFor(PowerIds.FillTray, isLesson: false).Single();
        // The only tray needs four more drops.
        tray.Tile.SetNumber("hide", 4);
        ReachCombos();
        GetClip();
        Screen.OnPowerComboButtonClicked(Screen.PowerComboButton!.Require<Button>());
        Stage.Run(12);
        Assert.Empty(Board.PowerTargets.CellsFor(PowerIds.FillTray, isLesson: false));
        WaitForResultOfWin();
    }

    [Fact]
    public void A_level_that_is_given_up_while_a_strike_flies_to_its_cell_gets_no_strike()
    {
        Play(JellyLevel);
        ReachCombos();
        GetClip();
        Screen.OnPowerComboButtonClicked(Screen.PowerComboButton!.Require<Button>());
        for (var wait = 0; wait < 1000 && Stage.FindFirst<RewardFlight>() == null; wait++)
            Stage.Step();
        Assert.True(Stage.FindFirst<RewardFlight>() != null);

        List<string> warnings = [];
        Log.Written += Note;
        Screen.Loss.GiveUp(delay: 0);
        Stage.Run(3);
        Log.Written -= Note;
        Assert.Empty(warnings);

        void Note(LogLevel level, string text)
        {
            if (level != LogLevel.Info)
                warnings.Add(text);
        }
    }
}
