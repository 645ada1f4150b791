using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// A match also hits the cells beside it: their covers lose a layer, and boxes, creatures and other things there react,
/// each by the rules of its kind.
/// </summary>
public sealed class NeighbourHits : PartOfBoard
{
    /// <summary>
    /// Hits what lies beside a cell: covers, and the boxes that react to any match. All other objects are only looked
    /// for.
    /// </summary>
    /// <returns>The cells whose objects feel the hit. The caller hits these with <see cref="React"/>.</returns>
    internal List<Cell> HitBeside(CellHit hit)
    {
        List<Cell> reacting = [];
        foreach (var cell in hit.Cell.Neighbours)
        {
            var hasStickBetween = Sticks.AreBetween(hit.Cell, cell);
            if (Board.StepHits.Has(cell) || !IsReached(cell.Code, KindOn(cell), hasStickBetween))
                continue;

            if (FeelsHit(cell, hasStickBetween))
                reacting.Add(cell);
            HitBox(cell, hit.Cause, hasStickBetween);
            if (HasLayers(cell.Code))
                Board.HitCell(cell, HitCause.MatchBeside);
        }

        return reacting;
    }

    private static bool FeelsHit(Cell cell, bool hasStickBetween)
    {
        var kind = KindOn(cell);
        var isSensitive = Trait.HitAcrossStick.Has(kind) || (!hasStickBetween && Trait.HitWithoutStick.Has(kind));
        return cell.IsPlayable && isSensitive;
    }

    /// <summary>Hits a box that reacts to any match beside it, whatever its colour.</summary>
    private void HitBox(Cell cell, HitCause cause, bool hasStickBetween)
    {
        switch (KindOn(cell))
        {
            case PieceKind.PartyPack when cell.IsPlayable && !hasStickBetween:
                Board.PartyPacks.CountDown(cell);
                break;
            case PieceKind.Oven or PieceKind.DoughnutBox:
                StartRoutine(HitPiece(cell, cause, matchColour: 0));
                break;
        }
    }

    /// <summary>
    /// Whether a match reaches the cell beside it. A stick between the two protects what is covered. On open cells it
    /// depends on the object: <see cref="FeelsHit"/> looks at that.
    /// </summary>
    private static bool IsReached(int code, int kind, bool hasStickBetween)
    {
        if (CellCode.HasSolidCover(code) || Trait.HitUnderCovers.Has(kind))
            return !hasStickBetween;
        return !CellCode.IsHole(code) && kind != PieceKind.None;
    }

    /// <summary>Matches beside a chocolate factory take nothing off it.</summary>
    private static bool HasLayers(int code) => CellCode.HasSolidCover(code) && code != CellCode.ChocolateFactory;

    /// <summary>Hits an object whose kind reacts to hits, unless this one doesn't react to this hit.</summary>
    internal void React(CellHit hit, Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null || !ThingKinds.RulesOf(piece.Kind()).ReactsTo(hit, piece))
            return;
        StartRoutine(HitPiece(cell, hit.Cause, hit.Colour));
    }

    /// <summary>Hits the object on a cell because of something beside it, once in a cascade step.</summary>
    /// <param name="cause">What has hit the cell beside it, or its own.</param>
    /// <param name="matchColour">The colour there.</param>
    private IEnumerator<Wait> HitPiece(Cell cell, HitCause cause, int matchColour)
    {
        if (cell.Piece == null || !Board.StepHits.Note(cell.Piece))
            yield break;
        var piece = cell.Piece;
        Board.SweetCounts.CountCleared(cell);
        var hit = new PieceHit(cell, piece)
        {
            FromMatch = cause.FromMatch,
            MatchColour = matchColour,
            ByPower = cause.ByHammer,
        };
        if (ThingKinds.RulesOf(piece.Kind()).HitBeside?.Invoke(Board, hit) is { } steps)
            yield return StartRoutine(steps);
    }
}
