using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The short films about the maker's other games. A list of them is downloaded, and with every session a few more of
/// the films in it. <see cref="HouseVideoController"/> shows them.
/// </summary>
/// <param name="owner">What is downloaded counts only as long as this component is there.</param>
/// <param name="ownStoreId">This game in the store: films about it are left out. Empty if there are none.</param>
public sealed class HouseVideoLibrary(Component owner, string ownStoreId)
{
    private const string CloudFolder = "windowsvideoads/video",
        ListFile = "VideoWSA.csv";

    /// <summary>Settings keys: the version of the list, and how many videos it has.</summary>
    private const string VersionKey = "currentVersionForVideoWSA",
        CountKey = "currentVersionVideoCountForVideoWSA";

    /// <summary>Settings keys: how many videos may be downloaded and shown in a session.</summary>
    private const string DownloadsKey = "sessionWiseVideoDownloadLimitForVideoWSA",
        ShowsKey = "sessionWiseShowVideoLimitForVideoWSA";

    /// <summary>Seconds until a new list is fetched.</summary>
    private const float ListDelay = 2;

    private readonly HouseVideoFiles files = new(Stage.Current.DataFolder);

    private int downloadsPerSession = Settings.GetInt(DownloadsKey, 5),
        showsPerSession = Settings.GetInt(ShowsKey, 2);

    /// <summary>The version of the list in <see cref="Videos"/>; 0 before the first one.</summary>
    private int loadedVersion = Settings.GetInt(VersionKey);

    /// <summary>The videos that must be shown before any may return.</summary>
    private List<HouseVideo> remainingVideos = [];

    /// <summary>The newest version of the list that is known; 0 before the first one.</summary>
    public int NewestVersion { get; private set; } = Settings.GetInt(VersionKey);

    public List<HouseVideo> Videos { get; } = [];

    /// <summary>A new list is on its way.</summary>
    public bool IsListAwaited { get; private set; }

    /// <summary>How many videos have been downloaded in this session.</summary>
    public int DownloadCount { get; private set; }

    /// <summary>How many videos the player has seen to their end in this session.</summary>
    public int SeenCount { get; private set; }

    /// <summary>Reads what is stored here, and looks for a newer list.</summary>
    internal void Open()
    {
        var isFirstTime = NewestVersion == 0;
        if (!isFirstTime)
        {
            if (files.ReadText(ListFile) is { } list)
                TakeList(list);
            else
                DownloadList();
        }

        AskForVersion();
    }

    // ---- Limits that can be set from outside ----

    public void LimitDownloads(int perSession)
    {
        downloadsPerSession = perSession;
        Settings.SetInt(DownloadsKey, perSession);
    }

    public void LimitShows(int perSession)
    {
        showsPerSession = perSession;
        Settings.SetInt(ShowsKey, perSession);
    }

    // ---- Choosing a video ----

    public bool HasVideoToShow => SeenCount < showsPerSession && Videos.Exists(HasFilm);

    private bool HasFilm(HouseVideo video) => video.IsDownloaded && files.Exists(video.VideoFile);

    internal string PathOf(HouseVideo video) => files.PathOf(video.VideoFile);

    internal void CountSeen() => SeenCount++;

    /// <summary>Chooses a video by chance, but none twice before all have been shown. Null if there is none.</summary>
    internal HouseVideo? TakeNextVideo()
    {
        remainingVideos.RemoveAll(video => !HasFilm(video));
        if (remainingVideos.Count == 0)
            remainingVideos = Videos.FindAll(HasFilm);
        if (remainingVideos.Count == 0)
            return null;
        var next = Chance.Pick(remainingVideos);
        remainingVideos.Remove(next);
        return next;
    }

    // ---- The list ----

    /// <summary>The first line of the list says its version and how many videos it has: "4,20".</summary>
    private void AskForVersion() => Fetch(ListFile, data => ReadVersion(Encoding.UTF8.GetString(data ?? [])));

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
        files.Delete(ListFile);
        Videos.Clear();
        remainingVideos.Clear();
        DownloadCount = 0;
    }

    private IEnumerator<Wait> DownloadListAfterDelay()
    {
        yield return Wait.Seconds(ListDelay);
        DownloadList();
    }

    private void DownloadList() => Fetch(ListFile, data =>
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
        Videos.AddRange(HouseVideo.Read(list, ownStoreId));
        loadedVersion = NewestVersion;
        if (showsPerSession <= 0)
            return;
        DownloadCount = 0;
        SeenCount = 0;
        foreach (var video in Videos)
            video.IsDownloaded = IsStored(video);
        DownloadNextVideo();
    }

    /// <summary>Only a video with both its files, film and picture, can be shown.</summary>
    private bool IsStored(HouseVideo video) =>
        files.Exists(video.VideoFile) && files.Read(video.ImageFile) is { } icon && TakeIcon(video, icon);

    /// <returns>False for anything but a picture.</returns>
    private static bool TakeIcon(HouseVideo video, byte[] data)
    {
        if (HouseVideoFiles.AddPicture(video.ImageName, data) is not { } name)
            return false;
        video.IconPicture = name;
        return true;
    }

    // ---- Downloading videos ----

    /// <summary>
    /// Downloads one video after the other, as many as a session may. One that fails is not tried again in this
    /// session.
    /// </summary>
    private void DownloadNextVideo()
    {
        if (DownloadCount >= downloadsPerSession)
            return;
        if (Videos.Find(video => !video.IsDownloaded && !video.HasBeenTried) is not { } next)
            return;
        next.HasBeenTried = true;
        DownloadIcon(next);
    }

    private void DownloadIcon(HouseVideo video)
    {
        if (files.Exists(video.ImageFile))
        {
            DownloadFilm(video);
            return;
        }

        FetchForThisList(video.ImageFile, data =>
        {
            if (data is not null && TakeIcon(video, data))
                files.Write(video.ImageFile, data);
            DownloadFilm(video);
        });
    }

    private void DownloadFilm(HouseVideo video)
    {
        if (files.Exists(video.VideoFile))
        {
            DownloadNextVideo();
            return;
        }

        FetchForThisList(video.VideoFile, data =>
        {
            if (data is not null && files.Write(video.VideoFile, data))
            {
                DownloadCount++;
                video.IsDownloaded = true;
            }

            DownloadNextVideo();
        });
    }

    /// <summary>If a new list has come when the file is here, nothing happens.</summary>
    private void FetchForThisList(string file, Action<byte[]?> answer)
    {
        var version = NewestVersion;
        Fetch(file, data =>
        {
            if (version == NewestVersion)
                answer(data);
        });
    }

    /// <param name="answer">Gets the content, or null if the file cannot be fetched.</param>
    private void Fetch(string file, Action<byte[]?> answer) => HouseVideoStore.Fetch(CloudFolder, file, data =>
        {
            if (owner != null)
                answer(data);
        });
}
