namespace Pelloria.Game;

/// <summary>One of the goals in the element "Objectives", which says "True" or "False" for each of them.</summary>
/// <param name="Switch">The level's field that switches this goal on: it can be read and set.</param>
/// <param name="Objects">What the level must have for this goal; null if the switch is enough.</param>
internal sealed record LevelObjective(FlagRef Switch, LargeObjectKind? Objects = null)
{
    /// <summary>In the order of their numbers in the game (<see cref="Objective"/>).</summary>
    internal static readonly LevelObjective[] All =
    [
        new(level => ref level.HasScoreGoal),
        new(level => ref level.HasJellyGoal),
        new(level => ref level.HasOrders),
        new(level => ref level.HasStoneGoal),
        new(level => ref level.HasBirds, LargeObjectKinds.Birds),
        new(level => ref level.HasIngredientGoal),
        new(level => ref level.HasTrayGoal),
        new(level => ref level.HasFlowerGoal),
        new(level => ref level.HasFirstBoss),
        new(level => ref level.HasBossRockets, LargeObjectKinds.BossRockets),
        new(level => ref level.HasSecondBoss),
    ];

    internal bool IsSaved(EditorLevel level, SavedBoard board) =>
        Objects is null ? Switch(level) : Objects.SavedIn(level, board).Count > 0;
}
