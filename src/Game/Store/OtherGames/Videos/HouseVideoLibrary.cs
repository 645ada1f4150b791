using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The short films about the maker's other games that are on this device. <see cref="HouseVideoController"/> shows
/// them, <see cref="HouseVideoList"/> says which there are, and <see cref="HouseVideoDownloads"/> brings them.
/// </summary>
public sealed class HouseVideoLibrary
{
    /// <summary>Settings key of <see cref="MaxSeenPerSession"/>.</summary>
    internal const string MaxSeenKey = "sessionWiseShowVideoLimitForVideoWSA";

    private readonly Component owner;

    private readonly string ownStoreId;

    private readonly HouseVideoFiles files = new(Stage.Current.DataFolder);

    private readonly HouseVideoList list;

    private readonly HouseVideoRotation rotation = new();

    /// <summary>Brings the films of <see cref="Videos"/>; null as long as there is no list.</summary>
    private HouseVideoDownloads? downloads;

    /// <param name="owner">What is downloaded counts only as long as this component is there.</param>
    /// <param name="ownStoreId">This game's id in the store: films about it are left out. Empty if the list has
    /// none.</param>
    internal HouseVideoLibrary(Component owner, string ownStoreId)
    {
        this.owner = owner;
        this.ownStoreId = ownStoreId;
        list = new HouseVideoList(owner, files);
        list.Changed += ApplyList;
    }

    public List<HouseVideo> Videos { get; private set; } = [];

    /// <summary>How many videos of this list have been downloaded in this session.</summary>
    public int DownloadCount => downloads?.Count ?? 0;

    /// <summary>How many videos of this list the player has seen to their end in this session.</summary>
    public int SeenCount { get; private set; }

    /// <summary>
    /// Once the player has seen so many videos of a list to their end, no more of it are shown in this session.
    /// </summary>
    private static int MaxSeenPerSession => Settings.GetInt(MaxSeenKey, 2);

    // ---- The list ----

    /// <summary>Reads what is stored here, and looks for a newer list.</summary>
    internal void Open() => list.Open();

    private void ApplyList(string text)
    {
        Videos = HouseVideo.Read(text, ownStoreId);
        var isSwitchedOff = MaxSeenPerSession <= 0;
        if (isSwitchedOff)
            return;

        SeenCount = 0;
        foreach (var video in Videos)
            video.IsDownloaded = files.Exists(video.VideoFile) && HasIcon(video);
        DownloadMissingVideos();
    }

    private void DownloadMissingVideos()
    {
        downloads?.Stop();
        downloads = new HouseVideoDownloads(owner, files, Videos);
        downloads.DownloadNext();
    }

    private bool HasIcon(HouseVideo video) => files.Read(video.ImageFile) is { } icon && video.TrySetIcon(icon);

    /// <summary>Stores <see cref="MaxSeenPerSession"/>. At 0 none are downloaded either.</summary>
    public void LimitShows(int perSession) => Settings.SetInt(MaxSeenKey, perSession);

    // ---- Choosing a video ----

    public bool HasVideoToShow => SeenCount < MaxSeenPerSession && Videos.Exists(HasFilm);

    private bool HasFilm(HouseVideo video) => video.IsDownloaded && files.Exists(video.VideoFile);

    internal string PathOf(HouseVideo video) => files.PathOf(video.VideoFile);

    internal void CountSeen() => SeenCount++;

    /// <returns>Null if there is no video to show.</returns>
    internal HouseVideo? TakeNextVideo() => rotation.TakeNext(Videos.FindAll(HasFilm));
}
