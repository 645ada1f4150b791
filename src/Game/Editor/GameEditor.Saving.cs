using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Saves the level on the screen, and tells the designer what is wrong with it.</summary>
public sealed partial class GameEditor
{
    /// <summary>Seconds for which the button says that it has saved.</summary>
    private const float SavedTime = 2;

    /// <summary>Until then the button says so.</summary>
    private float savedUntil;

    public void SaveLevel() => SaveAs(EditedLevel.NameOrNumber, Nothing);

    /// <param name="name">Name of the level, with its form.</param>
    /// <param name="next">What the designer wanted to do once it is saved.</param>
    private void SaveAs(string name, Action next)
    {
        // If the window for ice bags or that for rings is open, the level lacks what was typed there.
        StoreIceBags();
        openRings?.MendChanged();

        if (RowsOnBoard == 0 || ColumnsOnBoard == 0)
        {
            Tell("Nothing was saved. The level has no cells.");
            return;
        }

        try
        {
            var save = new LevelSave(
                this,
                new SavedBoard(ReadTags(CellContainer, CellName), ReadTags(PieceContainer, PieceName))
            );
            var file = Write(name, save);

            // What is on the screen now is this file, wherever it came from. Noted after the save, which has filled in
            // what the designer had left open.
            EditedLevel.Choose(name);
            ReadsOwnFolder = true;
            NoteUnchanged(name, file);

            savedUntil = Clock.Real + SavedTime;
            // Last, because it marks the level as changed again if something was left out.
            TellAbout(save, LevelScene.FindFault(name, file.Text), next);
        }
        catch (Exception e) when (IsFileFault(e))
        {
            TellFault($"Nothing was saved. {e.Message}");
        }
    }

    // ---- Files ----

    /// <summary>Writes the level, and its stars into its other forms.</summary>
    private KnownFile Write(string name, LevelSave save)
    {
        if (LoadFault.Length > 0)
            throw new LevelException(
                "The level",
                $"was only read in part and is not saved: {LoadFault}. \"Reset\" begins anew"
            );
        var path = PathOf(name) ?? throw new LevelException(name, "is no name of a level");
        var level = save.MakeDocument();
        var file = new KnownFile(path, level.ToString().ReplaceLineEndings("\n") + "\n");
        WriteAll([.. OtherForms(name, level), file]);
        return file;
    }

    /// <summary>
    /// Either all files are written, or none: they are made first, and each takes the place of the old one in one go.
    /// </summary>
    private static void WriteAll(List<KnownFile> files)
    {
        const string fresh = ".new";
        Directory.CreateDirectory(Path.GetDirectoryName(files[^1].Path)!);
        foreach (var file in files)
            File.WriteAllText(file.Path + fresh, file.Text);
        foreach (var file in files)
            File.Move(file.Path + fresh, file.Path, overwrite: true);
    }

    /// <summary>Endings of the other forms of a level, which share its stars.</summary>
    private static readonly string[] FormEndings = ["_1", "_SP", "_SPL", "_MP", "_EM", "_M", "_H"];

    /// <summary>The files of the other forms that the level has, with its new stars. A form itself has none.</summary>
    private static IEnumerable<KnownFile> OtherForms(string name, XDocument level)
    {
        if (name.Contains('_'))
            return [];
        var stars = level.Root!.Element("Star")!.Value;
        return FormEndings
            .Select(ending => name + ending)
            .Where(FileExists)
            .Select(form => PathOf(form)!)
            .Select(path => new KnownFile(path, WithStars(path, stars)));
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

    // ---- What was wrong ----

    /// <summary>Tells one after the other what was wrong with the level, and then goes on.</summary>
    /// <param name="fault">Why the game can't open it; null if it can.</param>
    private void TellAbout(LevelSave save, string? fault, Action next)
    {
        List<string> texts = [];
        if (save.SkippedChances.Count > 0)
            texts.Add($"Probablity Not Set Properly!\nSaved without {string.Join(", ", save.SkippedChances)}");
        if (fault is not null)
            texts.Add($"Saved, but the game can't open it.\n{fault}");
        if (save.LeftOut.Count > 0)
            texts.Add($"Saved without\n{FirstOf(save.LeftOut)}");
        if (save.Warnings.Count > 0)
            texts.Add(string.Join('\n', save.Warnings));
        foreach (var text in texts)
            Log.Warn($"Level {opened.Name}: {text.ReplaceLineEndings(" ")}");

        // What was left out is on this screen and nowhere else: so the level counts as changed, and nobody goes on from
        // it.
        var isWhole = save.SkippedChances.Count == 0 && save.LeftOut.Count == 0;
        if (!isWhole)
            NoteChanged();
        TellAll(texts, isWhole ? next : Nothing);
    }

    private static string FirstOf(List<string> objects)
    {
        const int most = 3;
        var more = objects.Count > most ? $", and {objects.Count - most} more" : "";
        return string.Join('\n', objects.Take(most)) + more;
    }
}
