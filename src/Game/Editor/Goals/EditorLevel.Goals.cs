namespace Pelloria.Game;

/// <summary>What the player has to do in a level, in the level editor.</summary>
public sealed partial class EditorLevel
{
    /// <summary>A save fills this in if no score was typed.</summary>
    internal const string DefaultTargetScore = "1000";

    /// <summary>Only levels without any other goal ask for points. A save sets this.</summary>
    public bool HasScoreGoal;

    public string TargetScore = "0";
    public bool HasJellyGoal;
    public bool HasStoneGoal;
    public bool HasTrayGoal;
    public bool HasFirstBoss;
    public bool HasSecondBoss;

    public bool HasIngredientGoal;
    public string IngredientCount = "";

    /// <summary>The columns through which ingredients leave the board: "2,5".</summary>
    public string IngredientExitColumns = "";

    /// <summary>The columns in which ingredients enter.</summary>
    public string IngredientEntryColumns = "";

    /// <summary>
    /// The goal asks for dolls, which come from matched flowers. No window has it, but levels that have it keep it.
    /// </summary>
    public bool HasFlowerGoal;

    public string DollCount = "0";
    public string FlowerEntryColumns = "";

    /// <summary>The columns in which candy bags enter.</summary>
    public string CandyBagEntryColumns = "";
}
