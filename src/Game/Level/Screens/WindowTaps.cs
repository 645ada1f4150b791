using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Answers taps on the buttons of windows. A tap counts only while the input is open; it shuts the input for a moment,
/// so that no second tap disturbs what the first one has begun.
/// </summary>
internal static class WindowTaps
{
    /// <summary>Seconds for which a tap shuts the input.</summary>
    private const float TapTime = 0.5f;

    /// <summary>The alpha of a button that can't be pressed now.</summary>
    private const float PaleAlpha = 0.6f;

    /// <summary>
    /// If the tap counts, calls a method of the window a moment later, when the button has been seen to give way.
    /// </summary>
    /// <param name="delay">Seconds until then; usually <see cref="GameUIController.TapDelay"/>.</param>
    public static void Tap(this Component window, Button button, string method, float? delay = null)
    {
        if (TryTap(button))
            window.CallLater(method, delay ?? GameUIController.TapDelay);
    }

    /// <summary>Answers the tap if it counts: shuts the input and plays the button's sound.</summary>
    /// <param name="shutFor">Seconds until the input opens again. Null: the caller opens it.</param>
    /// <returns>Whether the tap counts.</returns>
    public static bool TryTap(Button button, float? shutFor = TapTime)
    {
        if (!InputController.IsInputEnabled)
            return false;
        if (shutFor is { } time)
            InputController.Instance.DisableInputFor(time);
        else
            InputController.Instance.DisableInput();
        GameUIController.Instance.OnButtonTap(button);
        return true;
    }

    /// <summary>
    /// If the tap counts, closes the window a moment later. Every window that calls this has a public method "OnClose".
    /// </summary>
    public static void CloseWithTap(this Component window, Button button) => window.Tap(button, "OnClose");

    /// <summary>Makes a button react to taps, or not. Then it is pale.</summary>
    public static void SetUsable(this Button button, bool isOn)
    {
        button.Interactable = isOn;
        button.Object.GetOrAdd<GroupAlpha>().Alpha = isOn ? 1 : PaleAlpha;
    }

    /// <summary>
    /// The same for all buttons of a window. While the window opens, it has to wait for <see cref="IWindow.OnOpened"/>:
    /// before that, the buttons would lose their entrance.
    /// </summary>
    public static void SetAllUsable(this Component window, bool isOn)
    {
        // Whole rows of lists are buttons, too, but don't look like buttons.
        var buttons = window.Object.GetAllBelow<Button>(withInactive: true).Where(button => button.PressedLook);
        foreach (var button in buttons)
            button.SetUsable(isOn);
    }

    /// <summary>
    /// Keeps the buttons of a window pale until the input is open again, so that the player sees why taps do nothing.
    /// </summary>
    public static IEnumerator<Wait> PaleWhileShut(this Component window)
    {
        window.SetAllUsable(false);
        try
        {
            while (!InputController.IsInputEnabled)
                yield return Wait.Frame;
        }
        finally
        {
            window.SetAllUsable(true);
        }
    }
}
