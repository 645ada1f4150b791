using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the buttons around the map have in common after a tap (<see cref="ButtonTaps"/>): how they open a window, and
/// what may keep them from it.
/// </summary>
internal static class MapTaps
{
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
            ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");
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
