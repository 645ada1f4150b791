using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Reads levels for the editor from where the designer has chosen.</summary>
internal static class EditorSource
{
    /// <summary>The folder in which levels are made.</summary>
    internal const string LocalFolder = "Local";

    /// <summary>The levels that come with the game.</summary>
    internal const string GameLevels = "Res";

    /// <summary>The level that is opened where the own folder has no file of the name.</summary>
    private const string NewLevel = "Xmls/Levels/DefaultLevel";

    /// <summary>
    /// <see cref="LocalFolder"/>, <see cref="GameLevels"/> or a designer's folder on the test server. Designers choose
    /// it in the <see cref="SourceWindow"/>; a level that was saved or is new lies in the local folder.
    /// </summary>
    internal static string Chosen = LocalFolder;

    /// <returns>The level, and its file if that is where it would be saved.</returns>
    internal static (XDocument Document, EditedFile? File) Read(string name)
    {
        if (Chosen == LocalFolder)
            return ReadLocalFile(name);
        if (Chosen == GameLevels)
            return (ReadFromGame($"levels/{LevelFiles.SubfolderOf(name)}Level-{name}"), File: null);
        var answer = TestServer.GetAndWait(TestServer.PathOf(Chosen, name))
            ?? throw new LevelException("Test server", "does not answer");
        return (XDocument.Parse(answer), File: null);
    }

    private static (XDocument Document, EditedFile? File) ReadLocalFile(string name)
    {
        var path = LevelFiles.PathOf(name) ?? throw new LevelException(name, "is no name of a level");
        if (!File.Exists(path))
            return (ReadFromGame(NewLevel), File: null);
        var text = File.ReadAllText(path);
        return (XDocument.Parse(text), new EditedFile(path, text));
    }

    private static XDocument ReadFromGame(string name) =>
        XDocument.Parse(Resources.ReadText(name) ?? throw new LevelException(name, "does not come with the game"));
}
