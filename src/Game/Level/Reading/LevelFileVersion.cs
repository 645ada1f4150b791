namespace Pelloria.Game;

/// <summary>A level file in the cloud: the number of the version folder it lies in, and its name.</summary>
public sealed record LevelFileVersion(int FolderNumber, string Name)
{
    internal const string FolderPrefix = "Version-";

    /// <summary>The level's number: 40 for "Level-40_SPL.xml". 0 if the name has none.</summary>
    internal int Level =>
        Name.Replace(".xml", "", StringComparison.Ordinal).Split('-') is [_, var number, ..]
            ? number.Split('_')[0].ToIntOrDefault(0)
            : 0;

    /// <summary>Reads "Version-13/Level-40.xml". Null for a file that lies in no folder.</summary>
    internal static LevelFileVersion? Read(string path) =>
        path.Split('/') is [var folder, var file, ..]
            ? new LevelFileVersion(folder.Replace(FolderPrefix, "", StringComparison.Ordinal).ToIntOrDefault(0), file)
            : null;
}
