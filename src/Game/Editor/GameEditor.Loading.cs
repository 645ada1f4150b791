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

    /// <summary>Opens the named level. If there is no such file, the level that is open stays.</summary>
    public void LoadLevel()
    {
        var name = EditedLevel.NameOrNumber;
        try
        {
            var (document, file) = ReadDocument(name);
            ShowOrTell(name, document, file);
        }
        catch (Exception e) when (IsFileFault(e))
        {
            TellFault($"Level {name} can't be read: {e.Message}");
            var isAnotherOpen = opened.Name.Length > 0;
            if (isAnotherOpen)
                EditedLevel.Choose(opened.Name);
            else
                ShowWithoutBoard(name, e);
        }
    }

    private static bool IsFileFault(Exception e) =>
        e is LevelException or XmlException or IOException or UnauthorizedAccessException;

    private void TellFault(string text)
    {
        Tell(text);
        Log.Error(text);
    }

    private void ShowOrTell(string name, XDocument document, KnownFile? file)
    {
        try
        {
            Show(document);
            NoteUnchanged(name, file);
            EditedLevel.Choose(name);
        }
        catch (Exception e) when (IsFileFault(e))
        {
            // Now the level that was open before is gone, too.
            TellFault($"Level {name} can't be read: {e.Message}");
            ShowWithoutBoard(name, e);
        }
    }

    private void Show(XDocument document)
    {
        // Windows that hold what was typed begin anew with the new level.
        openIceBags = null;
        openRings = null;
        RestoreAll();
        var reader = new DocumentReader(this, document);
        reader.Load();
        BuildGrid(reader.Cells, reader.Things);
        LoadFault = "";
    }

    /// <summary>Shows an empty board, and what was read of the level's settings.</summary>
    private void ShowWithoutBoard(string name, Exception reason)
    {
        LoadFault = reason.Message;
        GenerateGrid();
        NoteUnchanged(name, null);
        EditedLevel.Choose(name);
    }

    /// <returns>The level, and its file if that is where it would be saved.</returns>
    private static (XDocument Document, KnownFile? File) ReadDocument(string name)
    {
        if (ReadsOwnFolder)
            return ReadOwnFile(name);
        if (SourceName == BuiltIn)
            return (ReadBuiltIn($"levels/{FolderOf(name)}Level-{name}"), null);
        var answer = TestServer.Wait(TestServer.PathOf(SourceName, name))
            ?? throw new LevelException("Test server", "does not answer");
        return (XDocument.Parse(answer), null);
    }

    private static (XDocument Document, KnownFile? File) ReadOwnFile(string name)
    {
        var path = PathOf(name) ?? throw new LevelException(name, "is no name of a level");
        if (!File.Exists(path))
            return (ReadBuiltIn(DefaultLevel), null);
        var text = File.ReadAllText(path);
        return (XDocument.Parse(text), new KnownFile(path, text));
    }

    private static XDocument ReadBuiltIn(string name) =>
        XDocument.Parse(Resources.Text(name) ?? throw new LevelException(name, "does not come with the game"));
}
