using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Takes the place of the offer to play on after a loss (<see cref="RescueScreen"/>) while the player looks at the
/// board. A tap anywhere closes this window and brings the offer back.
/// </summary>
public sealed class MinimizedRescue : Component, IWindow
{
    internal const string ScreenName = "RescueMinimize";

    bool IWindow.PausesLevel => true;

    void IWindow.OnClosed()
    {
        if (LevelScreen.Instance != null && Board.Instance != null)
            LevelScreen.Instance.Rescue.Open();
    }

    protected override void OnEnable()
    {
        // Nothing may lie over the board that the player wants to see.
        OrientationDetector.OnOrientationChanged += HidePanels;
        HidePanels(OrientationDetector.Instance.CurrentOrientation);
        // The offer has silenced the level's music, and does so again when it comes back.
        LevelMusic.Play(LevelScreen.Instance!);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HidePanels;

    public void OnBoardTapped()
    {
        if (!InputController.IsInputEnabled)
            return;
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        ScreenStack.Instance.Close(Object);
    }

    private static void HidePanels(Orientation orientation)
    {
        LevelScreen.Instance!.HidePowerPanel();
        LevelScreen.Instance!.HidePauseButton();
    }
}
