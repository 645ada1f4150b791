namespace Pelloria.Game;

/// <summary>
/// The window in which players invite friends who don't play yet. <see cref="FacebookPanel"/> has a button for it,
/// which is shown only if there are such friends.
/// </summary>
public sealed class FacebookInviteFriends : FriendRequestWindow
{
    /// <summary>Follows the player's first name, hence the blank.</summary>
    internal const string InviteMessage = $" has invited you to play {BuildSettings.GameName}!";

    protected override string Kind => FriendRequestKind.Invitation;

    protected override string Message => InviteMessage;

    protected override bool IsInvitation => true;
}
