using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the buttons of windows have in common.</summary>
internal static class WindowTaps
{
    private const float TapTime = 0.5f, ShutAlpha = 0.6f;

    /// <summary>Answers a tap on a button of a window and calls the window's method a moment later.</summary>
    public static void Tap(this Component window, Button button, string method, float? delay = null)
    {
        if (TryTap(button)) window.CallLater(method, delay ?? GameUIController.TapDelay);
    }

    /// <summary>Shuts the input, for a moment or until somebody opens it.</summary>
    /// <returns>Whether the tap counts.</returns>
    public static bool TryTap(Button button, float? shutFor = TapTime)
    {
        if (!InputController.IsInputEnabled) return false;
        if (shutFor is { } time) InputController.Instance.DisableInputFor(time);
        else InputController.Instance.DisableInput();
        GameUIController.Instance.OnButtonTap(button);
        return true;
    }

    public static void CloseWithTap(this Component window, Button button, string method) =>
        window.Tap(button, method);

    /// <summary>A button that may not be pressed yet is pale.</summary>
    public static void SetUsable(this Button button, bool isOn)
    {
        button.Interactable = isOn;
        button.Object.GetOrAdd<GroupAlpha>().Alpha = isOn ? 1 : ShutAlpha;
    }

    /// <summary>All buttons of a window. While it opens this is for <see cref="IWindow.OnOpened"/>: any earlier, they would lose their entrance.</summary>
    public static void SetAllUsable(this Component window, bool isOn)
    {
        // A row of a list can be pressed, too, but doesn't look so.
        foreach (var button in window.Object.GetAllBelow<Button>(true).Where(button => button.PressedLook)) button.SetUsable(isOn);
    }

    /// <summary>Where taps do nothing for a while, the buttons say so.</summary>
    public static IEnumerator<Wait> PaleWhileShut(this Component window)
    {
        window.SetAllUsable(false);
        try
        {
            while (!InputController.IsInputEnabled) yield return Wait.Frame;
        }
        finally
        {
            window.SetAllUsable(true);
        }
    }
}
