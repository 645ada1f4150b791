using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A short film about one of the maker's other games, as a line of the downloaded list names it.</summary>
public sealed class HouseVideo
{
    public string GameName { get; private init; } = "";

    public string StoreId { get; private init; } = "";

    /// <summary>Name of the film's file, without its ending.</summary>
    public string VideoName { get; private init; } = "";

    /// <summary>Name of the picture's file, without its ending.</summary>
    public string ImageName { get; private init; } = "";

    public bool IsDownloaded { get; internal set; }

    /// <summary>Its download was tried since the list was read, whether that succeeded or not.</summary>
    public bool WasDownloadTried { get; internal set; }

    /// <summary>The name by which its picture can be shown; empty if the picture is not here.</summary>
    public string IconPicture { get; private set; } = "";

    public string VideoFile => VideoName + ".mp4";

    public string ImageFile => ImageName + ".png";

    /// <summary>Makes its picture ready to be shown.</summary>
    /// <param name="data">The content of the picture's file.</param>
    /// <returns>False for anything but a picture.</returns>
    internal bool TrySetIcon(byte[] data)
    {
        if (PictureCatalog.AddVersion($"{HouseVideoFiles.Folder}/{ImageName}", data) is not { } name)
            return false;
        IconPicture = name;
        return true;
    }

    /// <summary>Reads the downloaded list. Its first line is no video, but says the list's version.</summary>
    public static List<HouseVideo> Read(string list, string ownStoreId) =>
        [
            .. list.Split('\n')
                .Skip(1)
                .Select(ReadLine)
                .OfType<HouseVideo>()
                .Where(video => video.StoreId != ownStoreId && video.HasSafeNames),
        ];

    /// <summary>
    /// Reads a line such as "4,Cloud Barber,CLOUDBARBER,com.talmesh.cloudbarber,CLOUDBARBER": a number, the game, its
    /// film, its id in the store and its picture.
    /// </summary>
    /// <returns>Null for a broken line.</returns>
    private static HouseVideo? ReadLine(string line)
    {
        if (line.Split(',') is not [var number, var game, var film, var storeId, var picture, ..])
            return null;
        if (!int.TryParse(WithoutSpaces(number), CultureInfo.InvariantCulture, out _))
            return null;
        return new HouseVideo
        {
            GameName = game.TrimEnd(),
            VideoName = WithoutSpaces(film),
            StoreId = WithoutSpaces(storeId),
            ImageName = WithoutSpaces(picture),
        };
    }

    /// <summary>No name leads out of the folder for videos, or to anything but a page in the store.</summary>
    private bool HasSafeNames =>
        SafeNames.IsPackage(StoreId) && SafeNames.IsFileName(VideoFile) && SafeNames.IsFileName(ImageFile);

    private static string WithoutSpaces(string field) => field.Replace(" ", "", StringComparison.Ordinal).TrimEnd();
}
