/*
 * Keeps a stored list of videos about other games and downloads the videos and icons it names into
 * one folder. At start the stored list is read, or fetched again if it is unreadable, and the
 * cloud is asked for its version. A higher version drops the old list and, after a delay, fetches
 * the new one. Reading a list marks what is already on disk, then starts a chain of downloads,
 * icon before video, that calls itself until the session's limit is reached or no video is left to
 * try. The other part of the class picks what to show from lstVideoDetails.
 */
using System.Security.Cryptography;
using System.Text;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The list of videos and their files: a few more of them come with every session.</summary>
public sealed partial class StaticVideoAdsController
{
    private const string Folder = "VideoAdsWSA", List = "VideoWSA.csv", Region = "us-west-2";
    private const string VersionKey = "currentVersionForVideoWSA", CountKey = "currentVersionVideoCountForVideoWSA";
    private const string DownloadsKey = "sessionWiseVideoDownloadLimitForVideoWSA", ShowsKey = "sessionWiseShowVideoLimitForVideoWSA";
    private const float ListDelay = 2;

    public string dynamicLinkBucket = "windowsvideoads", dynamicLinkPathInBucket = "video";

    /// <summary>This game in the store: it does not advertise itself.</summary>
    public string gameWindowStoreId = "";

    /// <summary>The version of the list that is wanted, and the one that was read last. 0: there is none yet.</summary>
    public int currentVersion, lastStoreVideoVersion;

    /// <summary>
    /// sucessfullyDownloadCount counts videos fetched and saved since the current list was read; it
    /// is compared with the limit beside it.
    /// </summary>
    public int currentVersionVideoCount, sessionWiseVideoDownloadLimit = 5, sucessfullyDownloadCount;

    /// <summary>A new list is on its way.</summary>
    public bool isGetValueFromConstant;

    public string storeVideoPath = "";

    public List<VideoDetailsForWSA> lstVideoDetails = [];

    private void ReadStored()
    {
        // Without a data folder a fresh temporary one is used. It holds no list, so a version
        // remembered in the settings leads to a new download.
        storeVideoPath = Path.Combine(Stage.Current.DataFolder ?? Directory.CreateTempSubdirectory("pelloria-videos-").FullName, Folder);
        Directory.CreateDirectory(storeVideoPath);
        currentVersion = lastStoreVideoVersion = Settings.GetInt(VersionKey);
        currentVersionVideoCount = Settings.GetInt(CountKey);
        sessionWiseVideoDownloadLimit = Settings.GetInt(DownloadsKey, 5);
        sessionWiseShowVideoLimit = Settings.GetInt(ShowsKey, 2);
        // At version 0 nothing was ever stored, and AskForVersion then accepts a list from version
        // 1 up.
        if (currentVersion != 0)
        {
            if (ReadList() is { } list) GetDataFromCSV(list);
            else callDownloadVideoFileFromS3();
        }

        AskForVersion();
    }

