/*
 * Checks two widgets that show a picture of another game: a round button that moves on to the next
 * game whenever it is switched on, and a menu banner whose icon stays hidden while the list of
 * built-in games is empty. Both tests switch the objects off and on by hand and let the stage run,
 * since the widgets change their pictures as time passes.
 */
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Store.OtherGames;

/// <summary>Buttons with the picture of another game, on the map and in the menu.</summary>
public sealed class GameButtonTests : GameWidgetTest
{
    [Fact]
    public void The_round_button_goes_on_at_each_showing_and_lights_up()
    {
        Begin();
        var button = Put("Map/GamesButton").GetInChildren<OtherGameButton>()!;
        var picture = button.Object.Require<ImageView>();
        List<string> seen = [];
        for (var i = 0; i < 6; i++)
        {
            // Off and on again counts as a new showing, so each round must start with the dark
            // picture and no label.
            button.Object.SetActive(false);
            button.Object.SetActive(true);
            Assert.Contains("Disabled", picture.Sprite);
            Assert.False(button.Object.Require("label").ActiveSelf);
            Stage.Run(1.2f);
            Assert.Contains("Enabled", picture.Sprite);
            Assert.True(button.Object.Require("label").ActiveSelf);
            seen.Add(picture.Sprite.Split('_')[1]);
        }

        // It begins anywhere, and goes on in the order of the games.
        var first = Array.IndexOf(Games, seen[0]);
        // The remainder wraps the order around: with five games and a start at 3, the expected
        // places are 3, 4, 0, 1, 2, 3.
        Assert.Equal(Enumerable.Range(first, 6).Select(i => Games[i % Games.Length]), seen);
    }

    [Fact]
    public void The_maps_game_is_seen_once_one_is_known()
    {
        var list = OtherGamesController.Instance.BuiltInGames;
        var game = list[0];
        list.Clear();
        var button = new SceneObject("games", Canvas);
        // The object is off while it is put together, so that Icon is set before the banner first
        // becomes active.
        button.SetActive(false);
        var icon = button.Add<MenuGameBanner>().Icon = button.Add<ImageView>();
        button.SetActive(true);
        Assert.False(icon.Enabled);

        // Nothing is called on the button after this: it has to notice the new game by itself.
        list.Add(game);
        Stage.Run(1);
        Assert.True(icon.Enabled);
        Assert.Equal(OtherGamesController.Instance.Pictures.IconOf(game), icon.Sprite);
    }
}
