/*
 * Checks the strips of game icons in a level and below a won level: their width, their number of
 * icons, and the way from a tap to the store. Show fills the list of shown games before it puts
 * the strip on the stage, then takes a single step, so that tests can compare the width at once
 * with the width half a second later.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>Strips of icons below a screen, one for each of the makers' other games.</summary>
public sealed class GameStripTests : GameWidgetTest
{
    private const string InLevel = "UIScreeens/HouseAds",
        BelowWonLevel = "UIScreeens/HouseAds_Levelcomplete";

    /// <summary>Of the strip below a won level.</summary>
    private const int IconWidth = 135,
        RoomAtEnds = 30,
        WidthOfWindow = 640;

    private FittedGameStrip Show(string template, int games)
    {
        OtherGamesController.Instance.StartLoading();
        Stage.Run(1);
        // Games are added to what the list already holds, so the counts in the tests need it to be
        // empty after loading.
        OtherGamesController.Instance.ShownGames.AddRange(OtherGamesController.Instance.BuiltInGames.Take(games));
        var strip = Put(template).Require<FittedGameStrip>();
        Stage.Step();
        return strip;
    }

    [Fact]
    public void In_a_level_it_gets_room_at_its_ends_a_moment_after_its_icons()
    {
        const int games = 3,
            iconWidth = 105,
            roomAtEnds = 40;
        var strip = Show(InLevel, games);
        // Three icons give 315 at first, and 355 once the room at the ends is added.
        Assert.Equal(games * iconWidth, strip.ScrollRect!.Rect!.Size.X);
        Stage.Run(0.5f);
        Assert.Equal(games * iconWidth + roomAtEnds, strip.ScrollRect.Rect.Size.X);
        Assert.Equal(games, strip.Content!.Children.Count);
    }

    [Theory]
    [InlineData(3, 3 * IconWidth + RoomAtEnds)]
    [InlineData(16, WidthOfWindow)]
    public void Below_a_won_level_it_is_as_wide_as_its_icons_but_not_wider_than_the_window(int games, int width)
    {
        var strip = Show(BelowWonLevel, games);
        // Here the room is included from the first step. Three icons need 3 * 135 + 30 = 435,
        // while sixteen would need 2190 and are held to 640.
        Assert.Equal(width, strip.ScrollRect!.Rect!.Size.X);
        Stage.Run(0.5f);
        Assert.Equal(width, strip.ScrollRect.Rect.Size.X);
        Assert.Equal(games, strip.Content!.Children.Count);
    }

    /// <param name="whenOffline">The window that opens without a network.</param>
    [Theory]
    [InlineData(InLevel, "ConnectionLostPopup")]
    [InlineData(BelowWonLevel, "CommonPopup")]
    public void A_tap_on_an_icon_asks_before_it_leads_to_the_game(string template, string whenOffline)
    {
        var strip = Show(template, games: 3);
        Stage.Run(0.5f);

        // Of two quick taps the first one counts, on the second game.
        strip.OnGameIconClick(strip.Content!.Children[1]);
        strip.OnGameIconClick(strip.Content.Children[2]);
        Stage.Run(1);
        Tap("btn-yes");
        Stage.Run(0.5f);
        Assert.StartsWith("market://details?id=com.talmesh.kettlepeak&", StorePage.Address, StringComparison.Ordinal);
        ServiceWindow.Newest!.OnClose();
        Stage.Run(1);
        // The question is still open after the store page has closed, so the next tap on an icon
        // happens with it on top of the stack.
        Assert.Equal("RedirectionWarningScreen", Stack.PeekScreenName());

        Online.Switches.IsOffline = true;
        // The same icon as before, so only the lost network makes the difference.
        strip.OnGameIconClick(strip.Content.Children[1]);
        Stage.Run(0.6f);
        Assert.Equal(whenOffline, Stack.PeekScreen()!.Name);
    }
}
