using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>A player who has lost can pay, or watch a clip, for more moves or seconds, and plays on.</summary>
public sealed class RescuedLevelTests : LevelPlayTest
{
    /// <summary>The small level of tests has so many moves; nobody makes one here.</summary>
    private const int MovesAtStart = 9;

    [Fact]
    public void A_taken_rescue_gives_moves_and_the_level_can_be_lost_again()
    {
        const int coinsAfterRescue = 1;
        StartAndPlay();
        Wallet.Add(RescuePrice.FirstPrice + coinsAfterRescue - Wallet.Balance);
        Lose();
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Tap("btn-playon");
        Stage.Run(3);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.Equal(MovesAtStart + RescueMoves.ForCoins, Screen.MovesLeft);
        Assert.Equal(coinsAfterRescue, Wallet.Balance);
        Assert.True(InputController.IsInputEnabled && !Screen.IsGamePaused && !LevelController.Instance!.HasEnded);

        // The coins that are left don't pay for another rescue.
        Lose();
        Tap("btn-playon");
        Stage.Run(2);
        Assert.Equal(ScreenNames.ShopScreen, Top);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(1.5f);
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Tap("btn-close");
        Stage.Run(3);
        Assert.Equal(ScreenNames.LevelFail, Top);
    }

    /// <param name="isBoxClosed">The box goes while the moves still fly out of it.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_rescue_by_video_gives_its_moves_once(bool isBoxClosed)
    {
        StartAndPlay();
        Screen.Rescue.Reset();
        Screen.Rescue.Accept(RescuePayment.Clip, window: null);
        // The window of the offer closes now. That is only an answer if there was none before.
        Screen.Rescue.Decline();
        var box = Stage.Find("RewardsCommonPopup")!;
        var icon = box.Require<RewardBoxWindow>().RewardIcons!.Require(nameof(GameRewardType.ThreeMove));
        for (var end = Stage.RealTime + 5; !icon.ActiveInTree; Stage.Step())
            Assert.True(Stage.RealTime < end, "no moves come out of the box");
        if (isBoxClosed)
            EngineObject.Destroy(box);
        Stage.Run(6);
        Assert.Equal(MovesAtStart + RescueMoves.ForClip, Screen.MovesLeft);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.Equal(1, LevelController.Instance!.RescueCount);
    }

    [Fact]
    public void A_level_against_the_clock_offers_time_and_it_runs_on()
    {
        const int seconds = RescueMoves.ForCoins * MoveCredit.SecondsPerMove;
        Start(TestLevel.Small.AgainstTheClock(seconds: 3));
        Wallet.Add(RescuePrice.FirstPrice);
        WaitForScreen(ScreenNames.RescueScreen);
        Stage.Run(0.5f);
        var offer = ScreenStack.Instance.PeekScreen()!.GetAllInChildren<TextView>().Select(text => text.Text).ToList();
        Assert.Contains(Words.Of("txt_moreSeconds", seconds), offer);
        Assert.Contains(Words.Of("txt_outtime"), offer);
        Tap("btn-playon");
        WaitForScreen(ScreenNames.Level);
        Assert.InRange(Play.LevelClock.SecondsLeft, seconds - 1, seconds);
        // The clock waits while they are seen to arrive.
        Stage.Run(6.5f);
        Assert.InRange(Play.LevelClock.SecondsLeft, seconds - 6, seconds - 5);
        WaitForScreen(ScreenNames.RescueScreen);
    }

    /// <summary>Otherwise whoever then pays for more moves finds the level paused.</summary>
    [Fact]
    public void The_back_key_does_not_pause_a_level_that_is_being_lost()
    {
        StartAndPlay();
        Wallet.Add(RescuePrice.FirstPrice);
        Play.Outcome.Lose();
        Stage.Run(1.5f);
        ScreenStack.Instance.RequestCloseTop();
        WaitForScreen(ScreenNames.RescueScreen);
        Tap("btn-playon");
        Stage.Run(3);
        Assert.False(Screen.IsGamePaused);
        Assert.Equal(ScreenNames.Level, Top);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void Without_a_move_left_to_make_there_is_no_rescue()
    {
        StartAndPlay();
        Play.Outcome.Lose("txt_lostNoMove");
        Lose();
        Stage.Run(1);
        Assert.Equal(ScreenNames.LevelFail, Top);
    }
}
