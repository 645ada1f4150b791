using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level.Windows;

/// <summary>A player who has lost can watch a clip for more moves.</summary>
public sealed class RescueClipTests : WindowPlayTest
{
    private static RescueScreen Offer => Window.Require<RescueScreen>();

    private static string Price => Offer.Block!.Price.Text;

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_clip_brings_moves_or_leaves_the_offer_open(bool isWatched)
    {
        OpenMap(12);
        PrepareClip(isWatched);
        Settings.SetInt("ShownPowerComboHelp", 1);
        StartLevel();
        var moves = Screen.MovesLeft;
        Lose();
        Assert.Equal("RescueScreen-Ad", Top);
        var offers = Offer.Block!.Content.GetAllInChildren<TextView>().Select(text => text.Text).ToList();
        Assert.Contains(Words.Of("txt_moreMoves", RescueMoves.ForCoins), offers);
        Assert.Contains(Words.Of("txt_movesForClip", RescueMoves.ForClip), offers);
        Tap("btn-watch");
        // A swap before the moves have landed would lose the level again.
        for (var time = 0f; time < 6; time += Clock.StepTime)
        {
            Stage.Step();
            Assert.False(Screen.AcceptsTouches && Screen.MovesLeft == moves);
        }

        Assert.Equal(isWatched, Screen.AcceptsTouches);
        Assert.Equal(isWatched ? moves + RescueMoves.ForClip : moves, Screen.MovesLeft);
        Assert.Equal(isWatched ? ScreenNames.Level : "RescueScreen-Ad", Top);
        Assert.Equal(20, Wallet.Balance);
        if (!isWatched)
            return;

        // One clip is enough. The next rescue costs coins, and more than the first one.
        Lose();
        Assert.Equal(ScreenNames.RescueScreen, Top);
        Assert.Equal($"{RescuePrice.FirstPrice + RescuePrice.Step}", Price);
    }

    /// <summary>
    /// Whoever presses twice to close a clip hits the offer with the second press, before the clip has paid.
    /// </summary>
    /// <param name="gap">Seconds between the presses.</param>
    /// <param name="button">What the second press hits; the back key, if it is empty.</param>
    [Theory]
    [InlineData(0, "")]
    [InlineData(0.15f, "")]
    [InlineData(0, "btn-close")]
    [InlineData(0, "btn-playon")]
    public void A_second_press_after_a_clip_neither_gives_the_level_up_nor_takes_coins(float gap, string button)
    {
        OpenMap(12);
        PrepareClip(isWatched: true);
        Online.Switches.ForcedClipResult = null;
        StartLevel();
        var moves = Screen.MovesLeft;
        Lose();
        Tap("btn-watch");
        Until(() => ServiceWindow.Newest is not null);
        Stage.Run(ClipScreen.Length + 1);
        Stage.Service<InputService>().Back();
        Until(() => ServiceWindow.Newest is null);
        Stage.Run(gap);
        if (button.Length > 0)
            Tap(button);
        else
            Stage.Service<InputService>().Back();
        Stage.Run(6);
        Assert.Equal(moves + RescueMoves.ForClip, Screen.MovesLeft);
        Assert.Equal(20, Wallet.Balance);
        Assert.Equal(ScreenNames.Level, Top);
    }

    [Fact]
    public void Without_a_clip_the_offer_comes_back_after_the_bad_news()
    {
        OpenMap(12);
        PrepareClip(isWatched: true);
        StartLevel();
        Lose();
        // The only clip that was ready has been shown elsewhere.
        AdMobController.Instance.ShowClip(AdMobController.AdPlacement.FreeCoins);
        Tap("btn-watch");
        Stage.Run(0.5f);
        Assert.Equal("CommonPopup_rescue", Top);
        Tap("btn-ok");
        Until(() => Top.StartsWith(ScreenNames.RescueScreen, StringComparison.Ordinal), 5);
        Assert.StartsWith(ScreenNames.RescueScreen, Top);
        // Lose() has spent none, and no clip has added any.
        Assert.Equal(Screen.TotalMoves, Screen.MovesLeft);
    }
}
