using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the player a message with a title; <see cref="ScreenStack.ShowMessage"/> opens it. A level below it waits. All
/// buttons just close it.
/// </summary>
public sealed class CommonPopup : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    /// <summary>Seconds after which the window has come in.</summary>
    private const float EntranceTime = 1;

    /// <summary>Other windows lie at -600 and -700; less is nearer to the player.</summary>
    private const float FrontDepth = -1500;

    public TextView? TitleText,
        ContentText;
    public Button? PositiveButton,
        NegativeButton,
        CloseButton;

    protected override void OnCreate() => StartRoutine(ComeForward());

    bool IWindow.HoldsLevel => true;

    /// <summary>The level has waited for this window. If its powers have slid out of view, they come back.</summary>
    protected override void OnDisable()
    {
        var level = LevelScreen.Instance;
        if (level != null && HasSlidOut(level.PowerPanelBottom))
            level.ShowPowerPanel();
    }

    public void OnPositivePressed(Button clickedButton)
    {
        GameUIController.Instance.OnButtonTap(clickedButton);
        CloseAfterTap();
    }

    public void OnNegativePressed(Button clickedButton) => OnPositivePressed(clickedButton);

    /// <summary>The cross: without the sparkle that the other buttons have.</summary>
    public void OnClosePressed(SceneObject clickedButton)
    {
        GameUIController.Instance.PlayTapSound(clickedButton);
        CloseAfterTap();
    }

    public void OnClose()
    {
        ScreenStack.Instance.GoBack();
        HintFinder.ResumeHints();
    }

    private void CloseAfterTap()
    {
        InputController.Instance.DisableInputFor(CloseDelay);
        CallLater(nameof(OnClose), CloseDelay);
    }

    private IEnumerator<Wait> ComeForward()
    {
        yield return Wait.Seconds(EntranceTime);
        Object.AnchoredPosition3 = new Vector3(0, 0, FrontDepth);
    }

    /// <summary>What slides is the object above the panel. At 0 the panel is in view.</summary>
    private static bool HasSlidOut(SceneObject? panel)
    {
        if (panel == null || panel.Parent is not { } slider)
            return false;
        var slidesSideways = OrientationDetector.IsLandscape;
        return (slidesSideways ? slider.AnchoredPosition.X : slider.AnchoredPosition.Y) != 0;
    }
}
