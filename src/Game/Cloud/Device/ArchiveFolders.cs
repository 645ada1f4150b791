using System.Globalization;
using System.Text.RegularExpressions;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Names and finds the folders in which players who have left this device have their files.
/// <see cref="ArchiveOwners"/> says whose each of them is.
/// </summary>
internal static partial class ArchiveFolders
{
    /// <summary>Lies in the game's data folder, and holds a folder for each player who has left.</summary>
    internal const string Name = "left";

    /// <summary>The folders of all players who have left; none if the game keeps no files.</summary>
    internal static string[] All
    {
        get
        {
            if (Stage.Current.DataFolder is not { } data)
                return [];
            var left = Path.Combine(data, Name);
            return IsRealFolder(left) ? Array.FindAll(Directory.GetDirectories(left), IsRealFolder) : [];
        }
    }

    /// <summary>False for a link: what lies behind it is not the game's.</summary>
    internal static bool IsRealFolder(string folder) =>
        Directory.Exists(folder) && new DirectoryInfo(folder).LinkTarget is null;

    /// <summary>
    /// Makes the name of a folder for a player who leaves now: the time and the end of their id, such as "2027-01-02
    /// 18-30-00 a1b2".
    /// </summary>
    internal static string MakeName(string player)
    {
        const int lettersOfId = 4;
        // The id comes from outside, and may hold what no name of a folder can.
        var end = string.Concat(player.Where(char.IsAsciiLetterOrDigit).TakeLast(lettersOfId));
        var time = Clock.UtcNow.ToString("yyyy-MM-dd HH-mm-ss", CultureInfo.InvariantCulture);
        return $"{time} {(end.Length > 0 ? end : "guest")}";
    }

    /// <summary>Whether the game has made a folder in "left"; the player may have put others there.</summary>
    internal static bool IsDated(string folder) => Dated().IsMatch(Path.GetFileName(folder));

    [GeneratedRegex(@"^\d{4}-\d\d-\d\d \d\d-\d\d-\d\d")]
    private static partial Regex Dated();

    /// <summary>The game ended while it filled the folder: the settings, which come last, are missing.</summary>
    internal static bool IsIncomplete(string folder) =>
        IsDated(folder) && !File.Exists(Path.Combine(folder, PlayerArchive.SettingsFile));
}
