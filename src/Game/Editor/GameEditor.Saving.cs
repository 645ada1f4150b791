using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Saves the level on the screen, and tells the designer what is wrong with it.</summary>
public sealed partial class GameEditor
{
    /// <summary>Endings of the other forms of a level, which share its stars.</summary>
    private static readonly string[] FormEndings = ["_1", "_SP", "_SPL", "_MP", "_EM", "_M", "_H"];

    /// <summary>Seconds for which the button says that it has saved.</summary>
    private const float SavedTime = 2;

    private float savedUntil;

    public void SaveLevel() => SaveAs(EditedLevel.NameOrNumber, Nothing);

    /// <param name="name">Name of the level, with its form.</param>
    /// <param name="next">What the designer wanted to do once it is saved.</param>
    private void SaveAs(string name, Action next)
    {
        TakeIceBags();
        openRings?.MendChanged();
        if (RowsOnBoard == 0 || ColumnsOnBoard == 0)
        {
            Tell("Nothing was saved. The level has no cells.");
            return;
        }

        try
        {
            if (LoadFault.Length > 0)
                throw new LevelException(
                    "The level",
                    $"was only read in part and is not saved: {LoadFault}. \"Reset\" begins anew"
                );
            var path = PathOf(name) ?? throw new LevelException(name, "is no name of a level");
            var save = new LevelSave(
                this,
                new SavedBoard(ReadTags(CellContainer, CellName), ReadTags(PieceContainer, PieceName))
            );
            var level = save.MakeDocument();
            var file = (Path: path, Text: level.ToString().ReplaceLineEndings("\n") + "\n");
            WriteAll([.. OtherForms(name, level), file]);
            EditedLevel.Choose(name);
            // What is on the screen now is this file, wherever it came from.
            ReadsOwnFolder = true;
            NoteUnchanged(name, file);
            savedUntil = Clock.Real + SavedTime;
            TellAbout(save, LevelScene.FindFault(name, file.Text), next);
        }
        catch (Exception e) when (e is LevelException or XmlException or IOException or UnauthorizedAccessException)
        {
            Tell($"Nothing was saved. {e.Message}");
            Log.Error($"Nothing was saved. {e.Message}");
        }
    }

    /// <summary>
    /// Either all files are written, or none: they are made first, and each takes the place of the old one in one go.
    /// </summary>
    private static void WriteAll(List<(string Path, string Text)> files)
    {
        const string fresh = ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(files[^1].Path)!);
        foreach (var (path, text) in files)
            File.WriteAllText(path + fresh, text);
        foreach (var (path, _) in files)
            File.Move(path + fresh, path, overwrite: true);
    }

    /// <summary>The files of the other forms that the level has, with its new stars. A form itself has none.</summary>
    private static IEnumerable<(string Path, string Text)> OtherForms(string name, XDocument level) =>
        name.Contains('_')
            ? []
            : FormEndings
                .Select(ending => name + ending)
                .Where(FileExists)
                .Select(form => (PathOf(form)!, WithStars(PathOf(form)!, level)));

    /// <summary>
    /// Another form of the level with the same scores. Nothing else of it changes, not even its blanks.
    /// </summary>
    private static string WithStars(string path, XDocument level)
    {
        var form = XDocument.Load(path, LoadOptions.PreserveWhitespace);
        (form.Root?.Element("Star") ?? throw new LevelException(Path.GetFileName(path), "has no Star")).Value = level
            .Root!.Element("Star")!
            .Value;
        return (form.Declaration is { } head ? head + "\n" : "")
            + form.ToString(SaveOptions.DisableFormatting).Trim().ReplaceLineEndings("\n")
            + "\n";
    }

    /// <summary>Tells one after the other what was wrong with the level, and then goes on.</summary>
    /// <param name="fault">Why the game can't open it; null if it can.</param>
    private void TellAbout(LevelSave save, string? fault, Action next)
    {
        // What was left out is on this screen and nowhere else: so the level counts as changed, and nobody goes on from
        // it.
        if (save.LeftOut.Count + save.SkippedChances.Count > 0)
            (untouched, next) = ("", Nothing);
        // Each of these is told before the one above it.
        if (save.Warnings.Count > 0)
            next = TellAfterwards(string.Join('\n', save.Warnings), next);
        if (save.LeftOut.Count > 0)
            next = TellLeftOut(save.LeftOut, next);
        if (fault is not null)
            next = TellAfterwards($"Saved, but the game can't open it.\n{fault}", next);
        if (save.SkippedChances.Count == 0)
            next();
        else
            TellSkippedChances($"Saved without {string.Join(", ", save.SkippedChances)}", next);
    }
}
