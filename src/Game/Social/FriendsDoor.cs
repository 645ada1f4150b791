namespace Pelloria.Game;

/// <summary>Windows about friends open only for those who are logged in; the others are asked to.</summary>
public static class FriendsDoor
{
    /// <summary>The window that logs the player in.</summary>
    internal const string Connection = "Facebook-Connection";

    public static void Open(string window)
    {
        if (Internet.IsReachable && FacebookManager.instance.isUserLoggedIn()) StackManager.instance.SpawnUIScreen(window);
        else AskToLogIn();
    }

    /// <summary>Without a network the window only says so.</summary>
    public static void AskToLogIn() => StackManager.instance.SpawnUIScreen(Connection);
}