    /// <summary>
    /// Null for a list that is missing, unreadable or cannot be decrypted; ReadStored treats these
    /// alike and downloads it again.
    /// </summary>
    private string? ReadList()
    {
        try
        {
            return Load(List) is { } data ? DataEncryptor.Decrypt(Encoding.UTF8.GetString(data)) : null;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    /// <summary>The head of the stored list tells its version and how many videos it has.</summary>
    private void AskForVersion() => Fetch(List, data =>
    {
        var head = data is null ? "" : Encoding.UTF8.GetString(data).Split('\n')[0];
        if (head.Split(',') is [var version, var count, ..] && version.TryParseInt(0) > currentVersion) SetValueFromAWS(VersionKey, $"{version},{count}");
    });

    /// <summary>
    /// Takes one setting by its key. For the version, "4,20" means version 4 with 20 videos;
    /// without a comma the count becomes 0.
    /// </summary>
    public void SetValueFromAWS(string getKey, string getValue)
    {
        if (getKey.Contains(VersionKey, StringComparison.Ordinal))
        {
            // While a new list is awaited, further versions are ignored, so that a second download
            // is not scheduled.
            if (isGetValueFromConstant) return;
            var parts = getValue.Split(',');
            Settings.SetInt(VersionKey, currentVersion = parts[0].TryParseInt(0));
            Settings.SetInt(CountKey, currentVersionVideoCount = parts.Length > 1 ? parts[1].TryParseInt(0) : 0);
            // lastStoreVideoVersion lags behind until the new list has been read: with 3 read and
            // 4 wanted, this goes on. The version is already saved, but the old list is deleted
            // below, so if the download fails the next session finds no list and fetches it.
            if (currentVersion <= lastStoreVideoVersion) return;
            isGetValueFromConstant = true;
            removeAllFilesFromFolder();
            CallLater(nameof(callDownloadVideoFileFromS3), ListDelay);
        }
        else if (getKey.Contains(DownloadsKey, StringComparison.Ordinal))
        {
            Settings.SetInt(DownloadsKey, sessionWiseVideoDownloadLimit = getValue.TryParseInt(0));
        }
        else if (getKey.Contains(ShowsKey, StringComparison.Ordinal))
        {
            Settings.SetInt(ShowsKey, sessionWiseShowVideoLimit = getValue.TryParseInt(0));
        }
    }

    /// <summary>Forgets the list; the videos stay, they may be in the next one.</summary>
    private void removeAllFilesFromFolder()
    {
        SafeFile.RetryWhileLocked(() => File.Delete(PathOf(List)));
        lstVideoDetails.Clear();
        lstRemainingToDisplayVideo.Clear();
        sucessfullyDownloadCount = 0;
    }

    public void callDownloadVideoFileFromS3() => Fetch(List, data =>
    {
        isGetValueFromConstant = false;
        if (data is null) return;
        var list = Encoding.UTF8.GetString(data);
        // The list arrives as plain text but is stored encrypted, as ReadList expects.
        Keep(List, Encoding.UTF8.GetBytes(DataEncryptor.Encrypt(list)));
        GetDataFromCSV(list);
    });

    /// <summary>
    /// Appends to lstVideoDetails without clearing it; for a new version removeAllFilesFromFolder
    /// has emptied it before.
    /// </summary>
    private void GetDataFromCSV(string CsvDataInputString)
    {
        lstVideoDetails.AddRange(VideoDetailsForWSA.Read(CsvDataInputString, gameWindowStoreId));
        lastStoreVideoVersion = currentVersion;
        // With a show limit of 0 nothing could be shown, so no files are checked or downloaded.
        if (sessionWiseShowVideoLimit > 0) initVideoAfterConstantValue();
    }

    public void initVideoAfterConstantValue()
    {
        // A new list also renews the number of videos that may be shown in this session.
        sucessfullyDownloadCount = sucessfullyShowVideoCount = 0;
        if (currentVersion <= lastStoreVideoVersion) checkVideoAtStorePath();
        DownloadVideoFromS3();
    }

    /// <summary>Only what has both its files can be shown.</summary>
    private void checkVideoAtStorePath()
    {
        foreach (var video in lstVideoDetails)
            video.isVideoDownloaded = File.Exists(PathOf(video.VideoFile)) && Load(video.ImageFile) is { } icon && ShowIcon(video, icon);
    }

    /// <summary>One after the other; whatever fails is not tried again in this session.</summary>
    private void DownloadVideoFromS3()
    {
        if (sucessfullyDownloadCount >= sessionWiseVideoDownloadLimit) return;
        if (lstVideoDetails.Find(video => !video.isVideoDownloaded && !video.isVideoDownloadedFailed) is not { } next) return;
        // Set before the attempt, so the chain moves on to another video even if this one fails,
        // and comes to an end.
        next.isVideoDownloadedFailed = true;
        callDownloadGameIconFromS3(next, currentVersion);
    }

    private void callDownloadGameIconFromS3(VideoDetailsForWSA DetailsForWSA, int Version)
    {
        if (File.Exists(PathOf(DetailsForWSA.ImageFile)))
        {
            callDownloadVideoFromS3(DetailsForWSA, Version);
            return;
        }

        Fetch(DetailsForWSA.ImageFile, data =>
        {
            // A newer version was announced while this was under way. The old chain stops here,
            // and reading the new list starts another.
            if (Version != currentVersion) return;
            if (data is not null && ShowIcon(DetailsForWSA, data)) Keep(DetailsForWSA.ImageFile, data);
            callDownloadVideoFromS3(DetailsForWSA, Version);
        });
    }

    private void callDownloadVideoFromS3(VideoDetailsForWSA DetailsForWSA, int Version)
    {
        // A video already on disk is passed over without counting towards the limit.
        if (File.Exists(PathOf(DetailsForWSA.VideoFile)))
        {
            DownloadVideoFromS3();
            return;
        }

        Fetch(DetailsForWSA.VideoFile, data =>
        {
            if (Version != currentVersion) return;
            if (data is not null && Keep(DetailsForWSA.VideoFile, data))
            {
                sucessfullyDownloadCount++;
                DetailsForWSA.isVideoDownloaded = true;
            }

            DownloadVideoFromS3();
        });
    }

    // ---- Files ----

    private void Fetch(string file, Action<byte[]?> answer) =>
        AwsRest.Instance.GetS3Object($"{dynamicLinkBucket}/{dynamicLinkPathInBucket}", file, false, Region, (isDone, data, _) =>
        {
            if (this != null) answer(isDone ? data : null);
        });

    /// <summary>
    /// Path.Combine drops the folder if the name is a rooted path, so names from the list must
    /// first pass the checks in VideoDetailsForWSA.Read.
    /// </summary>
    private string PathOf(string file) => Path.Combine(storeVideoPath, file);

    /// <returns>False for what is no picture.</returns>
    private static bool ShowIcon(VideoDetailsForWSA video, byte[] data)
    {
        // The catalog's name for the picture is kept, as the panel's icon is set from it.
        if (PictureCatalog.AddVersion($"{Folder}/{video.gameImageName}", data) is not { } name) return false;
        video.gameIconImage = name;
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

    /// <summary>
    /// False if the file could not be written; a video then does not count as downloaded.
    /// </summary>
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
