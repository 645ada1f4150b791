using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// Hasty taps on the map: a second one, or one at the moment when another window opens by itself.
/// </summary>
public sealed class MapTapTests : WindowPlayTest
{
    private static MapController Map => MapController.Instance!;

    [Fact]
    public void A_double_click_on_the_list_of_lands_does_not_close_it_again()
    {
        OpenMap(level: 12);
        Stage.Run(1);
        DoubleClick("btn-mapList");
        Assert.Equal(nameof(MapProgress), Top);

        // Later its buttons answer.
        Tap("btn-close");
        Stage.Run(2);
        Assert.Equal(ScreenNames.Map, Top);
    }

    [Fact]
    public void A_double_click_on_a_price_does_not_pay_at_the_till()
    {
        OpenMap(level: 12);
        ScreenStack.Instance.OpenScreen("RemoveAdsInfoPopup");
        Stage.Run(1);
        DoubleClick("btn-buy");
        var till = Assert.IsType<LocalStoreWindow>(ServiceWindow.Newest);

        // Later its buttons answer.
        new SimplePlayer(Stage, Stage.Random).Tap(till.Object.Require("Window/btn-pay").Position);
        Stage.Run(2);
        Assert.Equal("PurchaseSuccess", Top);
    }

    [Fact]
    public void A_double_press_of_the_back_key_closes_the_till_and_not_the_shop_below()
    {
        OpenMap(level: 12);
        ShopScreen.Open(ScreenNames.Map);
        Stage.Run(1);
        Online.Current.Services.Purchases.Buy("com.talmesh.pelloria.coins1");
        Stage.Run(1);

        Assert.True(ServiceWindow.Newest is LocalStoreWindow);
        PressBack(pause: 0.1f);
        Assert.False(ServiceWindow.Newest is LocalStoreWindow);
        Assert.Equal(ScreenNames.ShopScreen, Top);

        // The second press comes too early to mean the shop.
        PressBack(pause: 0.5f);
        Assert.Equal(ScreenNames.ShopScreen, Top);

        // The third one does.
        PressBack(pause: 1);
        Assert.Equal(ScreenNames.Map, Top);

        void PressBack(float pause)
        {
            Stage.Service<InputService>().Back();
            Stage.Run(pause);
        }
    }

    /// <summary>When the map has done all for a player who comes back, it shuts the input for half a second.</summary>
    [Fact]
    public void The_play_button_opens_its_level_also_if_the_return_ends_meanwhile()
    {
        OpenMap(level: 12);
        Tap("btn-play");
        Stage.Run(0.3f);
        Map.Object.Require<ReturnToMap>().End();
        Stage.Run(1);
        Assert.Equal(ScreenNames.BoostScreen, Top);
    }

    /// <summary>The player taps a button, and at the same moment another window opens by itself.</summary>
    [Theory]
    [InlineData("btn-removeAds")]
    [InlineData("btn-mapList")]
    [InlineData("btn-inbox")]
    public void A_window_that_opens_by_itself_stays_alone(string tapped)
    {
        OpenMap(level: 12);
        Tap(tapped);
        Stage.Run(0.1f);
        MapQueue.Enqueue("ComingSoon", PopupPriority.Urgent);
        Stage.Run(2);
        Assert.Equal("ComingSoon", Top);
        ScreenStack.Instance.RequestCloseTop();
        Stage.Run(2);
        Assert.Equal(ScreenNames.Map, Top);
        Assert.True(InputController.IsInputEnabled);
    }

    /// <summary>Clicks twice in one place, where the window that opens has a button too.</summary>
    private void DoubleClick(string button)
    {
        var place = Window.GetAllInChildren<Button>().First(one => one.Object.Name == button).Object.Position;
        var player = new SimplePlayer(Stage, Stage.Random);
        player.Tap(place);
        Stage.Run(0.3f);
        player.Tap(place);
        Stage.Run(1);
    }
}
