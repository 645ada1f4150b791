using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Stores level files that were downloaded. They are played in place of those that came with the game.
/// </summary>
internal static class DownloadedLevels
{
    /// <summary>The name of the root element of a level.</summary>
    internal const string RootName = "Level";

    /// <summary>Stores a level file, in place of an older one with this name.</summary>
    /// <param name="lastReplaced">The last <see cref="Constants.LastLevelFileVersion"/> whose own levels are older than
    /// this file; by default that of this build.</param>
    internal static void Save(string storedName, XDocument document, int? lastReplaced = null)
    {
        DocumentStorage.Save(document, storedName, isEncrypted: true, notesTime: false);
        DownloadNotes.BeginAnew(storedName, lastReplaced ?? Constants.LastLevelFileVersion);
    }
}
