using Pelloria.Engine;

namespace Pelloria.Game;

// Small windows around the offer to play on.

/// <summary>The offer has stepped aside for a look at the board. A tap brings it back.</summary>
public sealed class MinimizedRescue : Component, IWindow
{
    bool IWindow.HoldsLevel => true;

    void IWindow.OnClosed()
    {
        if (LevelScreen.Instance != null && Board.Instance != null) LevelScreen.Instance.OpenRescueScreen();
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += HidePanels;
        HidePanels(0);
        // The offer has silenced it, and does so again when it comes back.
        LevelScreen.Instance!.PlayMusic();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HidePanels;

    public void OnBoardTapped()
    {
        if (!InputController.IsInputEnabled) return;
        InputController.Instance.DisableInputFor(0.5f);
        ScreenStack.Instance.Close(Object);
    }

    private static void HidePanels(int orientation)
    {
        LevelScreen.Instance!.HidePowerPanel();
        LevelScreen.Instance!.HideSettingsPanel();
    }
}

/// <summary>There is no clip to watch for more moves. The offer has made room and comes back afterwards.</summary>
public sealed class NoVideoNotice : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    public Button? PositiveButton, NegativeButton, CloseButton;

    bool IWindow.HoldsLevel => true;

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnPositivePressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnNegativePressed(Button button) => this.Tap(button, nameof(OnClose), CloseDelay);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
