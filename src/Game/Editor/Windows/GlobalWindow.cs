using Pelloria.Engine;
using static Pelloria.Game.EditorControls;

namespace Pelloria.Game;

/// <summary>
/// The window of the level editor with the one setting that holds for all levels. It is stored for the editor's own
/// player, not for those who play the game.
/// </summary>
internal sealed class GlobalWindow(GameEditor editor) : EditorWindow(editor)
{
    /// <summary>
    /// Whether a tap on a special fires it, as the box shows it. The game goes by the setting, which "Save Global"
    /// stores.
    /// </summary>
    private bool isTapToFireOn = Settings.GetInt(PieceTaps.TapToFireKey) != 0;

    internal override void Draw()
    {
        Toggle(5, 5, "TapOnPower", ref isTapToFireOn, width: 100);
        if (Button(270, 295, "Save Global", width: 120))
            Settings.SetInt(PieceTaps.TapToFireKey, isTapToFireOn ? 1 : 0);
        WindowButton(395, 295, "Back", EditorWindowId.Extras);
    }
}
