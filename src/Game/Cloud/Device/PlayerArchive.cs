using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the files of players who have left this device to somebody else, and gives them back when they return. Each
/// player has a folder in "left", beside the files of whoever plays now. <see cref="ArchiveFolders"/> says whose it is.
/// </summary>
internal static class PlayerArchive
{
    internal const string SettingsFile = "settings.json";

    /// <summary>All files of a player but their settings.</summary>
    internal static readonly string[] Files =
    [
        ProfileFiles.LevelFileName,
        ProfileFiles.EventLevelFileName,
        ProfileFiles.UserFileName,
        ProfileFiles.PurchaseFileName,
    ];

    // ---- A player leaves ----

    /// <summary>
    /// Copies the files of a player who leaves into a folder such as "left/2027-01-02 18-30-00 a1b2", and deletes what
    /// they had left before.
    /// </summary>
    /// <param name="player">Their id.</param>
    /// <returns>False if not everything could be kept. Then nothing has changed.</returns>
    internal static bool KeepFiles(string player)
    {
        if (Stage.Current.DataFolder is not { } data)
            return true;
        if (!PlayerFiles.Current.Flush())
            return false;

        var target = Path.Combine(data, ArchiveFolders.Name, NewFolderName(player));
        try
        {
            var incomplete = ArchiveFolders.All.Where(ArchiveFolders.IsIncomplete);
            string[] outdated = [.. ArchiveFolders.FindAllOf(player), .. incomplete];
            CopyFiles(data, target);
            foreach (var folder in outdated.Where(folder => folder != target))
                Delete(folder);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The files of the account that leaves could not be kept: {e.Message}");
            Delete(target);
            return false;
        }
    }

    private static void CopyFiles(string data, string target)
    {
        Directory.CreateDirectory(target);
        foreach (var file in Files)
        {
            if (File.Exists(Path.Combine(data, file)))
                File.Copy(Path.Combine(data, file), Path.Combine(target, file), overwrite: true);
        }

        // The settings come last, and whole: a folder without them counts as incomplete.
        SafeFile.WriteOver(Path.Combine(target, SettingsFile), File.ReadAllBytes(Path.Combine(data, SettingsFile)));
    }

    /// <summary>The name of a folder for a player who leaves now, such as "2027-01-02 18-30-00 a1b2".</summary>
    private static string NewFolderName(string player)
    {
        const int lettersOfId = 4;

        // The end of the id is enough to tell accounts apart. It comes from outside, and may hold what no name of a
        // folder can.
        var end =
            player.Length > lettersOfId
                ? string.Concat(player.Where(char.IsAsciiLetterOrDigit).TakeLast(lettersOfId))
                : "";
        var time = Clock.Utc.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture);
        return $"{time} {(end.Length > 0 ? end : "guest")}";
    }

    // ---- Another player comes ----

    /// <summary>Replaces all settings of the last player by those of the one who comes.</summary>
    /// <param name="kept">What the player has left. Null for whoever is new here: then they have none.</param>
    internal static void TakeSettings(IReadOnlyDictionary<string, object>? kept) =>
        Settings.Replace(DeviceSettings.IsOfPlayer, kept?.Where(one => DeviceSettings.IsOfPlayer(one.Key)) ?? []);

    /// <summary>
    /// Deletes what a player has left, as they have it again. This happens when all that changes in this frame has been
    /// written.
    /// </summary>
    internal static void DropFilesOf(string player)
    {
        if (Stage.Current.DataFolder is not { } data)
            return;
        foreach (var folder in ArchiveFolders.FindAllOf(player))
            PlayerFiles.Current.DeleteWithFrame(Path.GetRelativePath(data, folder));
    }

    /// <summary>
    /// Deletes the backups of the present files: they are still those of the last player, and would come back if a file
    /// is ever damaged.
    /// </summary>
    internal static void DropBackups()
    {
        foreach (var file in (string[])[.. Files, SettingsFile, SocialIdentity.FileName])
            PlayerFiles.Current.DeleteBackup(file);
    }

    // ---- A player's data is erased ----

    /// <summary>Deletes at once all that a player has left here. Some have left files under several ids.</summary>
    internal static void EraseFilesOf(KnownRows player)
    {
        foreach (var folder in ArchiveFolders.All.Where(folder => player.Has(ArchiveFolders.IdOf(folder))))
            Delete(folder);
    }

    private static void Delete(string folder)
    {
        try
        {
            SafeFile.RetryWhileLocked(() =>
            {
                if (Directory.Exists(folder))
                    Directory.Delete(folder, recursive: true);
            });
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"Old files of an account are left: {e.Message}");
        }
    }
}
