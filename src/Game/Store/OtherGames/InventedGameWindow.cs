using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players who want to see one of the maker's other games in the store that this game does not exist.
/// </summary>
public sealed class InventedGameWindow : ServiceWindow
{
    internal static void Show(string package)
    {
        var window = Make<InventedGameWindow>("InventedGame");
        // The pictures of "com.talmesh.mothpost" are called "scene-MOTHPOST" and "hero-MOTHPOST".
        var game = package.Split('.')[^1].ToUpperInvariant();
        window.Object.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>().Text = NameOf(package) ?? game;
        window.ShowPicture("scene", game);
        window.ShowPicture("hero", game);
        window.Show();
    }

    private void ShowPicture(string part, string game)
    {
        var place = Object.Require($"Window/view/{part}");
        var picture = $"{part}-{game}";
        if (PictureCatalog.Exists(picture))
            place.Require<ImageView>().Sprite = picture;
        else
            place.SetActive(false);
    }

    private static string? NameOf(string package)
    {
        var lists = OtherGamesController.Instance;
        var listed = lists
            .Downloaded.All.Concat(lists.BuiltInGames)
            .FirstOrDefault(game => game.PackageName == package);
        return listed?.GameName ?? LocalGameList.Games.Find(game => game.PackageName == package)?.GameName;
    }

    public override void OnClose() => Leave();
}
