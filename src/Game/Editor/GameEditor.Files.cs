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
    public static bool MakesOwnLevels => LevelsFolder is not null && Path.GetFullPath(LevelsFolder) == Path.GetFullPath(ContentFolder.At("levels"));

    /// <summary>Levels are read from the folder, not from the place that <see cref="currentUser"/> names.</summary>
    public static bool localPath = true;

    /// <summary>A folder on the test server, or "Res" for the levels that come with the game.</summary>
    public static string currentUser = "Local";

    /// <summary>The last load broke off. To save now would lose what was not read.</summary>
    private string loadFault = "";

    /// <summary>So long the button says that it has saved.</summary>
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
        var own = Path.Combine(folder, name.Contains("-p", StringComparison.Ordinal) ? "event" : name.Contains("_THM_", StringComparison.Ordinal) ? "theme" : "");
        return Path.Combine(Directory.Exists(own) ? own : folder, $"Level-{name}.xml");
    }

    /// <summary>Whether a level of this name has been saved.</summary>
    public static bool fileExists(string name) => PathOf(name) is { } path && File.Exists(path);

    private static string CurrentName => UserProfile.LevelName.Length > 0 ? UserProfile.LevelName : Text(UserProfile.CurrentLevel);

    public void LoadLevel()
    {
        Restore(_ => true);
        try
        {
            var loader = new DocumentReader(this, ReadDocument());
            loader.Load();
            BuildGrid(loader.Cells, loader.Things);
            loadFault = "";
        }
        catch (Exception e) when (e is LevelFault or XmlException or IOException or UnauthorizedAccessException)
        {
            loadFault = e.Message;
            message = $"Level {CurrentName} can't be read: {e.Message}";
            Log.Error(message);
            if (CurrentAddedRow == 0) GenerateGrid();
        }
    }

    private static XDocument ReadDocument()
    {
        if (localPath) return fileExists(CurrentName) ? XDocument.Load(PathOf(CurrentName)!) : Built(DefaultLevel);
        if (currentUser == BuiltIn) return Built($"levels/Level-{UserProfile.CurrentLevel}");
        return XDocument.Parse(TestServer.Wait(TestServer.LevelOf(currentUser, Text(UserProfile.CurrentLevel))) ?? throw new LevelFault("Test server", "does not answer"));
    }

    private static XDocument Built(string name) => XDocument.Parse(Resources.Text(name) ?? throw new LevelFault(name, "does not come with the game"));

    /// <summary>Either all files are written, or none: they are made first, and each takes the place of the old one in one go.</summary>
    public void SaveThisLevel()
    {
        saveDialog = false;
        if (CurrentAddedRow == 0 || CurrentAddedColumn == 0)
        {
            message = "Nothing was saved. The level has no cells.";
            return;
        }

        UserProfile.SetCurrentLevel(Math.Max(UserProfile.CurrentLevel, 1));
        try
        {
            if (loadFault.Length > 0) throw new LevelFault("The level", $"was only read in part and is not saved: {loadFault}. \"Reset\" begins anew");
            var path = PathOf(CurrentName) ?? throw new LevelFault(CurrentName, "is no name of a level");
            var writer = new DocumentWriter(this, ReadCells(BlockContainer, "Block"), ReadCells(CandyContainer, "Candy"));
            var level = writer.Write();
            List<(string Path, XDocument Document)> files = CurrentName.Contains('_') ? []
                : [.. Variants.Select(ending => CurrentName + ending).Where(fileExists).Select(name => (PathOf(name)!, WithStars(PathOf(name)!, level)))];
            files.Add((path, level));
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            foreach (var (file, document) in files) File.WriteAllText(file + Fresh, document + "\n");
            foreach (var (file, _) in files) File.Move(file + Fresh, file, overwrite: true);
            savedUntil = Clock.Real + SavedTime;
            probablitySetScreen = writer.Doubts.Count > 0;
            doubts = $"Saved without {string.Join(", ", writer.Doubts)}";
            if (probablitySetScreen) Log.Warn($"Level {CurrentName}: {doubts}, the chances don't add up");
        }
        catch (Exception e) when (e is LevelFault or XmlException or IOException or UnauthorizedAccessException)
        {
            message = $"Nothing was saved. {e.Message}";
            Log.Error(message);
        }
    }

    private static XDocument WithStars(string path, XDocument level)
    {
        var variant = XDocument.Load(path);
        (variant.Root?.Element("Star") ?? throw new LevelFault(Path.GetFileName(path), "has no Star")).Value = level.Root!.Element("Star")!.Value;
        return variant;
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
