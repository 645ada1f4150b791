using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the player a message with a title; <see cref="ScreenStack.ShowMessage"/> opens it. A level waits meanwhile.
/// </summary>
public sealed class CommonPopup : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    /// <summary>Other windows lie at -600 and -700; less is nearer to the player.</summary>
    private const float FrontDepth = -1500;

    public TextView? TitleText,
        ContentText;
    public Button? PositiveButton,
        NegativeButton,
        CloseButton;

    protected override void OnCreate() => StartRoutine(ComeForward());

    bool IWindow.HoldsLevel => true;

    /// <summary>If the level's powers have slid out of view meanwhile, they come back.</summary>
    protected override void OnDisable()
    {
        var level = LevelScreen.Instance;
        if (level != null && IsOutOfPlace(level.PowerPanelBottom))
            level.ShowPowerPanel();
    }

    public void OnClosePressed(SceneObject clickedButton)
    {
        GameUIController.Instance.OnButtonTap(clickedButton);
        CloseAfterTap();
    }

    public void OnPositivePressed(Button clickedButton) => Answer(clickedButton);

    public void OnNegativePressed(Button clickedButton) => Answer(clickedButton);

    public void OnClose()
    {
        ScreenStack.Instance.GoBack();
        HintFinder.ResumeHints();
    }

    private void Answer(Button clickedButton)
    {
        GameUIController.Instance.OnButtonTap(clickedButton);
        CloseAfterTap();
    }

    private void CloseAfterTap()
    {
        InputController.Instance.DisableInputFor(CloseDelay);
        CallLater(nameof(OnClose), CloseDelay);
    }

    private IEnumerator<Wait> ComeForward()
    {
        yield return Wait.Seconds(1);
        Object.AnchoredPosition3 = new Vector3(0, 0, FrontDepth);
    }

    /// <summary>
    /// The object above the panel slides: up and down, or sideways in a wide window. At 0 the panel is in view.
    /// </summary>
    private static bool IsOutOfPlace(SceneObject? panel)
    {
        if (panel == null || panel.Parent is not { } holder)
            return false;
        var place = holder.AnchoredPosition;
        return (OrientationDetector.IsLandscape ? place.X : place.Y) != 0;
    }
}
