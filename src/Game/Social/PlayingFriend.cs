namespace Pelloria.Game;

/// <summary>A friend who plays, too, or the player: what is known of them is filled in as it is fetched.</summary>
public sealed class PlayingFriend(string id, string name)
{
    public string Id => id;

    public string Name => name;

    /// <summary>The last level that is open to the friend. 0 until it is known, and for the player.</summary>
    public int LastUnlockedLevel { get; private set; }

    /// <summary>The friend's id in the cloud; empty until it is known, and for the player.</summary>
    public string PlayerId { get; private set; } = "";

    /// <summary>Name of the friend's picture; empty until it has been fetched.</summary>
    public string Sprite { get; private set; } = "";

    public bool HasPicture => Sprite.Length > 0;

    /// <summary>Without the family name.</summary>
    public string FirstName => Name.Split(' ')[0];

    internal void SetProgress(string playerId, int lastUnlockedLevel) =>
        (PlayerId, LastUnlockedLevel) = (playerId, lastUnlockedLevel);

    internal void SetPicture(string picture) => Sprite = picture;
}
