namespace Pelloria.Game;

/// <summary>
/// Conditions under which other editions of the game give a player other forms of the levels: by what the player has
/// paid, the level that was reached, and the tries that were lost. The cloud stores these names. In them, LQ stands for
/// "at most", GT for "more than", and GQ for "at least".
/// </summary>
public enum LevelLoadCondition
{
    Paying_Level_LQ_50 = 1,
    Level_23 = 2,
    Non_Paying_Level_GT_50 = 3,
    Non_Paying_Level_Retry_GQ_70 = 4,
}
