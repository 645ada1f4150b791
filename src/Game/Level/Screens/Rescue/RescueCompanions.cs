using Pelloria.Engine;

namespace Pelloria.Game;

// Small windows around the offer to play on.

/// <summary>The offer has stepped aside for a look at the board. A tap brings it back.</summary>
public sealed class RescueMinimize : Component, IWindow
{
    bool IWindow.HoldsLevel => true;

    void IWindow.OnClosed()
    {
        if (GamePlayUI.instance != null && GamePlay.instance != null) GamePlayUI.instance.OpenRescueScreen();
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += HidePanels;
        HidePanels(0);
        // The offer has silenced it, and does so again when it comes back.
        GamePlayUI.instance!.PlayGamePlayMusic();
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= HidePanels;

    public void TapOnGamePlayScreen()
    {
        if (!InputController.canInput) return;
        InputController.instance.DisableInputForDelay(0.5f);
        StackManager.instance.Close(Object);
    }

    private static void HidePanels(int orientation)
    {
        GamePlayUI.instance!.HidePowerPanel();
        GamePlayUI.instance!.HideSettingPanel();
    }
}

/// <summary>There is no clip to watch for more moves. The offer has made room and comes back afterwards.</summary>
public sealed class rescue_connectionError : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    public Button? btnPositive, btnNegative, btnClose;

    bool IWindow.HoldsLevel => true;

    public void OnClosePressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.close_button, nameof(OnClose), CloseDelay);

    public void OnPositionPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.green_button_type_2, nameof(OnClose), CloseDelay);

    public void OnNegativePressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.purple_button, nameof(OnClose), CloseDelay);

    public void OnClose() => StackManager.instance.Close(Object);
}
