using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Opens the shop in place of a window that comes back afterwards.</summary>
internal static class WindowBehindShop
{
    /// <summary>Hides the window until the player is back from the shop. Then it starts over.</summary>
    /// <param name="name">The window's name, for the shop's reports.</param>
    internal static void HideDuringShop(SceneObject window, string name)
    {
        // It stays in the stack of windows, and is on top again when the shop closes.
        window.SetActive(false);
        ShopScreen.Open(name);
        // A routine of the window would end while it is hidden.
        ScreenStack.Instance.StartRoutine(ShowAgain(window));
    }

    private static IEnumerator<Wait> ShowAgain(SceneObject window)
    {
        while (window != null && ScreenStack.Instance.PeekScreen() != window)
            yield return Wait.Frame;
        if (window != null)
            window.SetActive(true);
    }
}
