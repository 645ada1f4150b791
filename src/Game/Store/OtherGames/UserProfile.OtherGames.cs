using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reads from the player's own files a list of a few of the maker's other games, which are shown with banners.
/// </summary>
public sealed partial class UserProfile
{
    /// <summary>A game in the player's file.</summary>
    private const string GameElement = "Games";

    /// <summary>The games of the player's file, in the order in which they are shown.</summary>
    public static List<LocalGameEntry> LocalGames { get; private set; } = [];

    /// <summary>Lets the map open the window with the listed games, if all their pictures are here.</summary>
    public void QueueOtherGames()
    {
        if (AdRemoval.IsOwned || !IsInternetAvailable())
            return;
        var pictures = GamePictureManager.Instance;
        if (pictures.HasReadFolder && pictures.HasAllPictures())
            MapController.Enqueue(new MapQueueEntry("MoreGames", isWindow: true, PopupPriority.DailyRewards));
    }

    public void ReadLocalGames()
    {
        LocalGames =
        [
            .. (OtherGamesDocument?.Descendants(GameElement) ?? [])
                .Select(LocalGameEntry.Read)
                .OfType<LocalGameEntry>(),
        ];
        GamePictureManager.Instance.ChooseBanners();
        LocalGamesManager.Instance.MoveToNextGame(tellsListeners: true);
    }

    /// <summary>Writes another list into the player's file.</summary>
    public void ReplaceLocalGames(List<LocalGameEntry> games)
    {
        if (OtherGamesDocument?.Root is not { } root)
            return;
        root.Descendants(GameElement).Remove();
        root.Add(games.Select(game => game.Write(GameElement)));
        DocumentStorage.Save(OtherGamesDocument, OtherGamesFileName, isEncrypted: true, notesTime: true);
        ReadLocalGames();
    }
}
