using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets things react when a cell is hit, each by the rules of its kind. A match also reaches the cells beside it: their
/// covers lose a layer, and boxes and creatures there react. A stick between two cells keeps off most of this.
/// </summary>
public sealed class NeighbourHits : PartOfBoard
{
    /// <param name="kind">What stands on the cell, if that is open.</param>
    internal void LetThingsReact(CellHit hit, int kind)
    {
        List<Cell> reacting = Trait.HitOnItsCell.Has(kind) ? [hit.Cell] : [];
        if (hit.Cause.ReachesNeighbours)
            reacting.AddRange(HitBeside(hit));
        // Party packs react to matches beside them, and two colour bombs count as one.
        if (kind == PieceKind.PartyPack && Board.Combinations.IsBombWithBomb)
            Board.PartyPacks.Hit(hit.Cell);

        // A stick that breaks now has still kept this hit off what is behind it.
        if (hit.Cause.ReachesSticks)
            Board.StickHits.HitAt(hit.Cell);
        foreach (var cell in reacting)
            React(hit, cell);
    }

    // ---- Beside a match ----

    /// <summary>Hits what lies beside a cell: covers, and the boxes that react to any match.</summary>
    /// <returns>The cells with other things that feel the match. They have not reacted yet.</returns>
    private List<Cell> HitBeside(CellHit hit)
    {
        List<Cell> reacting = [];
        foreach (var cell in hit.Cell.Neighbours)
        {
            var hasStickBetween = Sticks.AreBetween(hit.Cell, cell);
            if (Board.StepHits.Has(cell) || (hasStickBetween && IsProtectedByStick(cell)))
                continue;

            if (FeelsMatchBeside(cell, hasStickBetween))
                reacting.Add(cell);
            HitBox(cell, hit.Cause, hasStickBetween);
            // Matches beside a chocolate factory take nothing off it.
            if (CellCode.HasSolidCover(cell.Code) && cell.Code != CellCode.ChocolateFactory)
                Board.HitCell(cell, HitCause.MatchBeside);
        }

        return reacting;
    }

    private static bool IsProtectedByStick(Cell cell) =>
        CellCode.HasSolidCover(cell.Code) || Trait.HitUnderCovers.Has(KindOn(cell));

    private static bool FeelsMatchBeside(Cell cell, bool hasStickBetween)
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
                Board.PartyPacks.Hit(cell);
                break;
            case PieceKind.Oven or PieceKind.DoughnutBox:
                StartRoutine(HitPiece(cell, cause, matchColour: 0));
                break;
        }
    }

    // ---- Pieces ----

    /// <summary>Hits a piece whose kind reacts to hits, unless this one doesn't react to this hit.</summary>
    private void React(CellHit hit, Cell cell)
    {
        var piece = cell.Piece;
        if (piece == null || !ThingKinds.RulesOf(piece.Kind()).ReactsTo(hit, piece))
            return;
        StartRoutine(HitPiece(cell, hit.Cause, hit.Colour));
    }

    /// <summary>Hits the piece on a cell because of something beside it, once in a cascade step.</summary>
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
