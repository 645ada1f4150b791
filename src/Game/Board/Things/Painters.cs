using Pelloria.Engine;
using static Pelloria.Game.Board;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>
/// A painter is an arrow. After a hit it gives all sweets ahead of it one colour, and turns. This file also has "object
/// A", a coloured piece that is matched like a sweet and comes from a power.
/// </summary>
public sealed class Painters : ThingOnBoard
{
    internal static ThingRules ObjectARow => new(HammerProof | Sweet | NotInHints)
    {
        Hit = Clears((_, _) => { }),
        Forms = [new(LevelId.ObjectA3, "Candy_{c}_ObjA", at => at.Board.Painters.MakeObjectA(at.Piece, at.Colour)) { HasColours = true, FirstColour = 3 }],
    };

    internal static ThingRules PainterRow =>
        new(HammerProof | TakenByBlasts | Stays | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff | WalkedOver)
        {
            Hit = AtOnce((board, hit) => board.Painters.NoteHit(hit.Cell)),
            Forms = [new(LevelId.Painter, "objectD", at => at.Board.Painters.MakePainter(at.Piece, at.Count ?? 0))],
        };

    /// <summary>The text in which a painter remembers where it points: 1 up, 2 right, 3 down, 4 left.</summary>
    private const string Direction = "direction";

    /// <summary>By direction, from 1 on: rows down and columns to the right for each cell of the line.</summary>
    private static readonly (int Down, int Right)[] Steps = [(-1, 0), (0, 1), (1, 0), (0, -1)];

    /// <summary>Painters that were hit. They paint once the board has settled.</summary>
    private readonly List<Cell> hitPainters = [];

    internal void NoteHit(Cell painter) => hitPainters.AddOnce(painter);

    internal void MakeObjectA(SceneObject piece, int colour)
    {
        Recolour(piece, colour);
        SetPicture(piece, piece.PlainName() + "_ObjA");
        piece.SetKind(PieceKind.ObjectA);
    }

    /// <summary>An object A that is tapped takes the next colour of the level.</summary>
    internal void TurnColour(SceneObject piece)
    {
        var colours = Board.ColourBag.Colours;
        var next = colours[(colours.IndexOf(piece.Colour()) + 1) % colours.Count];
        piece.SetKind(PieceKind.Sweet);
        MakeObjectA(piece, next);
    }

    /// <param name="direction">0 is any.</param>
    private void MakePainter(SceneObject piece, int direction)
    {
        SetPicture(piece, "objectD");
        Remember(piece, Direction, "");
        Turn(piece, direction == 0 ? AnyDirection() : direction);
        piece.Name += ",objD";
        piece.SetKind(PieceKind.Painter);
    }

    private static int AnyDirection() => Chance.Range(1, Steps.Length + 1);

    private static void Turn(SceneObject painter, int direction)
    {
        painter.SetCount(Direction, direction);
        painter.LocalAngle = 90 * (1 - direction);
    }

    internal void Paint()
    {
        foreach (var cell in hitPainters)
            Paint(cell);
        hitPainters.Clear();
    }

    private void Paint(Cell painter)
    {
        if (painter.Piece == null || painter.Piece.CountOf(Direction) is not { } direction)
            return;
        var colour = Chance.Pick(Board.ColourBag.Colours);
        if (direction >= 1 && direction <= Steps.Length)
        {
            var (down, right) = Steps[direction - 1];
            for (
                var cell = Grid.CellAt(painter.Row + down, painter.Column + right);
                cell is not null;
                cell = Grid.CellAt(cell.Row + down, cell.Column + right)
            )
            {
                if (!HoldsKind(cell, PieceKind.Sweet))
                    continue;
                ExchangeColour(cell.Piece!, colour, false);
                NoteToMatch(cell);
            }
        }

        Turn(painter.Piece, AnyDirection());
    }
}
