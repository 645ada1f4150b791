using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A few of the maker's other games, which are shown with banners. The player's files hold their list.
/// </summary>
public static class LocalGameList
{
    /// <summary>Each game in the file is called so.</summary>
    private const string GameElement = "Games";

    /// <summary>The listed games, in the order in which they are shown.</summary>
    public static List<LocalGameEntry> Games { get; private set; } = [];

    private static ProfileFile StoredList => UserProfile.Instance.Files.OtherGames;

    internal static void OpenFile(ProfileFile file)
    {
        // Players from before there were other games have an empty list.
        if (!file.Open().Descendants(GameElement).Any())
            file.Reset();
    }

    /// <summary>Reads the list from the player's file, and lets those who show its games begin anew.</summary>
    internal static void Load()
    {
        var elements = StoredList.Document?.Descendants(GameElement) ?? [];
        Games = [.. elements.Select(LocalGameEntry.Read).OfType<LocalGameEntry>()];
        GamePictureManager.Instance.ChooseBanners();
        LocalGameRotation.Instance.MoveToNextGame();
    }

    /// <summary>Writes another list into the player's file.</summary>
    public static void Replace(List<LocalGameEntry> games)
    {
        if (StoredList.Root is not { } root)
            return;
        root.Descendants(GameElement).Remove();
        root.Add(games.Select(game => game.Write(GameElement)));
        StoredList.Save();
        Load();
    }
}
