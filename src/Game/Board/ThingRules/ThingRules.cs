using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// All that the board knows of a kind of pieces: what they are like, what a hit does to them, and how levels place and
/// order them. Each thing has its rules at the end of its file, and <see cref="ThingKinds"/> is the table of them.
/// </summary>
/// <param name="Traits">What several kinds have in common, such as that they can be swapped.</param>
internal sealed record ThingRules(Trait Traits)
{
    /// <summary>
    /// What happens when its own cell is matched, blasted or struck. Without a rule the piece stays where it is.
    /// </summary>
    internal HitRule? Hit { get; init; }

    /// <summary>
    /// What happens when a match lies beside it, or with <see cref="Trait.HitOnItsCell"/> when its own cell is hit.
    /// Without a rule, it only counts as hit.
    /// </summary>
    internal HitRule? HitBeside { get; init; }

    /// <summary>
    /// Whether a hit on a cell beside it, or on its own, is one for it. Its traits say which hits reach it at all.
    /// </summary>
    internal Func<CellHit, SceneObject, bool> ReactsTo { get; init; } = (_, _) => true;

    /// <summary>
    /// Its picture in a colour; null keeps the one it has. Without a rule it has no colour to change.
    /// </summary>
    internal Func<Board, int, string?>? Picture { get; init; }

    /// <summary>What levels can place and let in from the top.</summary>
    internal IReadOnlyList<ThingForm> Forms { get; init; } = [];

    internal IReadOnlyList<Order> Orders { get; init; } = [];

    /// <summary>Sets <see cref="Hit"/> and <see cref="HitBeside"/> to the same rule.</summary>
    internal HitRule HitAnywhere
    {
        init => Hit = HitBeside = value;
    }
}

/// <summary>Does what a hit does to a piece.</summary>
/// <returns>Steps that take time, for which the board waits; null if all is done.</returns>
internal delegate IEnumerator<Wait>? HitRule(Board board, PieceHit hit);
