namespace Pelloria.Game;

/// <summary>How far a friend, or the player, has come on one level.</summary>
public sealed class FriendsLevelData(string FB_Id, int levelNo, int levelScore, string Unique_Id)
{
    public string FB_Id = FB_Id;
    public int LevelNo = levelNo;
    public int LevelScore = levelScore;
    public string Unique_Id = Unique_Id;
}

/// <summary>A friend who plays too, or the player, and the last level that is open to them.</summary>
public sealed class PlayingFriendsData(string id, string name, int lastlevel)
{
    public string id = id, name = name;
    public int LastUnlockedLevel = lastlevel;
}
