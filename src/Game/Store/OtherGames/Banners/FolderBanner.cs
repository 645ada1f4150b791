namespace Pelloria.Game;

/// <summary>
/// A banner of another game in two sizes, each as the name by which a view can show it; null if its file is missing.
/// </summary>
internal sealed class FolderBanner(string bannerId, string gameTitle)
{
    internal string BannerId => bannerId;

    internal string GameTitle => gameTitle;

    internal string? BigBanner { get; set; }

    internal string? SmallBanner { get; set; }

    internal bool IsComplete => BigBanner is not null && SmallBanner is not null;
}
