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
    private const string VersionKey = "currentVersionForVideoWSA",
        CountKey = "currentVersionVideoCountForVideoWSA";

    /// <summary>Seconds until a new list is fetched.</summary>
    private const float FetchDelay = 2;

    /// <summary>The version of the list that is stored here; 0 before the first one.</summary>
    private int storedVersion = Settings.GetInt(VersionKey);

    /// <summary>The newest version that is known; 0 before the first one.</summary>
    internal int NewestVersion { get; private set; } = Settings.GetInt(VersionKey);

    /// <summary>A new list is on its way.</summary>
    internal bool IsAwaited { get; private set; }

    /// <summary>The text of a list is here, stored or downloaded.</summary>
    internal event Action<string>? Read;

    /// <summary>The list no longer holds: a newer one is on its way.</summary>
    internal event Action? Outdated;

    /// <summary>Reads the stored list, and looks for a newer one.</summary>
    internal void Open()
    {
        var hasHadList = NewestVersion > 0;
        if (hasHadList)
        {
            if (files.ReadText(FileName) is { } list)
                UseList(list);
            else
                Download();
        }

        AskForVersion();
    }

    private void UseList(string list)
    {
        storedVersion = NewestVersion;
        Read?.Invoke(list);
    }

    // ---- A new version ----

    /// <summary>The first line of the list says its version and how many videos it has: "4,20".</summary>
    private void AskForVersion() =>
        HouseVideoStore.FetchFor(owner, FileName, data => ReadVersion(Encoding.UTF8.GetString(data ?? [])));

    private void ReadVersion(string list)
    {
        var firstLine = list.Split('\n')[0];
        if (firstLine.Split(',') is not [var versionText, var countText, ..])
            return;
        var version = versionText.ToIntOrDefault(0);
        if (version > NewestVersion)
            TakeVersion(version, videoCount: countText.ToIntOrDefault(0));
    }

    /// <summary>There is a list of this version. If it is new, it takes the place of the old one.</summary>
    internal void TakeVersion(int version, int videoCount)
    {
        if (IsAwaited)
            return;
        NewestVersion = version;
        Settings.SetInt(VersionKey, version);
        Settings.SetInt(CountKey, videoCount);
        if (version <= storedVersion)
            return;
        IsAwaited = true;
        files.Delete(FileName);
        Outdated?.Invoke();
        owner.StartRoutine(DownloadAfterDelay());
    }

    private IEnumerator<Wait> DownloadAfterDelay()
    {
        yield return Wait.Seconds(FetchDelay);
        Download();
    }

    private void Download() => HouseVideoStore.FetchFor(owner, FileName, data =>
        {
            IsAwaited = false;
            if (data is null)
                return;
            var list = Encoding.UTF8.GetString(data);
            files.WriteText(FileName, list);
            UseList(list);
        });
}
