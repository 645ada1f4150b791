/*
 * Opens windows that hold a box and checks, through a listener set before they appear, that
 * shaking and opening sound once.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

public sealed class OpeningBoxTests : WindowPlayTest
{
    [Theory]
    [InlineData(nameof(coinCollectAnimation), "chest")]
    [InlineData(nameof(League_EntryRewards), "box")]
    [InlineData(nameof(LevelGiftEventWinnerTheme), "box-gold")]
    public void A_box_is_heard_once_and_as_it_opens(string window, string box)
    {
        OpenMap(41);
        List<string> heard = [];
        Stage.Service<SoundService>().Output = new Listener(heard);
        StackManager.instance.SpawnUIScreen(window);
        Until(() => Window.Require($"Window/{box}/open").ActiveInTree);
        Assert.Single(heard, "giftShake");
        Assert.Single(heard, "giftOpen");
        // A second opening sound might come later than the first check, so three more seconds are
        // listened to.
        Stage.Run(3);
        Assert.Single(heard, "giftOpen");
    }
}
