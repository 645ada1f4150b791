namespace Pelloria.Game;

/// <summary>What a friend has sent.</summary>
/// <param name="Kind">One of <see cref="FriendRequestKind"/>.</param>
public sealed record ReceivedRequest(string Id, string SenderId, string Kind, string SenderName)
{
    internal bool IsLife => Kind == FriendRequestKind.Life;

    internal bool IsWishForLife => Kind == FriendRequestKind.WishForLife;
}
