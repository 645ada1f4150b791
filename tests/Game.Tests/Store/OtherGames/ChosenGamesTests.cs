using Pelloria.Engine;
using Pelloria.Game.Tests.Shell;
using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>
/// The window of other games with tabs for adults and children. A frame marks the chosen game of a tab.
/// </summary>
public sealed class ChosenGamesTests : ScreenTest
{
    private MoreGamesScreen Show()
    {
        var screen = Open("NewMoreGamesScreen").Require<MoreGamesScreen>();
        Stage.Run(1);
        return screen;
    }

    private static string[] Framed(MoreGamesScreen screen) =>
        [
            .. screen
                .Object.GetAllInChildren<GameIcon>()
                .Where(game => game.Object.Require("img_border").ActiveSelf)
                .Select(game => game.GameName),
        ];

    [Fact]
    public void Each_tab_remembers_its_game_and_one_that_has_left_makes_room_for_the_first()
    {
        // The game that was chosen in the tab for adults, "Other_Games".
        Settings.SetText("Parent_lastSelectedAppName", "A game of last year");
        var screen = Show();
        Assert.Equal(["Moth Post"], Framed(screen));

        screen.OnGameIconClick("Pawlas");
        Stage.Run(1);
        Assert.Equal(["Pawlas"], Framed(screen));

        screen.OnTabPressed("Kids_Games");
        Stage.Run(1);
        Assert.Equal(["Button Hen"], Framed(screen));

        screen.OnTabPressed("Other_Games");
        Stage.Run(1);
        Assert.Equal(["Pawlas"], Framed(screen));

        Assert.Equal("Pawlas", Settings.GetText("Parent_lastSelectedAppName"));
        Assert.Equal("Button Hen", Settings.GetText("Kids_lastSelectedAppName"));
    }
}
