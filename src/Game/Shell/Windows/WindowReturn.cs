using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings a window back that has made room for another (<see cref="ScreenStack.SuspendTopWindow"/>): once the screen
/// that lay below it is on top again.
/// </summary>
internal static class WindowReturn
{
    /// <summary>Seconds for which the screen below has to be on top before the window comes back.</summary>
    private const float Delay = 0.5f;

    /// <param name="below">The screen that lay below the window. If it is left, the window doesn't come back.</param>
    /// <param name="back">Opens the window anew.</param>
    /// <param name="isSettled">Whether the window is needed no more. Null: it comes back in any case.</param>
    internal static IEnumerator<Wait> ReopenOver(SceneObject below, Action back, Func<bool>? isSettled)
    {
        var stack = ScreenStack.Instance;
        // One window may open right after another has closed: the screen below has to be on top for a while.
        var onTopFor = 0f;
        while (onTopFor < Delay)
        {
            yield return Wait.Frame;
            if (!stack.IsOpen(below) || isSettled?.Invoke() == true)
                yield break;

            // Without the darkness the screen below would flash up before the window is back.
            if (stack.PeekScreen() == below)
                Darkness.StayFor(Delay - onTopFor);
            else
                onTopFor = 0;
            onTopFor += Clock.StepTime;
        }

        back();
    }
}
