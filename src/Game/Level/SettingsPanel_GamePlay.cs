using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The panel with which a player pauses a level.</summary>
public partial class SettingsPanel_GamePlay : Component
{
    public bool isPanelOpen;

    public void DeactivateSettingsPanel()
    {
        isPanelOpen = false;
        GamePlayUI.instance!.isGamePaused = false;
    }
}
