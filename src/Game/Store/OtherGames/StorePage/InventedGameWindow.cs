using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells players who want to see one of the maker's other games in the store that this game is only invented.
/// </summary>
public sealed class InventedGameWindow : ServiceWindow
{
    internal static void Show(string package)
    {
        var window = Create<InventedGameWindow>("InventedGame");
        // The pictures of "com.talmesh.mothpost" are called "scene-MOTHPOST" and "hero-MOTHPOST".
        var pictureName = package.Split('.')[^1].ToUpperInvariant();
        var title = window.Object.Require("Window/Top-Panel/Image-Header/Text");
        title.Require<TextView>().Text = NameOf(package) ?? pictureName;
        window.ShowPicture("scene", pictureName);
        window.ShowPicture("hero", pictureName);
        window.Show();
    }

    private void ShowPicture(string part, string pictureName)
    {
        var place = Object.Require($"Window/view/{part}");
        var picture = $"{part}-{pictureName}";
        if (PictureCatalog.Exists(picture))
            place.Require<ImageView>().Sprite = picture;
        else
            place.SetActive(false);
    }

    /// <returns>Null if no list has the game.</returns>
    private static string? NameOf(string package)
    {
        var lists = OtherGamesController.Instance;
        return lists.Downloaded.All.Find(game => game.PackageName == package)?.GameName
            ?? lists.BuiltInGames.Find(game => game.PackageName == package)?.GameName
            ?? LocalGameList.Games.Find(game => game.PackageName == package)?.GameName;
    }

    public override void OnClose() => Close();
}
