namespace Pelloria.Game;

/// <summary>
/// The pictures of one of the maker's other games that are ready, each as the name by which a view can show it.
/// </summary>
public sealed class GamePictures(string gameName)
{
    public string GameName => gameName;

    public List<string> Banners { get; } = [];

    /// <summary>
    /// A round icon in two versions. Their files are named "round_GAME_Disabled.png" and "round_GAME_Enabled.png".
    /// </summary>
    public List<string> Icons { get; } = [];

    public string? PaleIcon => Icons.Find(icon => icon.Contains("Disabled", StringComparison.Ordinal));

    public string? BrightIcon => Icons.Find(icon => icon.Contains("Enabled", StringComparison.Ordinal));
}
