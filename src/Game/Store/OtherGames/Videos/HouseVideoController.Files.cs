using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads the list of videos about other games, and with every session a few more of the videos in it.
/// </summary>
public sealed partial class HouseVideoController
{
    /// <summary>The folder in the player's data, and the list in it.</summary>
    private const string Folder = "VideoAdsWSA",
        ListFile = "VideoWSA.csv";

    /// <summary>
    /// Settings keys: the version of the list, how many videos it has, and how many may be downloaded and shown in a
    /// session.
    /// </summary>
    private const string VersionKey = "currentVersionForVideoWSA",
        CountKey = "currentVersionVideoCountForVideoWSA",
        DownloadsKey = "sessionWiseVideoDownloadLimitForVideoWSA",
        ShowsKey = "sessionWiseShowVideoLimitForVideoWSA";

    private const string CloudFolder = "windowsvideoads/video";
    private const float ListDelay = 2;

    /// <summary>This game in the store: its own videos are left out. Empty if there are none.</summary>
    public string OwnStoreId = "";

    /// <summary>The version of the list in <see cref="Videos"/>; 0 before the first one.</summary>
    private int loadedVersion;

    private int downloadsPerSession = 5,
        showsPerSession = 2;

    private string videoFolder = "";

    /// <summary>The newest version of the list that is known; 0 before the first one.</summary>
    public int NewestVersion { get; private set; }

    /// <summary>How many videos have been downloaded in this session.</summary>
    public int DownloadCount { get; private set; }

    /// <summary>A new list is on its way.</summary>
    public bool IsListAwaited { get; private set; }

    public List<HouseVideo> Videos { get; } = [];

    private void ReadStored()
    {
        videoFolder = Path.Combine(
            Stage.Current.DataFolder ?? Directory.CreateTempSubdirectory("pelloria-videos-").FullName,
            Folder
        );
        Directory.CreateDirectory(videoFolder);
        NewestVersion = loadedVersion = Settings.GetInt(VersionKey);
        downloadsPerSession = Settings.GetInt(DownloadsKey, downloadsPerSession);
        showsPerSession = Settings.GetInt(ShowsKey, showsPerSession);
        if (NewestVersion != 0)
        {
            if (ReadList() is { } list)
                TakeList(list);
            else
                DownloadList();
        }

        AskForVersion();
    }

    // ---- The list ----

    /// <summary>The first line of the list says its version and how many videos it has: "4,20".</summary>
    private void AskForVersion() => Fetch(ListFile, data =>
    {
        var firstLine = Encoding.UTF8.GetString(data ?? []).Split('\n')[0];
        if (firstLine.Split(',') is not [var versionText, var countText, ..]) return;
        var version = versionText.ToIntOrDefault(0);
        if (version > NewestVersion) TakeVersion(version, videoCount: countText.ToIntOrDefault(0));
    });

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
        CallLater(nameof(DownloadList), ListDelay);
    }

    /// <summary>Forgets the list, but keeps the files of its videos: they may be in the next one.</summary>
    private void ForgetList()
    {
        SafeFile.RetryWhileLocked(() => File.Delete(PathOf(ListFile)));
        Videos.Clear();
        remainingVideos.Clear();
        DownloadCount = 0;
    }

    private void DownloadList() => Fetch(ListFile, data =>
    {
        IsListAwaited = false;
        if (data is null) return;
        var list = Encoding.UTF8.GetString(data);
        Keep(ListFile, Encoding.UTF8.GetBytes(DataEncryptor.Encrypt(list)));
        TakeList(list);
    });

    /// <returns>The stored list; null if it is missing or damaged.</returns>
    private string? ReadList()
    {
        try
        {
            return Load(ListFile) is { } data ? DataEncryptor.Decrypt(Encoding.UTF8.GetString(data)) : null;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    private void TakeList(string list)
    {
        Videos.AddRange(HouseVideo.Read(list, OwnStoreId));
        loadedVersion = NewestVersion;
        if (showsPerSession <= 0)
            return;
        DownloadCount = ShowCount = 0;
        FindStoredVideos();
        DownloadNextVideo();
    }

    // ---- Limits that can be set from outside ----

    public void LimitDownloads(int perSession) => Settings.SetInt(DownloadsKey, downloadsPerSession = perSession);

    public void LimitShows(int perSession) => Settings.SetInt(ShowsKey, showsPerSession = perSession);

    // ---- The videos ----

    /// <summary>Only a video with both its files, film and picture, can be shown.</summary>
    private void FindStoredVideos()
    {
        foreach (var video in Videos)
            video.IsDownloaded =
                File.Exists(PathOf(video.VideoFile)) && Load(video.ImageFile) is { } icon && ShowIcon(video, icon);
    }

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
        DownloadIcon(next, NewestVersion);
    }

    /// <param name="video">Whose picture is wanted. Its film follows.</param>
    /// <param name="version">The list that names it. If another has come when the answer is here, nothing
    /// happens.</param>
    private void DownloadIcon(HouseVideo video, int version)
    {
        if (File.Exists(PathOf(video.ImageFile)))
        {
            DownloadFilm(video, version);
            return;
        }

        Fetch(video.ImageFile, data =>
        {
            if (version != NewestVersion)
                return;
            if (data is not null && ShowIcon(video, data))
                Keep(video.ImageFile, data);
            DownloadFilm(video, version);
        });
    }

    private void DownloadFilm(HouseVideo video, int version)
    {
        if (File.Exists(PathOf(video.VideoFile)))
        {
            DownloadNextVideo();
            return;
        }

        Fetch(video.VideoFile, data =>
        {
            if (version != NewestVersion)
                return;
            if (data is not null && Keep(video.VideoFile, data))
            {
                DownloadCount++;
                video.IsDownloaded = true;
            }

            DownloadNextVideo();
        });
    }

    // ---- Files ----

    private void Fetch(string file, Action<byte[]?> answer) => HouseVideoStore.Fetch(CloudFolder, file, data =>
    {
        if (this != null) answer(data);
    });

    private string PathOf(string file) => Path.Combine(videoFolder, file);

    /// <summary>Makes the picture of a video ready to be shown.</summary>
    /// <returns>False for anything but a picture.</returns>
    private static bool ShowIcon(HouseVideo video, byte[] data)
    {
        if (PictureCatalog.AddVersion($"{Folder}/{video.ImageName}", data) is not { } name)
            return false;
        video.IconPicture = name;
        return true;
    }

    private byte[]? Load(string file)
    {
        try
        {
            return File.Exists(PathOf(file)) ? File.ReadAllBytes(PathOf(file)) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{file} cannot be read: {e.Message}");
            return null;
        }
    }

    private bool Keep(string file, byte[] data)
    {
        try
        {
            SafeFile.WriteOver(PathOf(file), data);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"{Folder}/{file} cannot be kept: {e.Message}");
            return false;
        }
    }
}
