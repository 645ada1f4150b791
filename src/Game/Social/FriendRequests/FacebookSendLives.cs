namespace Pelloria.Game;

/// <summary>The window in which players send lives to friends.</summary>
public sealed class FacebookSendLives : FriendRequestWindow
{
    /// <summary>
    /// Follows the player's first name, hence the blank. Other windows that send a life write the same.
    /// </summary>
    internal const string LifeMessage = $" Sent You A Life In {BuildSettings.GameName}!";

    protected override string Kind => FriendRequestKind.Life;

    protected override string Message => LifeMessage;
}
