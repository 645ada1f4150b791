namespace Pelloria.Game;

/// <summary>Opens windows about friends for players who are logged in, and asks all others to log in first.</summary>
public static class LoginGate
{
    /// <summary>The window that logs the player in.</summary>
    internal const string LoginWindow = "Facebook-Connection";

    public static void Open(string window)
    {
        if (Internet.IsReachable && FacebookManager.Instance.IsLoggedIn())
            ScreenStack.Instance.OpenScreen(window);
        else
            OpenLogin(window);
    }

    /// <summary>Opens the window that logs the player in. Without a network it only says that there is none.</summary>
    /// <param name="next">The window that the player wanted: it opens after the login. Empty for none.</param>
    public static void OpenLogin(string next = "")
    {
        if (ScreenStack.Instance.OpenScreen(LoginWindow) is { } window)
            window.Require<FacebookLoginWindow>().OpenAfterLogin(next);
    }
}
