using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// A file that tells the next start whose data to delete. It names the player by all of their ids, as the settings that
/// know them are deleted, too. Without any id it stands for everybody who has played here.
/// </summary>
internal sealed class ErasureMark
{
    private const string FileName = "erase-all";

    /// <summary>Stands between two ids in the file.</summary>
    private const char Separator = ' ';

    private readonly bool isForEverybody;
    private readonly string[] ids;

    private ErasureMark(string text) => (isForEverybody, ids) = (text.Length == 0, text.Split(Separator));

    internal static bool IsIn(string folder) => File.Exists(PathIn(folder));

    internal static ErasureMark Read(string folder) => new(File.ReadAllText(PathIn(folder)));

    internal static void Write(string folder, KnownRows player)
    {
        var hasId = player.PlayerId.Length > 0;
        // An empty file stands for everybody.
        PrivateFiles.Write(PathIn(folder), hasId ? string.Join(Separator, player.All) : "");
    }

    internal static void Delete(string folder) => SafeFile.RetryWhileLocked(() => File.Delete(PathIn(folder)));

    /// <summary>Whether the data of the player with this id is to be deleted.</summary>
    internal bool AppliesTo(string playerId) => isForEverybody || ids.Contains(playerId);

    private static string PathIn(string folder) => Path.Combine(folder, FileName);
}
