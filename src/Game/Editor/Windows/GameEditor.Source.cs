namespace Pelloria.Game;

/// <summary>
/// The window that chooses where levels are read from: a designer's folder on the test server, the game, or the folder
/// in which they are made.
/// </summary>
public sealed partial class GameEditor
{
    private void SourceWindow()
    {
        const float firstChoice = 30,
            choiceStep = 20;
        Label(5, 5, "Path Of Levels : ", width: 200);
        var y = firstChoice;
        foreach (var designer in TestServer.Designers)
            SourceChoice(designer, designer);
        SourceChoice("Other", "Other");
        SourceChoice("Resource", BuiltIn);
        var isOwnFolderChosen = Choice(5, y, "Local", ReadsOwnFolder, width: 140);
        if (isOwnFolderChosen || Button(150, 285, "Reset"))
            ReadsOwnFolder = true;
        WindowButton(250, 285, "Menu", EditorScreen.Panel);

        void SourceChoice(string text, string source)
        {
            if (Choice(5, y, text, !ReadsOwnFolder && SourceName == source, width: 140))
                (ReadsOwnFolder, SourceName) = (false, source);
            y += choiceStep;
        }
    }
}
