using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the buttons around the map have in common: how they answer a tap, and how they open a window.
/// </summary>
internal static class MapTaps
{
    /// <summary>Seconds for which a tap shuts the input.</summary>
    internal const float InputPause = 0.5f;

    /// <summary>Plays the sound of a tap, and shuts the input for a moment.</summary>
    /// <param name="button">Gets a sparkle; null for buttons without one.</param>
    /// <returns>Whether the tap counts.</returns>
    public static bool TryTap(Button? button)
    {
        if (!InputController.IsInputEnabled)
            return false;
        if (button == null)
            GameUIController.Instance.PlayTapSound();
        else
            GameUIController.Instance.OnButtonTap(button);
        InputController.Instance.DisableInputFor(InputPause);
        return true;
    }

    /// <summary>If the tap counts, calls a method of the component a moment later.</summary>
    /// <param name="delay">Seconds until then; null for the usual ones.</param>
    /// <returns>Whether the tap counts.</returns>
    public static bool TapOnMap(this Component component, Button? button, string method, float? delay = null)
    {
        if (!TryTap(button))
            return false;
        component.CallLater(method, delay ?? GameUIController.TapDelay);
        return true;
    }

    /// <summary>Opens a window, unless another one has opened by itself since the tap.</summary>
    public static void OpenWindow(string window)
    {
        if (MapController.IsMapOnTop)
            ScreenStack.Instance.OpenScreen(window);
    }

    /// <summary>Tells the player if the internet cannot be reached.</summary>
    /// <returns>Whether it can.</returns>
    public static bool RequireInternet()
    {
        if (!Internet.IsReachable)
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", isOnTop: true);
        return Internet.IsReachable;
    }

    /// <summary>Hides the red mark of news on a button, once the player has tapped it.</summary>
    /// <param name="keys">Settings keys that say so, each set to 1.</param>
    public static void HideBadge(Button button, params ReadOnlySpan<string> keys)
    {
        foreach (var key in keys)
            Settings.SetInt(key, 1);
        if (button.Object.Get<NewsBadge>() is { } badge)
            badge.HideBadge();
    }
}
