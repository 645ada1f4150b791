using System.Text.RegularExpressions;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Tells by its name whether a file belongs to a player.</summary>
internal static partial class PlayerFileNames
{
    /// <summary>
    /// What the game writes for one player. Other files in the folder stay. <see cref="ArchiveErasure"/> sees to the
    /// list of purchases, which all players here share.
    /// </summary>
    internal static readonly string[] Files =
    [
        "saving.txt", PlayerArchive.SettingsFile, FolderIdentity.FileName,
        ProfileFiles.LevelFileName, ProfileFiles.EventLevelFileName,
        ProfileFiles.UserFileName, ProfileFiles.PurchaseFileName, ProfileFiles.OtherGamesFileName,
        FriendRequestLog.FileName, SocialIdentity.FileName,
        RemoteCache.FileName, AttemptHistory.FileName,
        EventLog.FileName, EventLog.OlderName,
        LogFile.Name, LogFile.OlderName,
    ];

    internal static bool IsPlayerFile(string name) =>
        Array.Exists(Files, file => name == file || IsRemnantOf(file, name));

    /// <summary>
    /// Whether a name is that of a file's backup, of a damaged one that was kept, or of what a save cut short has left.
    /// </summary>
    internal static bool IsRemnantOf(string file, string name) =>
        name.StartsWith(file, StringComparison.Ordinal) && RemnantEnding().IsMatch(name[file.Length..]);

    [GeneratedRegex(@"^(\.bak|\.new|\.damaged\d*|\.\d+\.new)$")]
    private static partial Regex RemnantEnding();
}
