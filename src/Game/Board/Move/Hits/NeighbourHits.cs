using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets things react when a cell is hit. That may be what stands on the cell itself. A match also reaches the four
/// cells beside it: their covers lose a layer, and the things there react, each by the rules of its kind.
/// </summary>
/// <remarks>
/// Things react last of all, except those that feel a match of any colour. By then, the covers beside the cell and the
/// sticks have taken their hits (the cover of the cell itself comes after this), but a stick that breaks has still kept
/// this hit off what is behind it.
/// </remarks>
public sealed class NeighbourHits : BoardPart
{
    /// <param name="kind">What stands on the cell, if that is open.</param>
    internal void HitReactingThings(CellHit hit, int kind)
    {
        List<Cell> reacting = Trait.HitOnItsCell.Has(kind) ? [hit.Cell] : [];
        if (hit.Cause.ReachesNeighbours)
            reacting.AddRange(HitBeside(hit));
        // Party packs react to matches beside them, and two colour bombs count as one.
        if (kind == PieceKind.PartyPack && Board.Combinations.AreTwoBombsGoingOff)
            Board.PartyPacks.Hit(hit.Cell);
        if (hit.Cause.ReachesSticks)
            Board.StickHits.HitAt(hit.Cell);
        foreach (var cell in reacting)
            React(hit, cell);
    }

    // ---- Beside a match ----

    /// <summary>Hits covers and boxes beside a cell.</summary>
    /// <returns>The cells with things that feel the match as well. They have not reacted yet.</returns>
    private List<Cell> HitBeside(CellHit hit)
    {
        List<Cell> reacting = [];
        foreach (var cell in hit.Cell.Neighbours)
        {
            var hasStickBetween = Sticks.AnyBetween(hit.Cell, cell);
            if (Board.StepHits.Has(cell) || (hasStickBetween && IsProtectedByStick(cell)))
                continue;

            if (cell.IsPlayable && ReactsToMatch(KindOn(cell), hasStickBetween))
                reacting.Add(cell);
            HitWhateverColour(cell, hit.Cause, hasStickBetween);
            // Matches beside a chocolate factory take nothing off it.
            if (CellCode.HasSolidCover(cell.Code) && cell.Code != CellCode.ChocolateFactory)
                Board.HitCell(cell, HitCause.MatchBeside);
        }

        return reacting;
    }

    private static bool IsProtectedByStick(Cell cell) =>
        CellCode.HasSolidCover(cell.Code) || Trait.ShieldedBySticks.Has(KindOn(cell));

    private static bool ReactsToMatch(int kind, bool hasStickBetween) =>
        Trait.HitAcrossStick.Has(kind) || (!hasStickBetween && Trait.HitWithoutStick.Has(kind));

    /// <summary>Hits boxes at once: they react to any match beside them, whatever its colour.</summary>
    private void HitWhateverColour(Cell cell, HitCause cause, bool hasStickBetween)
    {
        var kind = KindOn(cell);
        if (Trait.HitByAnyMatchBeside.Has(kind))
            StartRoutine(Apply(cell, cause, matchColour: 0));
        else if (kind == PieceKind.PartyPack && cell.IsPlayable && !hasStickBetween)
            Board.PartyPacks.Hit(cell);
    }

    // ---- A thing reacts ----

    private void React(CellHit hit, Cell cell)
    {
        // Many things only react to some hits, such as those in their own colour.
        var piece = cell.Piece;
        if (piece != null && ThingKinds.RulesOf(piece.Kind()).ReactsTo(hit, piece))
            StartRoutine(Apply(cell, hit.Cause, hit.Colour));
    }

    /// <summary>Does what <see cref="ThingRules.Reaction"/> says for a piece, once in a cascade step.</summary>
    /// <param name="matchColour">The colour of what was hit; 0 for any.</param>
    private IEnumerator<Wait> Apply(Cell cell, HitCause cause, int matchColour)
    {
        if (cell.Piece == null || !Board.StepHits.TryAdd(cell.Piece))
            yield break;
        var piece = cell.Piece;
        Board.SweetCounts.CountCleared(cell);
        var hit = new PieceHit(cell, piece)
        {
            FromMatch = cause.FromMatch,
            MatchColour = matchColour,
            ByHammer = cause.ByHammer,
        };
        if (ThingKinds.RulesOf(piece.Kind()).Reaction?.Invoke(Board, hit) is { } steps)
            yield return StartRoutine(steps);
    }
}
