using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Painters ("object D") give a line of sweets one colour; object A is matched like a sweet.</summary>
public sealed class Painters : ThingOnBoard
{
    internal static ThingRules ObjectARow => new(HammerProof | Sweet | NotInHints)
    {
        Hit = Clears((_, _) => { }),
        Forms = [new(LevelId.ObjectA3, "Candy_{c}_ObjA", at => at.Board.Painters.MakeObjectA(at.Piece, at.Colour)) { HasColours = true, FirstColour = 3 }],
    };

    internal static ThingRules PainterRow => new(HammerProof | TakenByBlasts | Stays | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff
        | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Painters.HitPainters.AddOnce(hit.Cell)),
        Forms = [new(LevelId.Painter, "objectD", at => at.Board.Painters.MakePainter(at.Piece, at.Count ?? 0))],
    };

    /// <summary>Hit, and about to paint.</summary>
    public readonly List<Cell> HitPainters = [];

    internal void MakeObjectA(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        SetPicture(piece, piece.PlainName() + "_ObjA");
        piece.SetKind(PieceKind.ObjectA);
    }

    /// <param name="direction">1 to 4; 0 draws one.</param>
    private void MakePainter(SceneObject piece, int direction)
    {
        SetPicture(piece, "objectD");
        Remember(piece, "direction", "");
        Turn(piece, direction == 0 ? Chance.Range(1, 5) : direction);
        piece.Name += ",objD";
        piece.SetKind(PieceKind.Painter);
    }

    /// <summary>Its arrow points where it will paint: 1 up, 2 right, 3 down, 4 left.</summary>
    private static void Turn(SceneObject painter, int direction)
    {
        painter.SetCount("direction", direction);
        painter.LocalAngle = 90 * (1 - direction);
    }

    internal void Paint()
    {
        foreach (var cell in HitPainters) Paint(cell);
        HitPainters.Clear();
    }

    /// <summary>A painter that was hit gives the sweets in its direction one colour, and turns.</summary>
    private void Paint(Cell painter)
    {
        var arrow = painter.Piece == null ? null : painter.Piece.Find("direction");
        if (arrow == null) return;
        var direction = arrow.Require<TextView>();
        var (down, right) = direction.Text switch
        {
            "1" => (-1, 0),
            "2" => (0, 1),
            "3" => (1, 0),
            "4" => (0, -1),
            _ => (0, 0),
        };
        var colour = Chance.Pick(Board.ColourBag.Colours);
        if ((down, right) != (0, 0))
        {
            for (var cell = Grid.CellAt(painter.Row + down, painter.Column + right); cell is not null;
                 cell = Grid.CellAt(cell.Row + down, cell.Column + right))
            {
                if (cell.Piece == null || !cell.Piece.IsKind(PieceKind.Sweet)) continue;
                ExchangeColour(cell.Piece, colour, false);
                NoteToMatch(cell);
            }
        }

        Turn(painter.Piece!, Chance.Range(1, 5));
    }
}
