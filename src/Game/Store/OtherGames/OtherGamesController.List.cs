using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Downloads the list of the maker's other games and stores it on this device.</summary>
public sealed partial class OtherGamesController
{
    private const string ListFile = "SpotAd_GameDetails.csv",
        ListPath = "CSV/" + ListFile;

    /// <summary>Settings key: the version of the list, made of its content.</summary>
    private const string VersionKey = "SpotAdDataUpdate";

    /// <summary>Settings key: the version of the list whose pictures are all here.</summary>
    private const string CompleteKey = "SpotAdDataUpdateDate";

    /// <summary>Settings key: 1 once <see cref="ForgetOldSettings"/> has done its work.</summary>
    private const string ResetKey = "SpotAdDataReset";

    /// <summary>This game's own id in the store.</summary>
    private string ownPackage = "";

    private static string Bucket => CloudSession.IsTrialCloud ? "spotaddata" : "spotadlive";

    private static bool HasOpenedCatalogue => Settings.GetInt(CatalogueKeys.Opened) == 1;

    private bool HasEnoughSessions =>
        isWantedNow || SessionManager.Instance.SessionCount >= Settings.GetInt(SessionKey, 3);

    private bool MayLoadList => ConsentController.AllowsAnalytics && (HasOpenedCatalogue || HasEnoughSessions);

    public OtherGame? Find(string gameId) => list.Find(gameId);

    private bool IsThisGame(OtherGame game) => game.PackageName.Length > 0 && game.PackageName == ownPackage;

    /// <summary>
    /// Once on each device: deletes what an earlier version of the game has stored under <see cref="CompleteKey"/>, as
    /// it no longer holds.
    /// </summary>
    private static void ForgetOldSettings()
    {
        if (Settings.GetInt(ResetKey) == 1)
            return;
        Settings.Delete(CompleteKey);
        Settings.SetInt(ResetKey, 1);
    }

    /// <summary>
    /// Downloads the list, and then the pictures of its games. The list is small and comes anew at each start: only so
    /// is a change noticed.
    /// </summary>
    private void LoadList() => OtherGameFiles.Fetch(Bucket, "SpotAdCsv", ListFile, content =>
        {
            if (this != null)
                StartRoutine(TakeList(content ?? []));
        });

    /// <param name="downloaded">Empty if the list could not be fetched. Then the stored one is read.</param>
    private IEnumerator<Wait> TakeList(byte[] downloaded)
    {
        var reading = BackgroundWork.Run(() => ReadAndStore(downloaded));
        yield return reading;
        var games = reading.Result;
        if (games.Count > 0)
        {
            Settings.SetText(VersionKey, Convert.ToHexString(SHA256.HashData(downloaded), 0, 8));
        }
        else
        {
            var readingStored = BackgroundWork.Run(ReadStoredList);
            yield return readingStored;
            games = readingStored.Result;
        }

        if (games.Count == 0)
            yield break;
        list = new OtherGamesList(games, thisGame: games.FindLast(IsThisGame));
        referralSuffix = list.ReferralSuffix ?? referralSuffix;
        NoteMissingDates();
        yield return StartRoutine(DownloadPictures());
    }

    /// <returns>Empty if this is no list: it may have been damaged on its way. Then the stored one stays.</returns>
    private List<OtherGame> ReadAndStore(byte[] downloaded)
    {
        var text = Encoding.UTF8.GetString(downloaded);
        var games = OtherGame.ReadDownloaded(text).ToList();
        if (games.Count > 0)
            files!.WriteText(ListPath, text);
        return games;
    }

    private List<OtherGame> ReadStoredList() => [.. OtherGame.ReadDownloaded(files!.ReadText(ListPath) ?? "")];
}
