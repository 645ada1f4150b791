using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows the player a message with a title; <see cref="ScreenStack.ShowMessage"/> opens it. A level below it waits. All
/// buttons just close it.
/// </summary>
public sealed class CommonPopup : Component, IWindow
{
    private const float CloseDelay = 0.5f;

    public TextView? TitleText,
        ContentText;

    bool IWindow.PausesLevel => true;

    /// <summary>The level has waited for this window. If its powers have slid out of view, they come back.</summary>
    protected override void OnDisable()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.ShowPowerPanel();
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
        ScreenStack.Instance.RequestCloseTop();
        HintFinder.ResumeHints();
    }

    private void CloseAfterTap()
    {
        InputController.Instance.DisableInputFor(CloseDelay);
        CallLater(nameof(OnClose), CloseDelay);
    }
}
