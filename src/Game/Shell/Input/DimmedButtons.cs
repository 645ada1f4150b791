using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Makes buttons pale while they can't be pressed, so that the player sees why taps do nothing.</summary>
internal static class DimmedButtons
{
    private const float DimmedAlpha = 0.6f;

    /// <summary>Makes a button react to taps, or turns it off and pale.</summary>
    public static void SetUsable(this Button button, bool isOn)
    {
        button.Interactable = isOn;
        button.Object.GetOrAdd<GroupAlpha>().Alpha = isOn ? 1 : DimmedAlpha;
    }

    /// <summary>
    /// The same for all buttons of a window. While the window opens, it has to wait for <see cref="IWindow.OnOpened"/>:
    /// before that, it would let the buttons grow instead of fading in.
    /// </summary>
    public static void SetAllUsable(this Component window, bool isOn)
    {
        // Whole rows of lists are buttons, too, but don't look like buttons.
        var buttons = window.Object.GetAllInChildren<Button>(withInactive: true).Where(button => button.PressedLook);
        foreach (var button in buttons)
            button.SetUsable(isOn);
    }

    /// <summary>
    /// Keeps the buttons of a window pale until the input is open again. Then all of them can be pressed.
    /// </summary>
    public static IEnumerator<Wait> DimWhileInputDisabled(this Component window)
    {
        window.SetAllUsable(isOn: false);
        try
        {
            while (!InputController.IsInputEnabled)
                yield return Wait.Frame;
        }
        finally
        {
            window.SetAllUsable(isOn: true);
        }
    }
}
