namespace Pelloria.Game;

/// <summary>A level file in the cloud that replaces one of the game: the number of its folder, and its name.</summary>
public sealed record LevelFixFile(int FolderNumber, string Name)
{
    internal const string FolderPrefix = "Version-";

    /// <summary>The level's number: 40 for "Level-40_SPL.xml". 0 if the name has none.</summary>
    internal int Level =>
        Name.Replace(".xml", "", StringComparison.Ordinal).Split('-') is [_, var number, ..]
            ? number.Split('_')[0].ToIntOrDefault(0)
            : 0;

    /// <summary>Reads "Version-13/Level-40.xml". Null for a file that lies in no folder.</summary>
    internal static LevelFixFile? Read(string path) =>
        path.Split('/') is [var folder, var file, ..]
            ? new LevelFixFile(folder.Replace(FolderPrefix, "", StringComparison.Ordinal).ToIntOrDefault(0), file)
            : null;
}
