namespace Pelloria.Game;

/// <summary>
/// The window in which players invite friends who don't play yet.
/// </summary>
public sealed class FacebookInviteFriends : FriendRequestWindow
{
    /// <summary>Whether any button leads to this window. Other editions have such buttons.</summary>
    public static bool IsOffered => false;

    /// <summary>Follows the player's first name.</summary>
    internal const string InviteMessage = " has invited you to play Pelloria!";

    protected override string Kind => FriendRequestKind.Invitation;

    protected override string Message => InviteMessage;

    protected override bool IsForPlayers => false;
}
