namespace Pelloria.Game;

/// <summary>The player's social network. Until a login exists, nobody is logged in.</summary>
public sealed class FacebookManager : QuietService<FacebookManager>
{
    public string MeId = "";
    public string MeName = "";
    public List<PlayingFriendsData> lstPlayingFriendsData = [];

    /// <summary>Best scores of the player and friends.</summary>
    public List<FriendsLevelData> lstFriendsLevelData = [];

    public static FacebookManager instance => Instance;

    public bool isUserLoggedIn() => MeId.Length > 0;
}

/// <summary>Somebody's best score on a level.</summary>
public sealed class FriendsLevelData(string FB_Id, int levelNo, int levelScore, string Unique_Id)
{
    public string FB_Id = FB_Id;
    public int LevelNo = levelNo;
    public int LevelScore = levelScore;
    public string Unique_Id = Unique_Id;
}

/// <summary>Somebody who plays too, and the last level that is open to them.</summary>
public sealed class PlayingFriendsData(string id, string name, int lastlevel)
{
    public string id = id, name = name;
    public int LastUnlockedLevel = lastlevel;
}
