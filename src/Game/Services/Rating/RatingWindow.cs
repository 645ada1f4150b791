using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Base of the windows that ask players for their opinion of the game. Most tell <see cref="RatingManager"/> the answer
/// only when they have closed, because the back key closes them, too: without a button, but not without an answer.
/// </summary>
public abstract class RatingWindow : Component, IWindow
{
    /// <summary>Nearer than ordinary windows.</summary>
    private const float FrontDepth = -700;

    protected const float ActionDelay = 0.4f;

    /// <summary>
    /// Seconds until a window that opens by itself comes to the front. If its opener has disabled the input, taps act
    /// from then on.
    /// </summary>
    protected const float SettleTime = 1;

    public void CloseWindow() => ScreenStack.Instance.Close(Object);

    /// <summary>For a window that opens by itself: to be called once it has settled.</summary>
    public void MoveToFrontAndTakeInput()
    {
        Object.LocalPosition = Object.LocalPosition with { Z = FrontDepth };
        InputController.Instance.EnableInput();
    }

    public virtual void OnClosed() { }

    protected static void OpenStore() => PlayerFeedback.RequestRating();

    /// <summary>Answers a tap on a button, and calls a method of the window after the delay.</summary>
    /// <param name="action">The name of the method, which has no parameters.</param>
    /// <returns>Whether the tap counts.</returns>
    protected bool TryPress(Button button, string action, float delay = ActionDelay)
    {
        if (!ButtonTaps.TryTap(button))
            return false;
        CallLater(action, delay);
        return true;
    }
}
