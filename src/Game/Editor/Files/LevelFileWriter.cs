using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>Writes the file of a saved level, and its new stars into the files of its other forms.</summary>
internal static class LevelFileWriter
{
    /// <summary>Endings of the other forms of a level, which share its stars.</summary>
    private static readonly string[] FormEndings = ["_1", "_SP", "_SPL", "_MP", "_EM", "_M", "_H"];

    /// <param name="name">A valid one (<see cref="LevelFiles.RequireValidName"/>).</param>
    internal static EditedFile Write(string name, XDocument level)
    {
        var file = new EditedFile(LevelFiles.PathOf(name)!, level.ToString().ReplaceLineEndings("\n") + "\n");
        WriteAll([.. OtherForms(name, level), file]);
        return file;
    }

    /// <summary>
    /// All new files are made beside the old ones before the first of them takes its place: if the disk is full, the
    /// old ones are all still there.
    /// </summary>
    private static void WriteAll(List<EditedFile> files)
    {
        const string endingUntilMoved = ".new";
        foreach (var file in files)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file.Path)!);
            File.WriteAllText(file.Path + endingUntilMoved, file.Text);
        }

        foreach (var file in files)
            File.Move(file.Path + endingUntilMoved, file.Path, overwrite: true);
    }

    /// <summary>The files of the other forms that the level has, with its new stars. A form itself has none.</summary>
    private static IEnumerable<EditedFile> OtherForms(string name, XDocument level)
    {
        if (name.Contains('_'))
            return [];
        var stars = level.Root!.Element("Star")!.Value;
        return FormEndings
            .Select(ending => name + ending)
            .Where(LevelFiles.Exists)
            .Select(form => LevelFiles.PathOf(form)!)
            .Select(path => new EditedFile(path, WithStars(path, stars)));
    }

    /// <summary>
    /// Another form of the level with the same scores. Nothing else of it changes, not even its blanks.
    /// </summary>
    private static string WithStars(string path, string stars)
    {
        var form = XDocument.Load(path, LoadOptions.PreserveWhitespace);
        var element = form.Root?.Element("Star") ?? throw new LevelException(Path.GetFileName(path), "has no Star");
        element.Value = stars;
        var declaration = form.Declaration is { } head ? head + "\n" : "";
        return declaration + form.ToString(SaveOptions.DisableFormatting).Trim().ReplaceLineEndings("\n") + "\n";
    }
}
