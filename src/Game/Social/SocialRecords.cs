namespace Pelloria.Game;

/// <summary>Somebody who plays too, or the player; and the last level that is open to them.</summary>
public sealed class PlayingFriendsData(string id, string name, int lastlevel = 0)
{
    public string id = id, name = name;

    /// <summary>0 until it is known.</summary>
    public int LastUnlockedLevel = lastlevel;

    /// <summary>Their id in the cloud; empty until it is known.</summary>
    public string uniqueId = "";

    /// <summary>Their picture, once it has been fetched.</summary>
    public string sprite = "";

    public bool isImageDownloaded;

    /// <summary>Without the family name.</summary>
    public string FirstName => name.Split(' ')[0];
}

/// <summary>Somebody who doesn't play yet.</summary>
public sealed class InvitableFriendsData(string id, string name)
{
    public string id = id, name = name, sprite = "";
    public bool isImageDownloaded;
}

/// <summary>What a friend has sent: <see cref="FacebookManager.SendLife"/> or <see cref="FacebookManager.AskLife"/>.</summary>
public sealed record AppRequestsData(string request_id, string sender_uid, string data, string senderName);

/// <summary>Somebody's best score on a level.</summary>
public sealed class FriendsLevelData(string FB_Id, int levelNo, int levelScore, string Unique_Id)
{
    public string FB_Id = FB_Id;
    public int LevelNo = levelNo;
    public int LevelScore = levelScore;
    public string Unique_Id = Unique_Id;
}
