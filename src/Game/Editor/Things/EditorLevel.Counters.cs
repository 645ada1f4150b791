namespace Pelloria.Game;

/// <summary>
/// Counters in the level editor. They go down with every move. At 0 a small one leaves an obstacle behind, and a big
/// one a line of stones.
/// </summary>
public sealed partial class EditorLevel
{
    /// <summary>The number with which each small counter on the board begins: "5,3" for two of them.</summary>
    public string CounterStartCounts = "0";

    /// <summary>The same for big counters.</summary>
    public string BigCounterStartCounts = "0";

    public bool HasCounterSurprises;

    /// <summary>
    /// What small counters leave behind, by the numbers of <see cref="Obstacles.OfCounters"/>. Bad bugs go by it, too,
    /// but leave a sweet in place of what only counters bring.
    /// </summary>
    public readonly List<ChanceSettings> CounterSurprises = ListOf<ChanceSettings>(Obstacles.OfCounters.Length);

    /// <summary>
    /// Ways in which big counters lay their stones, by their numbers in documents: 1 is across, 2 down. No window shows
    /// 0.
    /// </summary>
    public readonly List<ChanceSettings> StoneDirections = ListOf<ChanceSettings>(3);
}
