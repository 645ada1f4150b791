using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Announces three gift boxes on coming levels. <see cref="NumberedEventRow.Rewards"/> has one list each.
/// </summary>
public sealed class LevelGiftEventRow : NumberedEventRow
{
    /// <summary>
    /// How many levels ahead the one lies that earns the box of wood: "7_10" means 7, 8 or 9, but not 10. The box
    /// stands one level further on.
    /// </summary>
    [Column("Level_CapLimit_1")]
    public string WoodLevels = "";

    /// <summary>The same for the box of silver.</summary>
    [Column("Level_CapLimit_2")]
    public string SilverLevels = "";

    /// <summary>The same for the box of gold.</summary>
    [Column("Level_CapLimit_3")]
    public string GoldLevels = "";
}
