using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window with the one setting that holds for all levels that are played on this device.</summary>
public sealed partial class GameEditor
{
    /// <summary>
    /// Whether a tap on a special fires it, as the box shows it. The game goes by the setting, which "Save Global"
    /// stores.
    /// </summary>
    private bool isTapToFireOn;

    private void GlobalWindow()
    {
        Toggle(5, 5, "TapOnPower", ref isTapToFireOn, width: 100);
        if (Button(270, 295, "Save Global", width: 120))
            Settings.SetInt(PieceTaps.TapToFireKey, isTapToFireOn ? 1 : 0);
        WindowButton(395, 295, "Back", EditorScreen.Extras);
    }
}
