namespace Pelloria.Game;

/// <summary>What players can send to friends, by the names under which their network stores it.</summary>
public static class FriendRequestKind
{
    public const string Life = "send_life",
        WishForLife = "ask_life",
        Invitation = "invite";
}
