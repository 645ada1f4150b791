namespace Pelloria.Game;

/// <summary>Brings the objectives up to date after every fall and notices the win. A flag that is cleared stays cleared.</summary>
public partial class GamePlay
{
    /// <summary>The level is won: nothing may be played, bought or changed any more.</summary>
    internal void CloseBoardForWin(bool lockOrientation)
    {
        gameComplete = true;
        if (GameProcess.instance != null) GameProcess.instance!.PutArmedBack();
        var screen = GamePlayUI.instance!;
        screen.isPowerInUse = true;
        if (lockOrientation) OrientationDetector.instance.LockOrientation(true);
        screen.HidePowerPanel();
        var panel = SettingsPanel;
        if (panel != null && panel.isPanelOpen)
        {
            panel.isPanelOpen = false;
            panel.DeactivateSettingsPanel();
        }

        screen.HideSettingPanel();
    }

    private static SettingsPanel_GamePlay? SettingsPanel
    {
        get
        {
            var panel = GamePlayUI.instance!.SettingsPanel;
            return panel == null ? null : panel.Get<SettingsPanel_GamePlay>();
        }
    }
}
