using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Finds pictures by their names and the folder of the art in which they have to be.</summary>
public static class PictureFolder
{
    /// <param name="folder">Its name, such as "Icons".</param>
    /// <returns>The picture's name, by which it is drawn; null if the folder has none of that name. If there is no
    /// such folder, any picture will do, as in <see cref="NamesIn"/>.</returns>
    public static string? FindSprite(string folder, string name) => NamesIn(folder).Contains(name) ? name : null;

    /// <summary>
    /// Names of the pictures in a folder of the art, or of all pictures if there is no such folder: an icon that looks
    /// like the thing on the board is the same drawing, and lies in another folder.
    /// </summary>
    public static string[] NamesIn(string folder) => ContentNames.Of(folder, () => ReadNames(folder));

    private static string[] ReadNames(string folder)
    {
        var art = ContentFolder.At("art");
        if (!Directory.Exists(art))
            return [];
        var wanted = Directory.GetDirectories(art, folder, SearchOption.AllDirectories).FirstOrDefault();

        // A file name can have placeholders, as "Doughnut_{c}.svg" has: its drawing stands for several pictures.
        var tables = ContentTables.Read(Path.Combine(art, "palette.json"));
        return Directory
            .EnumerateFiles(wanted ?? art, "*.svg", SearchOption.AllDirectories)
            .SelectMany(path => tables.Members(Path.GetFileNameWithoutExtension(path)))
            .Select(member => member.Name)
            .ToArray();
    }
}
