namespace Pelloria.Game;

public sealed class AvatarImage
{
    public int avatarId;
    public string sprite = "";
}

/// <summary>Content of "UserAvatar": the faces a player can choose from.</summary>
public sealed class AvatarSet
{
    public List<AvatarImage> lst_avatarImages = [];
}
