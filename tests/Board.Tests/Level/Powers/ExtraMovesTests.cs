using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// Moves that clips and the wheel add during a level; in a level against the clock they are seconds.
/// </summary>
public sealed class ExtraMovesTests : PowerTest
{
    [Fact]
    public void A_clip_brings_the_moves_on_its_button_also_if_a_lower_offer_was_missed()
    {
        Play(JellyLevel);
        // Who has come as far as this level is offered a combo first.
        FirebaseController.Instance.Config.ComboSwitch = 0;
        Online.Switches.ForcedClipResult = Pelloria.Platform.AdResult.Earned;
        GetClip();

        // The first offer comes with ten moves left, for five more. The second one, for two, comes with five left, and
        // is missed: there is no network then.
        PassMoves(10);
        Online.Switches.IsOffline = true;
        PassMoves(5);
        Online.Switches.IsOffline = false;
        Assert.Equal("+5", Screen.FreeMovesButton!.Require("Bg/Text").Require<TextView>().Text);
        var moves = Screen.MovesLeft;
        Screen.OnFreeMovesButtonPressed(Screen.FreeMovesButton.Require<Button>());
        Stage.Run(8);
        Assert.Equal(moves + 5, Screen.MovesLeft);
    }

    /// <summary>After a clip for a power the next one takes a moment to come.</summary>
    [Theory]
    [InlineData(Pelloria.Platform.AdResult.Earned)]
    [InlineData(Pelloria.Platform.AdResult.Closed)]
    public void The_offer_of_moves_outlives_a_clip_for_something_else(Pelloria.Platform.AdResult result)
    {
        Play(JellyLevel);
        FirebaseController.Instance.Config.ComboSwitch = 0;
        Online.Switches.ForcedClipResult = result;
        GetClip();
        PassMoves(10);
        Screen.OnFreePowerButtonPressed(Screen.FreePowerButton!.Require<Button>());
        Stage.Run(8);
        Assert.True(Screen.FreeMovesButton!.ActiveSelf && AdMobController.Instance.IsClipAvailable());
    }

    /// <summary>The player makes a move, and has so many left.</summary>
    private static void PassMoves(int left)
    {
        Screen.Moves.SetLeft(left + 1);
        Screen.OnMoveStarted();
    }

    [Fact]
    public void A_prize_of_the_wheel_flies_to_the_counter()
    {
        Play(JellyLevel);
        var (moves, all) = (Screen.MovesLeft, Screen.TotalMoves);
        var prize = new SceneObject("prize");
        Board.SpinMoves.Send(prize, moves: 5);
        Stage.Run(1.2f);
        Assert.Equal(moves, Screen.MovesLeft);
        Stage.Run(0.3f);
        Assert.Equal(moves + 5, Screen.MovesLeft);
        Assert.Equal(all, Screen.TotalMoves);
        Assert.Equal($"{moves + 5}", Screen.MovesText!.Text);
        Assert.True(prize == null && Screen.AcceptsTouches);
    }

    [Fact]
    public void No_power_can_be_armed_while_extra_moves_hang_over_the_board()
    {
        Play(JellyLevel);
        Screen.StartRoutine(Screen.MovesBadge.ShowAndCredit(3));
        Stage.Run(0.5f);
        Tap(PowerIds.Hammer);
        Assert.Equal(NoPower, ArmedPower);
        Stage.Run(1);
        Tap(PowerIds.Hammer);
        Assert.Equal(PowerIds.Hammer, ArmedPower);
    }

    [Fact]
    public void Against_the_clock_moves_of_clips_and_boosts_are_seconds()
    {
        const int timedLevel = 21;
        Play(timedLevel);
        Assert.Equal(5, ComboOffer.Moves);
        Assert.Equal(
            Words.Of("txt_addedSeconds", 5 * MoveCredit.SecondsPerMove),
            ExtraMovesBadge.TextOf(ComboOffer.Moves)
        );
        Assert.True(LevelPreview.Read() is { IsTimed: true });
        UserProfile.SetLastUnlockedLevel(timedLevel);
        GetClip();
        Assert.Equal(
            Words.Of("help_comboSeconds", 2),
            Screen.PowerComboHelpContainer!.Require("Content/box/img-banner/txt").Require<TextView>().Text
        );
    }

    /// <param name="offers">"10-5": with ten moves left a clip brings five more. A damaged entry is skipped.</param>
    [Theory]
    [InlineData("10-5,5-2", 10, 5)]
    [InlineData("10,5-2", 5, 2)]
    public void The_makers_say_when_moves_are_offered_and_how_many(string offers, int movesLeft, int gain)
    {
        var schedule = new MovesClipSchedule();
        schedule.Load(offers);
        Assert.Equal(gain, schedule.GainAt(movesLeft));
    }

    [Fact]
    public void A_touch_on_the_offer_of_moves_shuts_the_input_for_a_moment()
    {
        var panel = new SceneObject("panel");
        panel.Add<ExtraMovesPanel>();
        var button = new SceneObject("btn-claim", panel);
        button.SetLayer(SceneLayers.Flight, withChildren: true);
        button.Add<HitArea>();
        Stage.Step();
        Stage.Service<InputService>().Press(0, Stage.View.ToPixel(default));
        Stage.Step();
        Assert.False(InputController.IsInputEnabled);
        Stage.Run(0.6f);
        Assert.True(InputController.IsInputEnabled);
    }
}
