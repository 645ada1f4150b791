using System.Globalization;
using System.Text.RegularExpressions;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The folder "outbox" with all that the player has shared: a text and a picture each time. From there they can send
/// them with any other program.
/// </summary>
internal static partial class ShareOutbox
{
    private const string FolderName = "outbox";

    /// <summary>Names the files, such as "2027-03-31 18-05-00.txt".</summary>
    private const string TimeFormat = "yyyy-MM-dd HH-mm-ss";

    [GeneratedRegex(@"^\d{4}-\d\d-\d\d \d\d-\d\d-\d\d\.(txt|svg)$")]
    private static partial Regex FileName();

    /// <returns>False if the files could not be written.</returns>
    internal static bool TryPut(ShareCard card, string playersFolder)
    {
        var folder = Path.Combine(playersFolder, FolderName);
        var path = Path.Combine(folder, Clock.UtcNow.ToString(TimeFormat, CultureInfo.InvariantCulture));
        try
        {
            Directory.CreateDirectory(folder);
            File.WriteAllText(path + ".txt", $"{card.Title}\n\n{card.Text}\n{card.Link}".TrimEnd() + "\n");
            if (PictureCatalog.Find(card.Picture) is { } picture)
                File.WriteAllText(path + ".svg", picture.ReadSvg());
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Nothing could be put into the outbox: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// Deletes what the game has put there. Other files of the player stay, and the folder with them.
    /// </summary>
    internal static void Empty(string playersFolder)
    {
        var folder = Path.Combine(playersFolder, FolderName);
        if (ArchiveFolders.IsRealFolder(folder))
            FolderSweep.DeleteFilesAndEmptyFolder(folder, FileName().IsMatch);
    }
}
