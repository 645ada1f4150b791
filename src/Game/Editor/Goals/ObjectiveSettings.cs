namespace Pelloria.Game;

/// <summary>
/// What the button "Reset" in the <see cref="ObjectiveWindow"/> gives the values of a new level: the goals, and what
/// they ask for. Whoever adds a goal to that window adds its settings here.
/// </summary>
internal static class ObjectiveSettings
{
    /// <summary>Names of fields of <see cref="EditorLevel"/>.</summary>
    internal static string[] Names => [.. Goals, .. EntriesAndExits, .. Colours, .. Bosses, .. LargeObjects];

    private static readonly string[] Goals =
    [
        nameof(EditorLevel.HasScoreGoal),
        nameof(EditorLevel.HasJellyGoal),
        nameof(EditorLevel.HasStoneGoal),
        nameof(EditorLevel.HasTrayGoal),
        nameof(EditorLevel.HasBirdGoal),
        nameof(EditorLevel.HasIngredientGoal),
        nameof(EditorLevel.IngredientCount),
        nameof(EditorLevel.HasOrders),
        nameof(EditorLevel.Orders),
        nameof(EditorLevel.OrdersOfFile),
    ];

    private static readonly string[] EntriesAndExits =
    [
        nameof(EditorLevel.IngredientEntryColumns),
        nameof(EditorLevel.IngredientExitColumns),
        nameof(EditorLevel.FlowerEntryColumns),
        nameof(EditorLevel.CandyBagEntryColumns),
        nameof(EditorLevel.IceBagExitColumns),
        nameof(EditorLevel.IceBagEntryColumns),
    ];

    /// <summary>The window for colours by move.</summary>
    private static readonly string[] Colours =
    [
        nameof(EditorLevel.HasColourStages),
        nameof(EditorLevel.StageCount),
        nameof(EditorLevel.ColourStages),
    ];

    /// <summary>
    /// The switches of the two bosses, and the windows behind "Bosses". Their health and their attacks stay as they
    /// were typed.
    /// </summary>
    private static readonly string[] Bosses =
    [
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
    ];

    private static readonly string[] LargeObjects =
    [
        nameof(EditorLevel.HasBirds),
        nameof(EditorLevel.Birds),
        nameof(EditorLevel.AreBirdCellsFilled),
        nameof(EditorLevel.IsBirdGlassDouble),
        nameof(EditorLevel.HasHoneycombs),
        nameof(EditorLevel.Honeycombs),
        nameof(EditorLevel.HasIceCakes),
        nameof(EditorLevel.IceCakes),
        nameof(EditorLevel.HasSlottedBombs),
        nameof(EditorLevel.SlottedBombs),
        nameof(EditorLevel.SlottedBombSpecials),
        nameof(EditorLevel.HasCones),
        nameof(EditorLevel.Cones),
        // Designers are used to it that big bombs keep their switch, and worms what was typed for them.
        nameof(EditorLevel.BigBombs),
        nameof(EditorLevel.HasWorms),
    ];
}
