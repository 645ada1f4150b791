namespace Pelloria.Game;

/// <summary>The window in which players ask friends for lives.</summary>
public sealed class FacebookAskForLives : FriendRequestWindow
{
    protected override string Kind => FriendRequestKind.WishForLife;

    protected override string Message => " has asked you to send life. True friend always helps!";
}
