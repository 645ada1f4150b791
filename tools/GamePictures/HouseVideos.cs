using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Tools.GamePictures;

/// <summary>
/// Copies the clips about other games to where players fetch them as videos, and writes the list of them, which the
/// game reads with <c>HouseVideoList</c>.
/// </summary>
internal static class HouseVideos
{
    private const string Folder = "online/objects/windowsvideoads/video";

    /// <param name="palette">Has the names of the games.</param>
    /// <param name="iconFolder">In the content folder, with an icon for each game.</param>
    internal static void Write(ContentTables palette, string iconFolder)
    {
        Directory.CreateDirectory(ContentFolder.At(Folder));
        List<string> lines = [];
        foreach (var clip in Directory.GetFiles(ContentFolder.At("clips"), "*.txt").Order(StringComparer.Ordinal))
        {
            var game = Path.GetFileNameWithoutExtension(clip);
            var name = palette.Entry("game", game, "name")!;
            lines.Add(LineOf(number: lines.Count + 1, name, game));
            // The game plays clips, whatever the ending says.
            File.Copy(clip, ContentFolder.At($"{Folder}/{game}.mp4"), overwrite: true);
            var icon = ContentFolder.At($"{iconFolder}/{game}.png");
            File.Copy(icon, ContentFolder.At($"{Folder}/{game}.png"), overwrite: true);
        }

        WriteList(lines);
    }

    /// <returns>
    /// What the game's <c>HouseVideo</c> reads: "4,Cloud Barber,CLOUDBARBER,com.talmesh.cloudbarber,CLOUDBARBER".
    /// </returns>
    private static string LineOf(int number, string name, string game)
    {
        var (video, icon) = (game, game);
        var storeId = $"com.talmesh.{game.ToLowerInvariant()}";
        return string.Join(',', number, name, video, storeId, icon);
    }

    /// <summary>The game reads the two numbers of the first line. The words are for people.</summary>
    private static string HeadingOf(int version, int videoCount) => $"{version},{videoCount},video,package,icon";

    /// <summary>Players fetch the list when its version has gone up, so that only changes with the list.</summary>
    private static void WriteList(List<string> lines)
    {
        var file = ContentFolder.At($"{Folder}/VideoWSA.csv");
        var oldLines = File.Exists(file) ? File.ReadAllLines(file) : ["0"];
        if (oldLines.Skip(1).SequenceEqual(lines))
            return;
        var oldVersion = int.Parse(oldLines[0].Split(',')[0], CultureInfo.InvariantCulture);
        var heading = HeadingOf(oldVersion + 1, lines.Count);
        File.WriteAllText(file, $"{heading}\n{string.Join('\n', lines)}\n");
    }
}
