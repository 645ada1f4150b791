using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Where levels come from, and where they are saved.</summary>
public sealed partial class GameEditor
{
    private const string DefaultLevel = "Xmls/Levels/DefaultLevel", BuiltIn = "Res", Fresh = ".new";

    /// <summary>Other forms of a level, which share its stars.</summary>
    private static readonly string[] Variants = ["_1", "_SP", "_SPL", "_MP", "_EM", "_M", "_H"];

    /// <summary>The folder in which levels are made; none for one beside the player's data.</summary>
    public static string? LevelsFolder;

    /// <summary>The levels that come with the game are edited in their place: they have their lessons.</summary>
    public static bool EditsGameLevels => LevelsFolder is not null && Path.GetFullPath(LevelsFolder) == Path.GetFullPath(ContentFolder.At("levels"));

    /// <summary>Levels are read from the folder, not from the place that <see cref="SourceName"/> names.</summary>
    public static bool ReadsOwnFolder = true;

    /// <summary>A folder on the test server, or "Res" for the levels that come with the game.</summary>
    public static string SourceName = "Local";

    private string loadFault = "";

    /// <summary>Why the last load broke off; empty if it did not. To save now would lose what was not read.</summary>
    public string LoadFault => loadFault;

    /// <summary>Seconds for which the button says that it has saved.</summary>
    private const float SavedTime = 2;

    private float savedUntil;

    /// <summary>The file of a level by its name; none if the name leads elsewhere. Events and feasts may have folders of their own.</summary>
    public static string? PathOf(string name)
    {
        if (name.Length == 0 || name.Contains("..", StringComparison.Ordinal) || name.AsSpan().IndexOfAny(Path.GetInvalidFileNameChars()) >= 0 || name.AsSpan().ContainsAny('/', '\\'))
        {
            Log.Error($"\"{name}\" is no name of a level");
            return null;
        }

        var folder = LevelsFolder ?? Path.Combine(Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(Stage.Current.DataFolder ?? "levels")) ?? "", "pelloria-levels");
        var own = Path.Combine(folder, FolderOf(name));
        return Path.Combine(Directory.Exists(own) ? own : folder, $"Level-{name}.xml");
    }

    private static string FolderOf(string name) => name.Contains("-p", StringComparison.Ordinal) ? "event/" : name.Contains("_THM_", StringComparison.Ordinal) ? "theme/" : "";

    /// <summary>Whether a level of this name has been saved.</summary>
    public static bool FileExists(string name) => PathOf(name) is { } path && File.Exists(path);

    /// <summary>Opens the named level. One that can't be had leaves everything as it is.</summary>
    public void LoadLevel()
    {
        var (name, isBegun) = (EditedLevel.NameOrNumber, false);
        try
        {
            var (document, file) = ReadDocument(name);
            isBegun = true;
            Restore(_ => true);
            var loader = new DocumentReader(this, document);
            loader.Load();
            BuildGrid(loader.Cells, loader.Things);
            (loadFault, known) = ("", file);
        }
        catch (Exception e) when (e is LevelException or XmlException or IOException or UnauthorizedAccessException)
        {
            Tell($"Level {name} can't be read: {e.Message}");
            Log.Error($"Level {name} can't be read: {e.Message}");
            if (!isBegun && openName.Length > 0)
            {
                EditedLevel.Choose(openName);
                return;
            }

            (loadFault, known) = (e.Message, null);
            GenerateGrid();
        }

        EditedLevel.Choose(openName = name);
        untouched = Everything();
    }

    /// <returns>The level, and its file if that is where it would be saved.</returns>
    private static (XDocument Document, (string Path, string Text)? File) ReadDocument(string name)
    {
        if (ReadsOwnFolder)
        {
            if (PathOf(name) is not { } path) throw new LevelException(name, "is no name of a level");
            if (!File.Exists(path)) return (Built(DefaultLevel), null);
            var text = File.ReadAllText(path);
            return (XDocument.Parse(text), (path, text));
        }

        if (SourceName == BuiltIn) return (Built($"levels/{FolderOf(name)}Level-{name}"), null);
        return (XDocument.Parse(TestServer.Wait(TestServer.LevelOf(SourceName, name)) ?? throw new LevelException("Test server", "does not answer")), null);
    }

    private static XDocument Built(string name) =>
        XDocument.Parse(Resources.Text(name) ?? throw new LevelException(name, "does not come with the game"));

    public void SaveLevel() => SaveAs(EditedLevel.NameOrNumber, Nothing);

    /// <summary>Either all files are written, or none: they are made first, and each takes the place of the old one in one go.</summary>
    /// <param name="name">Name of the level, with its form.</param>
    /// <param name="next">What the designer wanted to do once it is saved.</param>
    private void SaveAs(string name, Action next)
    {
        TakeIceBags();
        checkRings?.Invoke();
        if (RowsOnBoard == 0 || ColumnsOnBoard == 0)
        {
            Tell("Nothing was saved. The level has no cells.");
            return;
        }

        try
        {
            if (loadFault.Length > 0) throw new LevelException("The level", $"was only read in part and is not saved: {loadFault}. \"Reset\" begins anew");
            var path = PathOf(name) ?? throw new LevelException(name, "is no name of a level");
            var writer = new DocumentWriter(this, ReadCells(CellContainer, "Block"), ReadCells(PieceContainer, "Candy"));
            var level = writer.Write();
            List<(string Path, string Text)> files = name.Contains('_') ? []
                : [.. Variants.Select(ending => name + ending).Where(FileExists).Select(form => (PathOf(form)!, WithStars(PathOf(form)!, level)))];
            files.Add((path, level.ToString().ReplaceLineEndings("\n") + "\n"));
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            foreach (var (file, text) in files) File.WriteAllText(file + Fresh, text);
            foreach (var (file, _) in files) File.Move(file + Fresh, file, overwrite: true);
            EditedLevel.Choose(name);
            // What is on the screen now is this file, wherever it came from.
            (ReadsOwnFolder, openName, known, untouched) = (true, name, files[^1], Everything());
            savedUntil = Clock.Real + SavedTime;
            // What was left out is on this screen and nowhere else.
            if (writer.LeftOut.Count + writer.SkippedChances.Count > 0) (untouched, next) = ("", Nothing);
            if (writer.Warnings.Count > 0) next = TellAfterwards(string.Join('\n', writer.Warnings), next);
            if (writer.LeftOut.Count > 0) next = TellLeftOut(writer.LeftOut, next);
            if (LevelScene.FindFault(name, files[^1].Text) is { } fault) next = TellAfterwards($"Saved, but the game can't open it.\n{fault}", next);
            if (writer.SkippedChances.Count == 0) next();
            else TellSkippedChances($"Saved without {string.Join(", ", writer.SkippedChances)}", next);
        }
        catch (Exception e) when (e is LevelException or XmlException or IOException or UnauthorizedAccessException)
        {
            Tell($"Nothing was saved. {e.Message}");
            Log.Error($"Nothing was saved. {e.Message}");
        }
    }

    /// <summary>Another form of the level with the same scores. Nothing else of it changes, not even its blanks.</summary>
    private static string WithStars(string path, XDocument level)
    {
        var variant = XDocument.Load(path, LoadOptions.PreserveWhitespace);
        (variant.Root?.Element("Star") ?? throw new LevelException(Path.GetFileName(path), "has no Star")).Value = level.Root!.Element("Star")!.Value;
        return (variant.Declaration is { } head ? head + "\n" : "") + variant.ToString(SaveOptions.DisableFormatting).Trim().ReplaceLineEndings("\n") + "\n";
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
