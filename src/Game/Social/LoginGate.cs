namespace Pelloria.Game;

/// <summary>Windows about friends open only for those who are logged in; the others are asked to.</summary>
public static class LoginGate
{
    /// <summary>The window that logs the player in.</summary>
    internal const string Connection = "Facebook-Connection";

    public static void Open(string window)
    {
        if (Internet.IsReachable && FacebookManager.Instance.IsLoggedIn()) ScreenStack.Instance.OpenScreen(window);
        else AskToLogIn(window);
    }

    /// <summary>Without a network the window only says so.</summary>
    /// <param name="next">The window that the player wanted: it follows the login.</param>
    public static void AskToLogIn(string next = "")
    {
        if (ScreenStack.Instance.OpenScreen(Connection) is { } window) window.Require<FacebookLoginWindow>().LeadTo(next);
    }
}
