namespace Pelloria.Game;

/// <summary>Asks whether the player really wants to log out of the friends' network.</summary>
public sealed class FacebookLogoutMessage : LogoutMessage
{
    protected override void LogOut() => FacebookManager.Instance.Logout();
}
