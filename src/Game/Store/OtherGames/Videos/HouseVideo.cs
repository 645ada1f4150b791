using System.Globalization;

namespace Pelloria.Game;

/// <summary>One of the videos about our other games, a line of their list.</summary>
public sealed class HouseVideo
{
    private const int Fields = 5;

    public string GameName { get; private init; } = "";

    public string StoreId { get; private init; } = "";

    /// <summary>Name of the film's file, without its ending.</summary>
    public string VideoName { get; private init; } = "";

    /// <summary>Name of the picture's file, without its ending.</summary>
    public string ImageName { get; private init; } = "";

    public bool IsDownloaded;

    /// <summary>It has had its turn in this session, however that ended.</summary>
    public bool HasBeenTried;

    /// <summary>Name of the picture; empty before it has been read.</summary>
    public string IconPicture = "";

    public string VideoFile => VideoName + ".mp4";

    public string ImageFile => ImageName + ".png";

    /// <summary>The list comes from outside: lines that are none, and names that would lead out of the folder, are left out.</summary>
    public static List<HouseVideo> Read(string list, string ownStoreId)
    {
        List<HouseVideo> videos = [];
        foreach (var line in list.Split('\n').Skip(1))
        {
            var fields = line.Split(',');
            if (fields.Length < Fields || !int.TryParse(Packed(fields[0]), CultureInfo.InvariantCulture, out _)) continue;
            var video = new HouseVideo
            {
                GameName = fields[1].TrimEnd(),
                VideoName = Packed(fields[2]),
                StoreId = Packed(fields[3]),
                ImageName = Packed(fields[4]),
            };
            if (video.StoreId == ownStoreId || !OtherGame.IsPackage(video.StoreId)) continue;
            if (OtherGame.IsFileName(video.VideoFile) && OtherGame.IsFileName(video.ImageFile)) videos.Add(video);
        }

        return videos;
    }

    private static string Packed(string field) => field.Replace(" ", "", StringComparison.Ordinal).TrimEnd();
}
