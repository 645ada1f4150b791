namespace Pelloria.Game;

/// <summary>
/// A banner of another game from the player's folder. It has a picture in two sizes, each as the name by which a view
/// can show it; null if its file is missing.
/// </summary>
internal sealed class FolderBanner(string bannerId, string gameTitle)
{
    internal string BannerId => bannerId;

    internal string GameTitle => gameTitle;

    internal string? BigPicture { get; set; }

    internal string? SmallPicture { get; set; }

    internal bool IsComplete => BigPicture is not null && SmallPicture is not null;
}
