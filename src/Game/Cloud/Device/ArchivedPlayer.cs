using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a player has left on this device: their files by name, and their settings by key.</summary>
internal sealed record ArchivedPlayer(
    IReadOnlyDictionary<string, XDocument> Files,
    IReadOnlyDictionary<string, object> Settings
)
{
    /// <summary>What somebody who has been here before has left; none if their coins or levels are missing.</summary>
    internal static ArchivedPlayer? Find(string player)
    {
        try
        {
            if (ArchiveOwners.NewestFolderOf(player) is not { } folder)
                return null;

            var files = new Dictionary<string, XDocument>();
            foreach (var file in PlayerArchive.Files.Where(file => File.Exists(Path.Combine(folder, file))))
            {
                var text = DataEncryptor.Decrypt(File.ReadAllText(Path.Combine(folder, file)));
                files[file] = DocumentStorage.Parse(text);
            }

            var hasCoins = files.ContainsKey(ProfileFiles.UserFileName);
            var hasLevels = files.ContainsKey(ProfileFiles.LevelFileName);
            if (!hasCoins || !hasLevels)
                return null;

            var settings = SettingsFormat.Parse(File.ReadAllText(Path.Combine(folder, PlayerArchive.SettingsFile)));
            return new ArchivedPlayer(files, settings);
        }
        catch (Exception e)
        {
            // Whatever is wrong with them, the player must be able to log in. Their row in the cloud still has most.
            Log.Warn($"The files of the account that returns cannot be read: {e.Message}");
            return null;
        }
    }
}
