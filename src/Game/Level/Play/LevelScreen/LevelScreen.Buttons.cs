using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The bar of powers, and the buttons that offer clips: their objects, and the taps on them.</summary>
public partial class LevelScreen
{
    /// <summary>The card that explains the armed power.</summary>
    public SceneObject? ArmedPowerCard;

    /// <summary>Buttons that offer clips.</summary>
    public SceneObject? FreeMovesButton,
        FreePowerButton,
        PowerComboButton;

    /// <summary>The help for the combo, and for clips that bring powers.</summary>
    public SceneObject? PowerComboHelpContainer,
        PowerVideoHelp;

    internal PowerBar PowerBar => field ??= new PowerBar(this);

    internal ClipButtons ClipButtons => field ??= new ClipButtons(this);

    internal Combo Combo => field ??= new Combo(this);

    internal PowerClipBadges PowerClipBadges => field ??= new PowerClipBadges(this);

    internal RewardedClip RewardedClip => field ??= new RewardedClip(this);

    // ---- Taps ----

    public void OnPowerSelected(Button button) => new PowerTaps(this).OnTap(button);

    public void OnFreeMovesButtonPressed(Button button) =>
        RewardedClip.Request(button, AdMobController.AdPlacement.FreeMoves);

    public void OnFreePowerButtonPressed(Button button)
    {
        // Since the button was shown, the last power may have become useless.
        if (ClipButtons.UsefulPowers.Count > 0)
            RewardedClip.Request(button, AdMobController.AdPlacement.FreePower);
    }

    public void OnPowerComboButtonClicked(Button button) => Combo.OnTap(button);

    public void OnPowerComboHelpButtonPressed(Button button)
    {
        if (ButtonTaps.TryTap(button))
            Combo.Help.Close();
    }

    public void OnWatchVideoGreatButtonPressed(Button button) => this.Tap(button, nameof(CloseVideoHelp));

    /// <summary>Closes the window that explains the badges of clips for powers.</summary>
    public void CloseVideoHelp() => StartRoutine(PowerClipBadges.Help.Close());
}
