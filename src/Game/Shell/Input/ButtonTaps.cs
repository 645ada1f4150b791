using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Answers taps on the buttons of windows and of the map. A tap counts only while the input is open; it shuts the input
/// for a moment, so that no second tap disturbs what the first one has begun.
/// </summary>
internal static class ButtonTaps
{
    /// <summary>Seconds for which a tap shuts the input.</summary>
    internal const float TapTime = 0.5f;

    /// <summary>
    /// If the tap counts, calls a method of the component a moment later, when the button has been seen to give way.
    /// </summary>
    /// <param name="button">Gets a sparkle; null for buttons without one.</param>
    /// <param name="delay">Seconds until then; usually <see cref="GameUIController.TapDelay"/>.</param>
    /// <returns>Whether the tap counts.</returns>
    public static bool Tap(this Component component, Button? button, string method, float? delay = null)
    {
        if (!TryTap(button))
            return false;
        component.CallLater(method, delay ?? GameUIController.TapDelay);
        return true;
    }

    /// <summary>Answers the tap if it counts: shuts the input and plays the button's sound.</summary>
    /// <param name="button">Gets a sparkle; null for buttons without one.</param>
    /// <param name="inputPause">Seconds until the input opens again. Null: the caller opens it.</param>
    /// <returns>Whether the tap counts.</returns>
    public static bool TryTap(Button? button, float? inputPause = TapTime)
    {
        if (!InputController.IsInputEnabled)
            return false;
        if (inputPause is { } time)
            InputController.Instance.DisableInputFor(time);
        else
            InputController.Instance.DisableInput();
        if (button == null)
            GameUIController.Instance.PlayTapSound();
        else
            GameUIController.Instance.OnButtonTap(button);
        return true;
    }

    /// <summary>
    /// If the tap counts, closes the window a moment later. Every window that calls this has a public method "OnClose".
    /// </summary>
    public static void CloseWithTap(this Component window, Button button) => window.Tap(button, "OnClose");
}
