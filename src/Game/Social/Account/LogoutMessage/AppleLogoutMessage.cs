namespace Pelloria.Game;

/// <summary>
/// Asks whether the player really wants to log out of their account with Apple. Only telephone editions have such
/// accounts: here the window just closes.
/// </summary>
public sealed class AppleLogoutMessage : LogoutMessage
{
    protected override void LogOut() { }
}
