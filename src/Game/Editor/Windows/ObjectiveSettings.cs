namespace Pelloria.Game;

/// <summary>
/// What the button "Reset" in the <see cref="ObjectiveWindow"/> brings back to the values of a new level: the goals,
/// and most of what they ask for. Settings that are not listed here stay as they are, such as the health of the bosses.
/// </summary>
internal static class ObjectiveSettings
{
    internal static readonly string[] Names =
    [
        nameof(EditorLevel.HasScoreGoal),
        nameof(EditorLevel.HasJellyGoal),
        nameof(EditorLevel.HasStoneGoal),
        nameof(EditorLevel.HasTrayGoal),
        nameof(EditorLevel.HasBirdGoal),
        nameof(EditorLevel.HasOrders),
        nameof(EditorLevel.Orders),
        nameof(EditorLevel.OrdersOfFile),
        // What enters
        nameof(EditorLevel.HasIngredientGoal),
        nameof(EditorLevel.IngredientCount),
        nameof(EditorLevel.IngredientEntryColumns),
        nameof(EditorLevel.IngredientExitColumns),
        nameof(EditorLevel.FlowerEntryColumns),
        nameof(EditorLevel.CandyBagEntryColumns),
        nameof(EditorLevel.IceBagExitColumns),
        nameof(EditorLevel.IceBagEntryColumns),
        // Colours by move
        nameof(EditorLevel.HasColourStages),
        nameof(EditorLevel.StageCount),
        nameof(EditorLevel.ColourStages),
        // Bosses
        nameof(EditorLevel.HasFirstBoss),
        nameof(EditorLevel.HasFirstBossColours),
        nameof(EditorLevel.FirstBossColours),
        nameof(EditorLevel.HasFirstFireCondition),
        nameof(EditorLevel.HasSecondBoss),
        nameof(EditorLevel.HasSecondBossColours),
        nameof(EditorLevel.SecondBossColours),
        nameof(EditorLevel.HasSecondFireCondition),
        nameof(EditorLevel.MatchesForFire),
        nameof(EditorLevel.HasSmallRocketDamage),
        nameof(EditorLevel.SmallRocketDamage),
        nameof(EditorLevel.HasLargeRocketDamage),
        nameof(EditorLevel.LargeRocketDamage),
        nameof(EditorLevel.HasBossRockets),
        nameof(EditorLevel.BossRockets),
        nameof(EditorLevel.AreRocketCellsFilled),
        nameof(EditorLevel.IsRocketCoverDouble),
        nameof(EditorLevel.HasWorms),
        // Objects of several cells
        nameof(EditorLevel.HasBirds),
        nameof(EditorLevel.Birds),
        nameof(EditorLevel.AreBirdCellsFilled),
        nameof(EditorLevel.IsBirdGlassDouble),
        nameof(EditorLevel.HasHoneycombs),
        nameof(EditorLevel.Honeycombs),
        nameof(EditorLevel.HasIceCakes),
        nameof(EditorLevel.IceCakes),
        nameof(EditorLevel.HasBigBombRings),
        nameof(EditorLevel.BigBombRings),
        nameof(EditorLevel.BigBombRingSpecials),
        nameof(EditorLevel.BigBombs),
        nameof(EditorLevel.HasCones),
        nameof(EditorLevel.Cones),
    ];
}
