using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>Strips of icons below a screen, one for each of the makers' other games.</summary>
public sealed class GameStripTests : GameWidgetTest
{
    /// <param name="template">The strip.</param>
    /// <param name="games">How many there are.</param>
    /// <param name="width">At first.</param>
    /// <param name="later">The width when the icons have come.</param>
    /// <param name="whenOffline">The window that opens without a network.</param>
    [Theory]
    [InlineData("UIScreeens/HouseAds", 3, 315, 355, "ConnectionLostPopup")]
    [InlineData("UIScreeens/HouseAds_Levelcomplete", 3, 435, 435, "CommonPopup")]
    [InlineData("UIScreeens/HouseAds_Levelcomplete", 16, 640, 640, "CommonPopup")]
    public void A_strip_is_as_wide_as_its_icons_and_asks_before_it_leads_away(
        string template,
        int games,
        float width,
        float later,
        string whenOffline
    )
    {
        OtherGamesController.Instance.Begin();
        Stage.Run(1);
        OtherGamesController.Instance.ShownGames.AddRange(OtherGamesController.Instance.BuiltInGames.Take(games));
        var strip = Put(template).Require<FittedGameStrip>();
        Stage.Step();
        Assert.Equal(width, strip.ScrollRect!.Rect!.Size.X);
        Stage.Run(0.5f);
        Assert.Equal(later, strip.ScrollRect.Rect.Size.X);
        Assert.Equal(games, strip.Content!.Children.Count);

        // Of two quick taps the first one counts.
        strip.OnGameIconClick(strip.Content.Children[1]);
        strip.OnGameIconClick(strip.Content.Children[2]);
        Stage.Run(1);
        Tap("btn-yes");
        Stage.Run(0.5f);
        Assert.StartsWith("market://details?id=com.talmesh.kettlepeak&", StorePage.Address, StringComparison.Ordinal);
        ServiceWindow.Newest!.OnClose();
        Stage.Run(1);

        Online.Switches.Offline = true;
        strip.OnGameIconClick(strip.Content.Children[1]);
        Stage.Run(0.6f);
        Assert.Equal(whenOffline, Stack.PeekScreen()!.Name);
    }
}
