namespace Pelloria.Game;

/// <summary>A friend who doesn't play yet, and can be invited.</summary>
public sealed record InvitableFriend(string Id, string Name, string Sprite = "")
{
    public bool HasPicture => Sprite.Length > 0;
}
