using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a hit on a cell does to the cells beside it, and how objects react to a hit that is not their own.</summary>
public partial class Board
{
    /// <summary>Hits the object on a cell because of a match beside it, once in a cascade step.</summary>
    public IEnumerator<Wait> HitBesideMatch(Cell? cell, bool fromMatch, string matchColour,
        bool byHammer)
    {
        if (cell is null || cell.Piece == null || !StepHits.Note(cell.Piece)) yield break;
        var piece = cell.Piece;
        Sweets.CountCleared(cell, increase: true);
        var hit = new PieceHit(cell, piece) { FromMatch = fromMatch, MatchColour = matchColour, ByPower = byHammer };
        if (RulesOf(piece.Kind()).HitBeside?.Invoke(this, hit) is { } steps) yield return StartRoutine(steps);
    }

    internal IEnumerator<Wait> HitAsMatched(PieceHit hit)
    {
        StepHits.Forget(hit.Piece);
        return HitPiece(hit.Cell);
    }

    /// <summary>Hits the covers beside a cell, and lists the cells whose objects react.</summary>
    private void HitNeighbours(CellHit hit, List<Cell> reacting)
    {
        foreach (var cell in hit.Cell.Neighbours)
        {
            if (StepHits.Has(cell)) continue;
            var kind = cell.Piece == null ? PieceKind.None : cell.Piece.Kind();
            var isApart = HintFinder.IsStickBetween(hit.Cell, cell);
            if (!IsReached(cell.Code, kind, isApart)) continue;

            if (cell.IsPlayable && (Trait.HitAcrossStick.Has(kind) || (!isApart && Trait.HitWithoutStick.Has(kind)))) reacting.Add(cell);
            if (kind == PieceKind.PartyPack && !isApart && cell.IsPlayable) PartyPacks.CountDown(cell);
            if (kind is PieceKind.Oven or PieceKind.DoughnutBox)
                StartRoutine(HitBesideMatch(cell, hit.FromMatch, NoColour, false));
            if (TakesSpreadHits(cell.Code)) HitCell(cell, fromMatch: true);
        }
    }

    private static bool IsReached(int code, int kind, bool isApart)
    {
        if (IsCovered(code) || Trait.HitUnderCovers.Has(kind)) return !isApart;
        return code >= CellCode.FirstWired && kind != PieceKind.None;
    }

    private static bool IsCovered(int code) =>
        code is (>= CellCode.FirstCell and < CellCode.FirstWired) or (>= CellCode.FirstCloud and < CellCode.StarExit);

    /// <summary>Open cells, wires, trays and webs are only hit directly.</summary>
    private static bool TakesSpreadHits(int code) => IsCovered(code) && code >= CellCode.FirstStone;

    /// <summary>Passes a hit on to an object that reacts to it, if it does so to this one.</summary>
    private void HitReacting(CellHit hit, Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null || !RulesOf(piece.Kind()).ReactsTo(hit, piece)) return;
        StartRoutine(HitBesideMatch(cell, hit.FromMatch, hit.Colour.ToString(CultureInfo.InvariantCulture), hit.ByHammer));
    }
}
