using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Answers taps on the bar of powers, and on the offers beside the board.</summary>
public partial class LevelScreen
{
    public void OnPowerSelected(Button button) => new PowerTaps(this).OnTap(button);

    public void OnFreeMovesButtonPressed(Button button) =>
        RewardedClip.Request(button, AdMobController.AdPlacement.FreeMoves);

    public void OnFreePowerButtonPressed(Button button)
    {
        if (ClipButtons.Powers.Count > 0)
            RewardedClip.Request(button, AdMobController.AdPlacement.FreePower);
    }

    public void OnPowerComboButtonClicked(Button button) => Combo.OnTap(button);

    public void OnPowerComboHelpButtonPressed(Button button)
    {
        if (WindowTaps.TryTap(button))
            Combo.Help.Close();
    }

    public void OnWatchVideoGreatButtonPressed(Button button) => this.Tap(button, nameof(CloseVideoHelp));

    /// <summary>Closes the window that explains the badges of clips for powers.</summary>
    public void CloseVideoHelp() => StartRoutine(PowerClipBadges.Help.Close());
}
