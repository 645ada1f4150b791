using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Windows about friends open only for those who are logged in; the others are asked to.</summary>
public static class FriendsDoor
{
    private const string Connection = "Facebook-Connection";

    public static void Open(string window)
    {
        var isOnline = Internet.IsReachable;
        var opened = StackManager.instance.SpawnUIScreen(isOnline && FacebookManager.instance.isUserLoggedIn() ? window : Connection, false);
        if (!isOnline && opened != null && opened.Get<LoginToFacebook>() is { } connection) connection.isConnectionCalled = false;
    }
}

/// <summary>Asks the player to log in.</summary>
public sealed class LoginToFacebook : Component
{
    public bool isConnectionCalled = true;
}
