using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens levels: from the folder in which they are made, from the game, or from the test server.</summary>
public sealed partial class GameEditor
{
    /// <summary>The level that is opened where there is no file of the name.</summary>
    private const string DefaultLevel = "Xmls/Levels/DefaultLevel";

    /// <summary>The <see cref="SourceName"/> of the levels that come with the game.</summary>
    private const string BuiltIn = "Res";

    /// <summary>
    /// Whether levels are read from the folder in which they are made; otherwise from where <see cref="SourceName"/>
    /// says.
    /// </summary>
    public static bool ReadsOwnFolder = true;

    /// <summary>The folder of a designer on the test server, or <see cref="BuiltIn"/>.</summary>
    public static string SourceName = "Local";

    /// <summary>
    /// Why the open level was only read in part; empty if it was read whole. To save it would lose the rest.
    /// </summary>
    public string LoadFault { get; private set; } = "";

    /// <summary>Opens the named level. One that can't be had leaves everything as it is.</summary>
    public void LoadLevel()
    {
        var name = EditedLevel.NameOrNumber;
        var isOldLevelGone = false;
        try
        {
            var (document, file) = ReadDocument(name);
            isOldLevelGone = true;
            Restore(_ => true);
            var reader = new DocumentReader(this, document);
            reader.Load();
            BuildGrid(reader.Cells, reader.Things);
            LoadFault = "";
            NoteUnchanged(name, file);
        }
        catch (Exception e) when (e is LevelException or XmlException or IOException or UnauthorizedAccessException)
        {
            Tell($"Level {name} can't be read: {e.Message}");
            Log.Error($"Level {name} can't be read: {e.Message}");
            if (!isOldLevelGone && openName.Length > 0)
            {
                EditedLevel.Choose(openName);
                return;
            }

            LoadFault = e.Message;
            GenerateGrid();
            NoteUnchanged(name, null);
        }

        EditedLevel.Choose(name);
    }

    /// <returns>The level, and its file if that is where it would be saved.</returns>
    private static (XDocument Document, (string Path, string Text)? File) ReadDocument(string name)
    {
        if (ReadsOwnFolder)
        {
            if (PathOf(name) is not { } path)
                throw new LevelException(name, "is no name of a level");
            if (!File.Exists(path))
                return (ReadBuiltIn(DefaultLevel), null);
            var text = File.ReadAllText(path);
            return (XDocument.Parse(text), (path, text));
        }

        if (SourceName == BuiltIn)
            return (ReadBuiltIn($"levels/{FolderOf(name)}Level-{name}"), null);
        var answer = TestServer.Wait(TestServer.LevelOf(SourceName, name))
            ?? throw new LevelException("Test server", "does not answer");
        return (XDocument.Parse(answer), null);
    }

    private static XDocument ReadBuiltIn(string name) =>
        XDocument.Parse(Resources.Text(name) ?? throw new LevelException(name, "does not come with the game"));
}
