namespace Pelloria.Game;

/// <summary>A face, and the number under which a player's choice is stored.</summary>
public sealed class AvatarImage
{
    public int avatarId;
    public string sprite = "";
}

/// <summary>The faces that a player can choose from, as content/data/UserAvatar holds them.</summary>
public sealed class AvatarSet
{
    public List<AvatarImage> lst_avatarImages = [];
}
