using System.Globalization;

namespace Pelloria.Game;

/// <summary>A short film about one of the maker's other games, as a line of the downloaded list names it.</summary>
public sealed class HouseVideo
{
    /// <summary>Lines with fewer fields are passed over.</summary>
    private const int LeastFields = 5;

    public string GameName { get; private init; } = "";

    public string StoreId { get; private init; } = "";

    /// <summary>Name of the film's file, without its ending.</summary>
    public string VideoName { get; private init; } = "";

    /// <summary>Name of the picture's file, without its ending.</summary>
    public string ImageName { get; private init; } = "";

    public bool IsDownloaded { get; internal set; }

    /// <summary>Its download was tried in this session, whether that succeeded or not.</summary>
    public bool HasBeenTried { get; internal set; }

    /// <summary>The name by which its picture can be shown; empty if the picture is not here.</summary>
    public string IconPicture { get; internal set; } = "";

    public string VideoFile => VideoName + ".mp4";

    public string ImageFile => ImageName + ".png";

    /// <summary>
    /// Leaves out broken lines, names that would lead out of the folder for videos, and this game itself.
    /// </summary>
    public static List<HouseVideo> Read(string list, string ownStoreId)
    {
        List<HouseVideo> videos = [];
        foreach (var line in list.Split('\n').Skip(1))
        {
            var fields = line.Split(',');
            // Each line begins with a number.
            if (
                fields.Length < LeastFields
                || !int.TryParse(WithoutSpaces(fields[0]), CultureInfo.InvariantCulture, out _)
            )
                continue;
            var video = new HouseVideo
            {
                GameName = fields[1].TrimEnd(),
                VideoName = WithoutSpaces(fields[2]),
                StoreId = WithoutSpaces(fields[3]),
                ImageName = WithoutSpaces(fields[4]),
            };
            if (video.StoreId == ownStoreId || !OtherGame.IsPackage(video.StoreId))
                continue;
            if (OtherGame.IsFileName(video.VideoFile) && OtherGame.IsFileName(video.ImageFile))
                videos.Add(video);
        }

        return videos;
    }

    private static string WithoutSpaces(string field) => field.Replace(" ", "", StringComparison.Ordinal).TrimEnd();
}
