using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>The window of the level editor that chooses from where levels are read.</summary>
internal sealed class SourceWindow(GameEditor editor) : EditorWindow(editor)
{
    internal override void Draw()
    {
        const float firstButton = 30,
            buttonStep = 20;
        Label(5, 5, "Path Of Levels : ", width: 200);
        (string Text, string Source)[] choices =
        [
            .. TestServer.Designers.Select(designer => (designer, designer)),
            // A folder of the test server, like those of the designers.
            ("Other", "Other"),
            ("Resource", EditorSource.GameLevels),
            ("Local", EditorSource.LocalFolder),
        ];
        foreach (var (i, (text, source)) in choices.Index())
            RadioButton(5, firstButton + i * buttonStep, text, ref EditorSource.Chosen, source, width: 140);

        if (Button(150, 285, "Reset"))
            EditorSource.Chosen = EditorSource.LocalFolder;
        WindowButton(250, 285, "Menu", EditorWindowId.Panel);
    }
}
