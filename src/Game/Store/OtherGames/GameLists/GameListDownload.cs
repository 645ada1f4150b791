using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads the list of the maker's other games and stores it on this device, for starts without a network.
/// </summary>
internal sealed class GameListDownload(OtherGamesFiles files)
{
    private const string CloudFile = "SpotAd_GameDetails.csv",
        StoredFile = "CSV/" + CloudFile;

    /// <summary>Settings key of <see cref="Version"/>.</summary>
    private const string VersionKey = "SpotAdDataUpdate";

    /// <summary>Changes with the content of the list. Empty until one has been downloaded.</summary>
    internal static string Version => Settings.GetText(VersionKey);

    /// <summary>The list is small and comes anew at each start: only so is a change noticed.</summary>
    /// <param name="owner">The list counts only as long as this component is there.</param>
    /// <param name="onLoaded">Gets the games. Not called if there is no list, neither in the cloud nor here.</param>
    internal void Start(Component owner, Action<List<OtherGame>> onLoaded) =>
        OtherGamesCloud.Fetch("SpotAdCsv", CloudFile, content =>
        {
            if (owner != null)
                owner.StartRoutine(Read(content ?? [], onLoaded));
        });

    /// <param name="downloaded">Empty if the list could not be fetched.</param>
    private IEnumerator<Wait> Read(byte[] downloaded, Action<List<OtherGame>> onLoaded)
    {
        var reading = BackgroundWork.Run(() => ReadAndStore(downloaded));
        yield return reading;
        var games = reading.Result;
        if (games.Count > 0)
        {
            Settings.SetText(VersionKey, VersionOf(downloaded));
            onLoaded(games);
            yield break;
        }

        var readingStored = BackgroundWork.Run(ReadStored);
        yield return readingStored;
        if (readingStored.Result.Count > 0)
            onLoaded(readingStored.Result);
    }

    private static string VersionOf(byte[] list) => Convert.ToHexString(SHA256.HashData(list), offset: 0, length: 8);

    /// <returns>Empty if this is no list: it may have been damaged on its way. Then the stored one stays.</returns>
    private List<OtherGame> ReadAndStore(byte[] downloaded)
    {
        var text = Encoding.UTF8.GetString(downloaded);
        var games = OtherGameReader.ReadDownloaded(text).ToList();
        if (games.Count > 0)
            files.WriteText(StoredFile, text);
        return games;
    }

    private List<OtherGame> ReadStored() => [.. OtherGameReader.ReadDownloaded(files.ReadText(StoredFile) ?? "")];
}
