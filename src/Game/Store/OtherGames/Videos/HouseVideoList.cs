using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the list of films about other games on this device, and replaces it when the cloud has a newer one.
/// </summary>
/// <param name="owner">What is downloaded counts only as long as this component is there.</param>
/// <param name="files">Stores the list.</param>
internal sealed class HouseVideoList(Component owner, HouseVideoFiles files)
{
    private const string FileName = "VideoWSA.csv";

    /// <summary>Settings keys: the version of the list, and how many videos it has.</summary>
    internal const string VersionKey = "currentVersionForVideoWSA",
        CountKey = "currentVersionVideoCountForVideoWSA";

    /// <summary>Gets the text of the list: of the stored one, and later that of a newer one.</summary>
    internal event Action<string>? Changed;

    /// <summary>0 before the first list.</summary>
    internal static int Version => Settings.GetInt(VersionKey);

    /// <summary>Reads the stored list, and looks for a newer one.</summary>
    internal void Open()
    {
        var stored = files.ReadText(FileName);
        if (stored is not null)
            Changed?.Invoke(stored);
        HouseVideoCloud.FetchFor(owner, FileName, data =>
            ApplyIfNewer(Encoding.UTF8.GetString(data ?? []), isFirst: stored is null)
        );
    }

    /// <param name="isFirst">There is no list on this device, so any version is wanted.</param>
    private void ApplyIfNewer(string list, bool isFirst)
    {
        var (version, videoCount) = ReadHeader(list);
        var isWanted = version > Version || isFirst;
        if (version <= 0 || !isWanted)
            return;
        Settings.SetInt(VersionKey, version);
        Settings.SetInt(CountKey, videoCount);
        files.WriteText(FileName, list);
        Changed?.Invoke(list);
    }

    /// <summary>The first line says the version and how many videos there are: "4,20".</summary>
    /// <returns>Version 0 if this is no list.</returns>
    private static (int Version, int VideoCount) ReadHeader(string list) =>
        list.Split('\n')[0].Split(',') is [var version, var videoCount, ..]
            ? (version.ToIntOrDefault(0), videoCount.ToIntOrDefault(0))
            : default;
}
