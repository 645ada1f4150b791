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
    /// What happens when the piece is cleared: it is part of a match, or a blast or power has taken its cell. Without a
    /// rule it stays where it is.
    /// </summary>
    internal HitRule? Hit { get; init; }

    /// <summary>
    /// What happens when the piece feels a match beside it. With <see cref="Trait.HitOnItsCell"/> it also feels each
    /// hit on its own cell, before the cell is cleared. As most pieces take one hit in a cascade step,
    /// <see cref="Hit"/> is left out then. Without a rule, the piece only counts as hit.
    /// </summary>
    internal HitRule? Reaction { get; init; }

    /// <summary>Whether <see cref="Reaction"/> follows a hit that the piece feels by its traits.</summary>
    internal Func<CellHit, SceneObject, bool> ReactsTo { get; init; } = (_, _) => true;

    /// <summary>
    /// Its picture in a colour; null keeps the one it has. Without a rule it has no colour to change.
    /// </summary>
    internal Func<Board, int, string?>? Picture { get; init; }

    /// <summary>What levels can place and let in from the top.</summary>
    internal IReadOnlyList<ThingForm> Forms { get; init; } = [];

    internal IReadOnlyList<Order> Orders { get; init; } = [];

    /// <summary>Sets <see cref="Hit"/> and <see cref="Reaction"/> to the same rule.</summary>
    internal HitRule HitAnywhere
    {
        init => Hit = Reaction = value;
    }
}

/// <summary>Does what a hit does to a piece.</summary>
/// <returns>Steps that take time, for which the board waits; null if all is done.</returns>
internal delegate IEnumerator<Wait>? HitRule(Board board, PieceHit hit);
