using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Windows about friends open only for those who are logged in; the others are asked to.</summary>
public static class FriendsDoor
{
    private const string Connection = "Facebook-Connection";

    public static void Open(string window)
    {
        if (Internet.IsReachable && FacebookManager.instance.isUserLoggedIn()) StackManager.instance.SpawnUIScreen(window, false);
        else AskToLogIn();
    }

    /// <summary>Without a network the window only says so.</summary>
    public static void AskToLogIn()
    {
        var window = StackManager.instance.SpawnUIScreen(Connection, false);
        if (!Internet.IsReachable && window != null && window.Get<LoginToFacebook>() is { } connection) connection.isConnectionCalled = false;
    }
}

/// <summary>Asks the player to log in.</summary>
public sealed class LoginToFacebook : Component
{
    public bool isConnectionCalled = true;
}
