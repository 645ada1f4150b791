namespace Pelloria.Game;

/// <summary>Somebody who plays too, or the player; and the last level that is open to them.</summary>
public sealed class PlayingFriend(string id, string name, int lastlevel = 0)
{
    public string Id = id, Name = name;

    /// <summary>0 until it is known.</summary>
    public int LastUnlockedLevel = lastlevel;

    /// <summary>Their id in the cloud; empty until it is known.</summary>
    public string PlayerId = "";

    /// <summary>Their picture, once it has been fetched.</summary>
    public string Sprite = "";

    public bool HasPicture;

    /// <summary>Without the family name.</summary>
    public string FirstName => Name.Split(' ')[0];
}

/// <summary>Somebody who doesn't play yet.</summary>
public sealed class InvitableFriend(string id, string name)
{
    public string Id = id, Name = name, Sprite = "";
    public bool HasPicture;
}

/// <summary>What a friend has sent: <see cref="FacebookManager.SendLife"/> or <see cref="FacebookManager.AskLife"/>.</summary>
public sealed record AppRequest(string Id, string SenderId, string Data, string SenderName);

/// <summary>Somebody's best score on a level.</summary>
public sealed class FriendScore(string facebookId, int levelNumber, int levelScore, string playerId)
{
    public string FacebookId = facebookId;
    public int LevelNumber = levelNumber;
    public int BestScore = levelScore;
    public string PlayerId = playerId;
}
