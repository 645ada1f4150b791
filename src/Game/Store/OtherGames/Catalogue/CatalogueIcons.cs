using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Puts the icons of other games on pages side by side, which <see cref="CataloguePages"/> turns.</summary>
/// <param name="strip">The parent of the pages. It has a hidden one, which is copied.</param>
internal sealed class CatalogueIcons(SceneObject strip)
{
    private SceneObject EmptyPage => strip.Require("page");

    internal float PageWidth => EmptyPage.Rect!.Size.X;

    /// <returns>How many pages the games need.</returns>
    internal int MakePages(List<OtherGame> games)
    {
        var gamesByPage = games.Chunk(PlacesOn(EmptyPage).Count()).ToList();
        for (var i = 0; i < gamesByPage.Count; i++)
            MakePage(i, gamesByPage[i]);
        return gamesByPage.Count;
    }

    /// <param name="number">0 for the first page.</param>
    private void MakePage(int number, OtherGame[] games)
    {
        var page = EmptyPage.Copy(strip);
        page.Name = $"page {number}";
        page.AnchoredPosition = new Vector2(number * PageWidth, 0);
        foreach (var (place, game) in PlacesOn(page).Zip(games))
            Fill(place, game);
        page.SetActive(true);
    }

    /// <summary>A page has rows, and these have a place for each game.</summary>
    private static IEnumerable<SceneObject> PlacesOn(SceneObject page) => page.Children.SelectMany(row => row.Children);

    private static void Fill(SceneObject place, OtherGame game)
    {
        if (OtherGamesController.Instance.Pictures.IconOf(game) is not { } icon)
            return;
        // A tap finds its game by this name.
        place.Name = game.GameId;
        place.Require<ImageView>().Sprite = icon;
        place.Require("txt-name").Require<TextView>().Text = game.GameName;
        place.SetActive(true);
    }

    /// <summary>The icon of a game; null if no page has it.</summary>
    internal SceneObject? Find(string gameId) =>
        strip.Children.SelectMany(PlacesOn).FirstOrDefault(place => place.Name == gameId);
}
