using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Keeps the list of short films about the maker's other games, which <see cref="HouseVideoController"/> shows. The
/// list comes from the cloud, where a newer version may take its place. <see cref="HouseVideoDownloads"/> brings the
/// films.
/// </summary>
/// <param name="owner">What is downloaded counts only as long as this component is there.</param>
/// <param name="ownStoreId">This game in the store: films about it are left out. Empty if there are none.</param>
public sealed class HouseVideoLibrary(Component owner, string ownStoreId)
{
    private const string ListFile = "VideoWSA.csv";

    /// <summary>Settings keys: the version of the list, and how many videos it has.</summary>
    private const string VersionKey = "currentVersionForVideoWSA",
        CountKey = "currentVersionVideoCountForVideoWSA";

    /// <summary>Settings key: how many videos may be shown in a session.</summary>
    private const string ShowsKey = "sessionWiseShowVideoLimitForVideoWSA";

    /// <summary>Seconds until a new list is fetched.</summary>
    private const float ListDelay = 2;

    private readonly HouseVideoFiles files = new(Stage.Current.DataFolder);

    /// <summary>The version of the list in <see cref="Videos"/>; 0 before the first one.</summary>
    private int loadedVersion = Settings.GetInt(VersionKey);

    /// <summary>Brings the films of <see cref="Videos"/>; null as long as there is no list.</summary>
    private HouseVideoDownloads? downloads;

    private readonly HouseVideoTurns turns = new();

    /// <summary>The newest version of the list that is known; 0 before the first one.</summary>
    public int NewestVersion { get; private set; } = Settings.GetInt(VersionKey);

    public List<HouseVideo> Videos { get; private set; } = [];

    /// <summary>A new list is on its way.</summary>
    public bool IsListAwaited { get; private set; }

    /// <summary>How many videos of this list have been downloaded in this session.</summary>
    public int DownloadCount => downloads?.Count ?? 0;

    /// <summary>How many videos the player has seen to their end in this session.</summary>
    public int SeenCount { get; private set; }

    /// <summary>How many videos may be shown in a session.</summary>
    private static int MostShows => Settings.GetInt(ShowsKey, 2);

    /// <summary>Reads what is stored here, and looks for a newer list.</summary>
    internal void Open()
    {
        var hasHadList = NewestVersion > 0;
        if (hasHadList)
        {
            if (files.ReadText(ListFile) is { } list)
                TakeList(list);
            else
                DownloadList();
        }

        AskForVersion();
    }

    // ---- Limits that can be set from outside ----

    public void LimitDownloads(int perSession) => HouseVideoDownloads.MostPerSession = perSession;

    public void LimitShows(int perSession) => Settings.SetInt(ShowsKey, perSession);

    // ---- Choosing a video ----

    public bool HasVideoToShow => SeenCount < MostShows && Videos.Exists(HasFilm);

    private bool HasFilm(HouseVideo video) => video.IsDownloaded && files.Exists(video.VideoFile);

    internal string PathOf(HouseVideo video) => files.PathOf(video.VideoFile);

    internal void CountSeen() => SeenCount++;

    /// <returns>Null if there is no video to show.</returns>
    internal HouseVideo? TakeNextVideo() => turns.TakeNext(Videos.FindAll(HasFilm));

    // ---- A new version of the list ----

    /// <summary>The first line of the list says its version and how many videos it has: "4,20".</summary>
    private void AskForVersion() =>
        HouseVideoStore.FetchFor(owner, ListFile, data => ReadVersion(Encoding.UTF8.GetString(data ?? [])));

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
    public void TakeVersion(int version, int videoCount)
    {
        if (IsListAwaited)
            return;
        NewestVersion = version;
        Settings.SetInt(VersionKey, version);
        Settings.SetInt(CountKey, videoCount);
        if (version <= loadedVersion)
            return;
        IsListAwaited = true;
        ForgetList();
        owner.StartRoutine(DownloadListAfterDelay());
    }

    /// <summary>Forgets the list, but keeps the files of its videos: they may be in the next one.</summary>
    private void ForgetList()
    {
        downloads?.Stop();
        downloads = null;
        files.Delete(ListFile);
        Videos = [];
    }

    // ---- The list itself ----

    private IEnumerator<Wait> DownloadListAfterDelay()
    {
        yield return Wait.Seconds(ListDelay);
        DownloadList();
    }

    private void DownloadList() => HouseVideoStore.FetchFor(owner, ListFile, data =>
        {
            IsListAwaited = false;
            if (data is null)
                return;
            var list = Encoding.UTF8.GetString(data);
            files.WriteText(ListFile, list);
            TakeList(list);
        });

    private void TakeList(string list)
    {
        Videos = HouseVideo.Read(list, ownStoreId);
        loadedVersion = NewestVersion;
        var isSwitchedOff = MostShows <= 0;
        if (isSwitchedOff)
            return;
        SeenCount = 0;
        foreach (var video in Videos)
            video.IsDownloaded = files.Exists(video.VideoFile) && files.TryReadIcon(video);
        downloads?.Stop();
        downloads = new HouseVideoDownloads(owner, files, Videos);
        downloads.DownloadNext();
    }
}
