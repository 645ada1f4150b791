using System.Globalization;

namespace Pelloria.Game;

/// <summary>One of the videos about our other games, a line of their list.</summary>
public sealed class VideoDetailsForWSA
{
    private const int Fields = 5;

    public int id;

    public string gameName = "", windowStoreId = "";

    /// <summary>Names of files, without their endings.</summary>
    public string gameVideoName = "", gameImageName = "";

    public bool isVideoDownloaded;

    /// <summary>It has had its turn in this session, however that ended.</summary>
    public bool isVideoDownloadedFailed;

    /// <summary>Name of the picture; empty before it has been read.</summary>
    public string gameIconImage = "";

    public string VideoFile => gameVideoName + ".mp4";

    public string ImageFile => gameImageName + ".png";

    /// <summary>The list comes from outside: lines that are none, and names that would lead out of the folder, are left out.</summary>
    public static List<VideoDetailsForWSA> Read(string list, string ownStoreId)
    {
        List<VideoDetailsForWSA> videos = [];
        foreach (var line in list.Split('\n').Skip(1))
        {
            var fields = line.Split(',');
            if (fields.Length < Fields || !int.TryParse(Packed(fields[0]), CultureInfo.InvariantCulture, out var id)) continue;
            var video = new VideoDetailsForWSA
            {
                id = id,
                gameName = fields[1].TrimEnd(),
                gameVideoName = Packed(fields[2]),
                windowStoreId = Packed(fields[3]),
                gameImageName = Packed(fields[4]),
            };
            if (video.windowStoreId == ownStoreId || !SpotAdDetails.IsPackage(video.windowStoreId)) continue;
            if (SpotAdDetails.IsFileName(video.VideoFile) && SpotAdDetails.IsFileName(video.ImageFile)) videos.Add(video);
        }

        return videos;
    }

    private static string Packed(string field) => field.Replace(" ", "", StringComparison.Ordinal).TrimEnd();
}
