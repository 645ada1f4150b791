namespace Pelloria.Game;

/// <summary>
/// Counters in the level editor. They go down with every move. At 0 a small one leaves an obstacle behind, and a big
/// one a line of stones.
/// </summary>
public sealed partial class EditorLevel
{
    public string CounterStartCounts = "0";
    public string BigCounterStartCounts = "0";

    public bool HasCounterSurprises;

    /// <summary>
    /// What small counters leave behind, and bad bugs as well, by the numbers of <see cref="Obstacles.OfCounters"/>.
    /// </summary>
    public readonly List<ChanceSettings> CounterSurprises = ListOf<ChanceSettings>(Obstacles.OfCounters.Length);

    /// <summary>Ways in which big counters lay their stones: entry 1 is across, entry 2 down.</summary>
    public readonly List<ChanceSettings> StoneDirections = ListOf<ChanceSettings>(3);
}
