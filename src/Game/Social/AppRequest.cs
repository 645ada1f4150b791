namespace Pelloria.Game;

/// <summary>
/// What a friend has sent.
/// </summary>
/// <param name="Kind"><see cref="FriendRequestKind.Life"/> or <see cref="FriendRequestKind.WishForLife"/>.</param>
public sealed record AppRequest(string Id, string SenderId, string Kind, string SenderName);
