using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Playing on for a turn of the wheel. Its window gives the player what was won, and lets the level go on.
/// </summary>
public sealed partial class RescueScreen
{
    /// <summary>
    /// The button offers a turn without coins. After a free turn, a time has to pass until the next one.
    /// </summary>
    public bool IsSpinFree { get; private set; } = true;

    public void OnSpinButtonPress(Button button)
    {
        if (IsAnswered || !ButtonTaps.TryTap(button))
            return;
        StepAsideForWindow();
        ScreenStack.Instance.OpenScreen("SpinScreen");
    }

    public void OnSpinHelpButtonClick()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(ShortPause);
        ScreenStack.Instance.OpenScreen("Spin_Help");
    }

    private void ShowSpin()
    {
        SpinClock.Instance.Resume();
        IsSpinFree = !SpinClock.IsPaid;
        // The wheel's button stands in the block with the text and all other buttons.
        if (Block?.Content is not { } content || content.Find("Spin") is not { } spin)
            return;
        RescueWheelButton.Show(spin, IsSpinFree);
        RescueButtons.Stack(content);
    }

    /// <summary>Hears every second how long it is until the next free turn.</summary>
    private void OnSpinTimer(TimeSpan left)
    {
        var mayStillSpin = answer is Answer.None or Answer.WatchesClip;
        if (mayStillSpin && !IsSpinFree && left <= TimeSpan.Zero)
            ShowSpin();
    }
}
