namespace Pelloria.Game;

/// <summary>Announces three gift boxes on coming levels.</summary>
public sealed class LevelGiftEventRow : NumberedEventRow
{
    public int UserLimit;

    /// <summary>How many levels ahead the box of wood, silver and gold may stand: "7_10" means 7, 8 or 9.</summary>
    public string Level_CapLimit_1 = "",
        Level_CapLimit_2 = "",
        Level_CapLimit_3 = "";

    /// <summary>Players who have opened so many of the boxes.</summary>
    public int Gifts_3_Completed,
        Gifts_2_Completed,
        Gifts_1_Completed;

    public float Duration;
}
