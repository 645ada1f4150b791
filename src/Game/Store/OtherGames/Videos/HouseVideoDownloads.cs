using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Downloads the videos of one list, one after the other. A newer list gets downloads of its own, and these are
/// stopped.
/// </summary>
/// <param name="owner">What is downloaded counts only as long as this component is there.</param>
internal sealed class HouseVideoDownloads(Component owner, HouseVideoFiles files, List<HouseVideo> videos)
{
    /// <summary>Settings key of <see cref="MaxPerSession"/>.</summary>
    internal const string LimitKey = "sessionWiseVideoDownloadLimitForVideoWSA";

    private bool isStopped;

    /// <summary>How many videos of one list may be downloaded.</summary>
    private static int MaxPerSession => Settings.GetInt(LimitKey, 5);

    /// <summary>How many videos have been downloaded. Those that were here before do not count.</summary>
    internal int Count { get; private set; }

    internal void Stop() => isStopped = true;

    /// <summary>
    /// Goes on until enough videos of the list have been downloaded. One that fails is not tried again.
    /// </summary>
    internal void DownloadNext()
    {
        if (Count >= MaxPerSession)
            return;
        if (videos.Find(video => !video.IsDownloaded && !video.WasDownloadTried) is not { } next)
            return;
        next.WasDownloadTried = true;
        DownloadIconAndFilm(next);
    }

    private void DownloadIconAndFilm(HouseVideo video)
    {
        if (files.Exists(video.ImageFile))
        {
            DownloadFilm(video);
            return;
        }

        Fetch(video.ImageFile, data =>
        {
            if (data is not null && video.TrySetIcon(data))
                files.Write(video.ImageFile, data);
            DownloadFilm(video);
        });
    }

    private void DownloadFilm(HouseVideo video)
    {
        if (files.Exists(video.VideoFile))
        {
            // Only its icon was missing.
            video.IsDownloaded = video.IconPicture.Length > 0;
            DownloadNext();
            return;
        }

        Fetch(video.VideoFile, data =>
        {
            if (data is not null && files.Write(video.VideoFile, data))
            {
                Count++;
                video.IsDownloaded = true;
            }

            DownloadNext();
        });
    }

    /// <param name="answer">Gets the content, or null if the file cannot be fetched.</param>
    private void Fetch(string file, Action<byte[]?> answer)
    {
        HouseVideoCloud.FetchFor(owner, file, AnswerUnlessStopped);

        void AnswerUnlessStopped(byte[]? data)
        {
            if (!isStopped)
                answer(data);
        }
    }
}
