using System.Text.Json.Serialization;

namespace Pelloria.Game;

/// <summary>
/// A face, and the number under which a player's choice is stored. So no face may ever get another one.
/// </summary>
public sealed class AvatarImage
{
    [JsonPropertyName("avatarId")]
    public int Id;

    [JsonPropertyName("sprite")]
    public string Sprite = "";
}

/// <summary>The faces that a player can choose from, as content/data/UserAvatar holds them.</summary>
public sealed class AvatarSet
{
    [JsonPropertyName("lst_avatarImages")]
    public List<AvatarImage> Images = [];
}
