using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The window for messages. A level waits while it is open.</summary>
public sealed class CommonPopup : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    public TextView? TitleText, ContentText;
    public Button? PositiveButton, NegativeButton, CloseButton;

    protected override void OnCreate() => StartRoutine(ComeForward());

    bool IWindow.HoldsLevel => true;

    protected override void OnDisable()
    {
        var level = LevelScreen.Instance;
        if (level != null && IsOutOfPlace(level.PowerPanelBottom)) level.ShowPowerPanel();
    }

    public void OnClosePressed(SceneObject clickedButton)
    {
        InputController.Instance.DisableInputFor(CloseDelay);
        GameUIController.Instance.OnButtonTap(clickedButton);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnPositivePressed(Button clickedButton) => Answer(clickedButton);

    public void OnNegativePressed(Button clickedButton) => Answer(clickedButton);

    public void OnClose()
    {
        ScreenStack.Instance.OnBackButtonPressed(true);
        HintFinder.ResumeHints();
    }

    private void Answer(Button clickedButton)
    {
        InputController.Instance.DisableInputFor(CloseDelay);
        GameUIController.Instance.OnButtonTap(clickedButton);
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
        return (OrientationDetector.Instance.CurrentOrientation == OrientationDetector.Portrait ? place.Y : place.X) != 0;
    }
}
