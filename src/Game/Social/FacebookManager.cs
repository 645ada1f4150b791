namespace Pelloria.Game;

/// <summary>The player's social network. Until a login exists, nobody is logged in.</summary>
public sealed class FacebookManager : QuietService<FacebookManager>
{
    public string MeId = "";
    public string MeName = "";
    public List<FriendsLevelData> lstFriendsLevelData = [];
    public List<PlayingFriendsData> lstPlayingFriendsData = [];

    public static FacebookManager instance => Instance;

    public bool isUserLoggedIn() => MeId.Length > 0;
}
