using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for messages. A level waits while it is open.</summary>
public sealed class CommonPopup : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    public TextView? txtTitle, txtContent;
    public Button? btnPositive, btnNegative, btnClose;

    protected override void OnCreate() => StartRoutine(ComeForward());

    bool IWindow.HoldsLevel => true;

    protected override void OnDisable()
    {
        var level = GamePlayUI.instance;
        if (level != null && IsOutOfPlace(level.PowerPanelBottom)) level.ShowPowerPanel();
    }

    public void OnClosePressed(SceneObject clickedButton)
    {
        InputController.instance.DisableInputForDelay(CloseDelay);
        GameUIController.instance.OnButtonTap(clickedButton, GameUIController.ButtonTypes.close_button, true);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnPositionPressed(Button clickedButton) => Answer(clickedButton, GameUIController.ButtonTypes.green_button_type_2);

    public void OnNegativePressed(Button clickedButton) => Answer(clickedButton, GameUIController.ButtonTypes.purple_button);

    public void OnClose()
    {
        StackManager.instance.OnBackButtonPressed(true);
        MatchIndicator.ResumeHints();
    }

    private void Answer(Button clickedButton, GameUIController.ButtonTypes kind)
    {
        InputController.instance.DisableInputForDelay(CloseDelay);
        GameUIController.instance.OnButtonTap(clickedButton, kind, true);
        CallLater(nameof(OnClose), CloseDelay);
    }

    private IEnumerator<Wait> ComeForward()
    {
        yield return Wait.Seconds(1);
        Object.AnchoredPosition3 = new Vector3(0, 0, -1500);
    }

    private static bool IsOutOfPlace(SceneObject? panel)
    {
        if (panel == null || panel.Parent is not { } holder) return false;
        var place = holder.AnchoredPosition;
        return (OrientationDetector.instance.currentOrientation == OrientationDetector.Portrait ? place.Y : place.X) != 0;
    }
}
