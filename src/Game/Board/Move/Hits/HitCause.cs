namespace Pelloria.Game;

/// <summary>
/// What hits a cell, and how far the hit reaches. Many things bring other points for a match than for a blast, and some
/// react only to a few of these.
/// </summary>
public sealed record HitCause
{
    /// <summary>Reaches the cell and the sticks at its edges, but not the cells beside it.</summary>
    public static readonly HitCause Blast = new();

    public static readonly HitCause Hammer = new() { ByHammer = true };

    /// <summary>Two specials that the player has swapped. Some things feel only what his swaps do.</summary>
    public static readonly HitCause Combination = new() { BySwap = true };

    /// <summary>A match that no swap has made. It also hits the cells beside it.</summary>
    public static readonly HitCause Match = new() { FromMatch = true, ReachesNeighbours = true };

    public static readonly HitCause SwapMatch = Match with { BySwap = true };

    /// <summary>A match on the cell beside: it takes a layer off the cover, and goes no further.</summary>
    public static readonly HitCause MatchBeside = new() { FromMatch = true, ReachesSticks = false };

    public bool FromMatch { get; private init; }

    /// <summary>The player's own swap has done it.</summary>
    public bool BySwap { get; private init; }

    public bool ByHammer { get; private init; }

    public bool ReachesNeighbours { get; private init; }

    /// <summary>
    /// The sticks at the edges of the cell are hit as well. Only <see cref="MatchBeside"/> and <see cref="AsMatch"/>
    /// spare them.
    /// </summary>
    public bool ReachesSticks { get; private init; } = true;

    /// <summary>
    /// The same cause, but it counts as a match: what it hits reacts, and brings points, as in one. A match stays what
    /// it is.
    /// </summary>
    internal HitCause AsMatch() => FromMatch ? this : this with { FromMatch = true, ReachesSticks = false };
}
