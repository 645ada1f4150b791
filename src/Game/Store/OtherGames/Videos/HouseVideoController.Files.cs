using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The list of videos and their files: a few more of them come with every session.</summary>
public sealed partial class HouseVideoController
{
    private const string Folder = "VideoAdsWSA", ListFile = "VideoWSA.csv", Region = "us-west-2";
    private const string VersionKey = "currentVersionForVideoWSA", CountKey = "currentVersionVideoCountForVideoWSA";
    private const string DownloadsKey = "sessionWiseVideoDownloadLimitForVideoWSA", ShowsKey = "sessionWiseShowVideoLimitForVideoWSA";
    private const float ListDelay = 2;

    public string Bucket = "windowsvideoads", BucketFolder = "video";

    /// <summary>This game in the store: it does not advertise itself.</summary>
    public string OwnStoreId = "";

    /// <summary>The version of the list that was read last; 0 before the first one.</summary>
    private int lastReadVersion;

    private int downloadsPerSession = 5;

    private string videoFolder = "";

    /// <summary>The version of the list that is wanted; 0 before the first one.</summary>
    public int CurrentVersion { get; private set; }

    public int DownloadCount { get; private set; }

    /// <summary>A new list is on its way.</summary>
    public bool IsListAwaited { get; private set; }

    public List<HouseVideo> Videos { get; } = [];

    private void ReadStored()
    {
        videoFolder = Path.Combine(Stage.Current.DataFolder ?? Directory.CreateTempSubdirectory("pelloria-videos-").FullName, Folder);
        Directory.CreateDirectory(videoFolder);
        CurrentVersion = lastReadVersion = Settings.GetInt(VersionKey);
        downloadsPerSession = Settings.GetInt(DownloadsKey, 5);
        showsPerSession = Settings.GetInt(ShowsKey, 2);
        if (CurrentVersion != 0)
        {
            if (ReadList() is { } list) TakeList(list);
            else DownloadList();
        }

        AskForVersion();
    }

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

    /// <summary>The head of the stored list tells its version and how many videos it has.</summary>
    private void AskForVersion() => Fetch(ListFile, data =>
    {
        var head = data is null ? "" : Encoding.UTF8.GetString(data).Split('\n')[0];
        if (head.Split(',') is [var version, var count, ..] && version.ToIntOrDefault(0) > CurrentVersion) TakeValue(VersionKey, $"{version},{count}");
    });

    public void TakeValue(string key, string value)
    {
        if (key.Contains(VersionKey, StringComparison.Ordinal))
        {
            if (IsListAwaited) return;
            var parts = value.Split(',');
            Settings.SetInt(VersionKey, CurrentVersion = parts[0].ToIntOrDefault(0));
            Settings.SetInt(CountKey, parts.Length > 1 ? parts[1].ToIntOrDefault(0) : 0);
            if (CurrentVersion <= lastReadVersion) return;
            IsListAwaited = true;
            ForgetList();
            CallLater(nameof(DownloadList), ListDelay);
        }
        else if (key.Contains(DownloadsKey, StringComparison.Ordinal))
        {
            Settings.SetInt(DownloadsKey, downloadsPerSession = value.ToIntOrDefault(0));
        }
        else if (key.Contains(ShowsKey, StringComparison.Ordinal))
        {
            Settings.SetInt(ShowsKey, showsPerSession = value.ToIntOrDefault(0));
        }
    }

    /// <summary>Forgets the list; the videos stay, they may be in the next one.</summary>
    private void ForgetList()
    {
        SafeFile.RetryWhileLocked(() => File.Delete(PathOf(ListFile)));
        Videos.Clear();
        remainingVideos.Clear();
        DownloadCount = 0;
    }

    public void DownloadList() => Fetch(ListFile, data =>
    {
        IsListAwaited = false;
        if (data is null) return;
        var list = Encoding.UTF8.GetString(data);
        Keep(ListFile, Encoding.UTF8.GetBytes(DataEncryptor.Encrypt(list)));
        TakeList(list);
    });

    private void TakeList(string text)
    {
        Videos.AddRange(HouseVideo.Read(text, OwnStoreId));
        lastReadVersion = CurrentVersion;
        if (showsPerSession > 0) BeginDownloads();
    }

    public void BeginDownloads()
    {
        DownloadCount = ShowCount = 0;
        if (CurrentVersion <= lastReadVersion) FindStoredVideos();
        DownloadNextVideo();
    }

    /// <summary>Only what has both its files can be shown.</summary>
    private void FindStoredVideos()
    {
        foreach (var video in Videos)
            video.IsDownloaded = File.Exists(PathOf(video.VideoFile)) && Load(video.ImageFile) is { } icon && ShowIcon(video, icon);
    }

    /// <summary>One after the other; whatever fails is not tried again in this session.</summary>
    private void DownloadNextVideo()
    {
        if (DownloadCount >= downloadsPerSession) return;
        if (Videos.Find(video => !video.IsDownloaded && !video.HasBeenTried) is not { } next) return;
        next.HasBeenTried = true;
        DownloadIcon(next, CurrentVersion);
    }

    private void DownloadIcon(HouseVideo video, int version)
    {
        if (File.Exists(PathOf(video.ImageFile)))
        {
            DownloadVideo(video, version);
            return;
        }

        Fetch(video.ImageFile, data =>
        {
            if (version != CurrentVersion) return;
            if (data is not null && ShowIcon(video, data)) Keep(video.ImageFile, data);
            DownloadVideo(video, version);
        });
    }

    private void DownloadVideo(HouseVideo video, int version)
    {
        if (File.Exists(PathOf(video.VideoFile)))
        {
            DownloadNextVideo();
            return;
        }

        Fetch(video.VideoFile, data =>
        {
            if (version != CurrentVersion) return;
            if (data is not null && Keep(video.VideoFile, data))
            {
                DownloadCount++;
                video.IsDownloaded = true;
            }

            DownloadNextVideo();
        });
    }

    // ---- Files ----

    private void Fetch(string file, Action<byte[]?> answer) =>
        AwsRest.Instance.GetS3Object($"{Bucket}/{BucketFolder}", file, false, Region, (isDone, data, _) =>
        {
            if (this != null) answer(isDone ? data : null);
        });

    private string PathOf(string file) => Path.Combine(videoFolder, file);

    /// <returns>False for what is no picture.</returns>
    private static bool ShowIcon(HouseVideo video, byte[] data)
    {
        if (PictureCatalog.AddVersion($"{Folder}/{video.ImageName}", data) is not { } name) return false;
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
