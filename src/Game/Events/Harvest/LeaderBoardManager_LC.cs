namespace Pelloria.Game;

/// <summary>The list of those who won a level.</summary>
public sealed class LeaderBoardManager_LC : Singleton<LeaderBoardManager_LC>
{
    public void GetLevelDetailsOnlevelStart(int level)
    {
    }
}
