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

    /// <param name="pictures">Each file with the name by which its picture can be shown.</param>
    /// <param name="games">Say which files belong to which game. Others are passed over.</param>
    internal static List<GamePictures> GroupByGame(
        List<(string File, string Picture)> pictures,
        List<LocalGameEntry> games
    )
    {
        Dictionary<string, GamePictures> byGame = [];
        foreach (var (file, picture) in pictures)
        {
            if (games.Find(game => game.Pictures.Contains(file)) is not { } owner)
                continue;
            byGame.TryAdd(owner.GameName, new GamePictures(owner.GameName));
            var picturesOfGame = byGame[owner.GameName];
            if (owner.Banners.Contains(file))
                picturesOfGame.Banners.Add(picture);
            else
                picturesOfGame.Icons.Add(picture);
        }

        return [.. byGame.Values];
    }
}
