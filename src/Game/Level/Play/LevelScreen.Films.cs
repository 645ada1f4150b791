using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides all buttons of a level for makers of levels who want to film it.</summary>
public partial class LevelScreen
{
    /// <summary>No window sets this key: whoever wants to film writes it into the settings file.</summary>
    internal static bool IsFilmed => Settings.GetText("isVideoRecordEnabled", "false") == "true";

    /// <summary>A lesson would activate them again, so they lose their size instead.</summary>
    private void HideButtons()
    {
        if (PowerPanelBottom != null)
            PowerPanelBottom.LocalScale = default;
        if (SettingsPanel != null)
            SettingsPanel.LocalScale = default;
        isPauseShown = false;
    }

    /// <summary>The level maker's panel, which gave way to the film, comes back.</summary>
    private static void ShowCreatorPanel()
    {
        var canvas = GameUIController.Instance.UICanvas;
        if (canvas != null)
            canvas.ShowPart("CreatorUI", true);
    }
}
