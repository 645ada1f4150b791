using System.Globalization;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// A match also hits the cells beside it: their covers lose a layer, and boxes, creatures and other things there react,
/// each by the rules of its kind.
/// </summary>
public sealed class NeighbourHits : PartOfBoard
{
    /// <summary>Hits the covers beside a cell.</summary>
    /// <returns>The cells whose objects react. The caller lets them, with <see cref="React"/>.</returns>
    internal List<Cell> HitCovers(CellHit hit)
    {
        List<Cell> reacting = [];
        foreach (var cell in hit.Cell.Neighbours)
        {
            if (Board.StepHits.Has(cell))
                continue;
            var kind = KindOn(cell);
            var hasStickBetween = Sticks.AreBetween(hit.Cell, cell);
            if (!IsReached(cell.Code, kind, hasStickBetween))
                continue;

            var reacts = Trait.HitAcrossStick.Has(kind) || (!hasStickBetween && Trait.HitWithoutStick.Has(kind));
            if (cell.IsPlayable && reacts)
                reacting.Add(cell);
            if (cell.IsPlayable && kind == PieceKind.PartyPack && !hasStickBetween)
                Board.PartyPacks.CountDown(cell);
            // These two react at once, whatever the colour of the match.
            if (kind is PieceKind.Oven or PieceKind.DoughnutBox)
                StartRoutine(HitPiece(cell, hit.Cause));

            var losesLayer = IsCovered(cell.Code) && cell.Code != CellCode.ChocolateFactory;
            if (losesLayer)
                Board.HitCell(cell, HitCause.MatchBeside);
        }

        return reacting;
    }

    /// <summary>
    /// Whether a match reaches the cell beside it. A stick between the two protects what is covered. On open cells it
    /// depends on the object: <see cref="HitCovers"/> looks at that.
    /// </summary>
    private static bool IsReached(int code, int kind, bool hasStickBetween)
    {
        if (IsCovered(code) || Trait.HitUnderCovers.Has(kind))
            return !hasStickBetween;
        var isHole = code < CellCode.FirstCell;
        return !isHole && kind != PieceKind.None;
    }

    /// <summary>
    /// Stones, snow, jam, clouds and the like. Wires, trays and webs are only hit directly.
    /// </summary>
    private static bool IsCovered(int code) =>
        code is (>= CellCode.FirstCell and < CellCode.FirstWired) or (>= CellCode.FirstCloud and < CellCode.StarExit);

    /// <summary>Hits an object whose kind reacts to hits, unless this one doesn't react to this hit.</summary>
    internal void React(CellHit hit, Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null || !ThingKinds.RulesOf(piece.Kind()).ReactsTo(hit, piece))
            return;
        StartRoutine(HitPiece(cell, hit.Cause, matchColour: hit.Colour.ToString(CultureInfo.InvariantCulture)));
    }

    /// <summary>Hits the object on a cell because of something beside it, once in a cascade step.</summary>
    /// <param name="cause">What has hit the cell beside it, or its own.</param>
    /// <param name="matchColour">The colour there, as text.</param>
    private IEnumerator<Wait> HitPiece(Cell cell, HitCause cause, string matchColour = NoColour)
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
