namespace Pelloria.Game;

/// <summary>
/// Conditions under which a player of the telephone editions gets other forms of the levels. The cloud stores these
/// names, in which LQ means "up to", GT "above" and GQ "or more".
/// </summary>
public enum LevelLoadCondition
{
    /// <summary>A paying player, up to level 50.</summary>
    Paying_Level_LQ_50 = 1,

    /// <summary>Anybody at level 23.</summary>
    Level_23 = 2,

    /// <summary>A player who has never paid, after level 50.</summary>
    Non_Paying_Level_GT_50 = 3,

    /// <summary>A player who has never paid, and has lost a level 70 times or more.</summary>
    Non_Paying_Level_Retry_GQ_70 = 4,
}
