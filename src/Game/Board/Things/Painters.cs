using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// A painter is an arrow. After a hit it gives all plain sweets ahead of it one colour. Then chance says where it
/// points.
/// </summary>
public sealed class Painters : BoardThing
{
    /// <summary>The text in which a painter remembers its <see cref="PaintDirection"/>.</summary>
    private const string Direction = "direction";

    /// <summary>Painters that were hit. They paint once nothing falls straight down any more.</summary>
    private readonly List<Cell> hitPainters = [];

    internal void Hit(Cell painter) => hitPainters.AddOnce(painter);

    /// <param name="direction">A <see cref="PaintDirection"/>; null or 0 draws one.</param>
    private void Make(SceneObject piece, int? direction)
    {
        SetPicture(piece, "objectD");
        piece.AddHiddenNumber(Direction, 0);
        SetDirection(piece, direction is null or 0 ? PaintDirection.PickRandom() : direction.Value);
        piece.PreventSweetMatches("objD");
        piece.SetKind(PieceKind.Painter);
    }

    private static void SetDirection(SceneObject painter, int direction)
    {
        painter.SetNumber(Direction, direction);
        painter.LocalAngle = PaintDirection.AngleOf(direction);
    }

    /// <summary>Called once nothing falls straight down any more: the painters that were hit paint.</summary>
    internal void Paint()
    {
        foreach (var cell in hitPainters)
            PaintAhead(cell);
        hitPainters.Clear();
    }

    private void PaintAhead(Cell painter)
    {
        if (painter.Piece == null || painter.Piece.GetNumber(Direction) is not { } direction)
            return;
        var colour = Chance.Pick(Board.ColourBag.Colours);
        foreach (var cell in PaintDirection.CellsAhead(Grid, painter, direction))
        {
            if (!HoldsKind(cell, PieceKind.Sweet))
                continue;
            Recolour(cell.Piece!, colour);
            QueueMatchCheck(cell);
        }

        SetDirection(painter.Piece, PaintDirection.PickRandom());
    }

    // ---- Their rules, for the board and its levels ----

    internal static ThingRules Rules =>
        new(
            HammerProof | ClearedByBlasts | NeverFalls | BlocksWebs | BlocksFrogs | BlocksStones | PassedByJellyMonsters
        )
        {
            Hit = AtOnce((board, hit) => board.Painters.Hit(hit.Cell)),
            Forms = [new(LevelId.Painter, "objectD", at => at.Board.Painters.Make(at.Piece, at.Count))],
        };
}
