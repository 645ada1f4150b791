using Pelloria.Engine;
using static Pelloria.Game.GamePlay;
using static Pelloria.Game.Trait;

namespace Pelloria.Game;

/// <summary>Painters ("object D") give a line of sweets one colour; object A is matched like a sweet.</summary>
public sealed class Painters : ThingOnBoard
{
    internal static Thing ObjectARow => new(HammerProof | Sweet | NotInHints)
    {
        Hit = Clears((_, _) => { }),
        Forms = [new(LevelId.ObjectA3, "Candy_{c}_ObjA", at => at.Board.Painters.GenerateObjA(at.Candy, at.Colour)) { HasColours = true, FirstColour = 3 }],
    };

    internal static Thing ObjectDRow => new(HammerProof | TakenByBlasts | Stays | KeepsWebsOff | KeepsFrogsOff | KeepsStonesOff
        | WalkedOver)
    {
        Hit = AtOnce((board, hit) => board.Painters.objectDList.AddOnce(hit.Cell)),
        Forms = [new(LevelId.ObjectD, "objectD", at => at.Board.Painters.GenerateObjD(at.Candy, at.Count ?? 0))],
    };

    /// <summary>Hit, and about to paint.</summary>
    public readonly List<BlockManager> objectDList = [];

    internal void GenerateObjA(SceneObject Candy, int candyNo)
    {
        Recolour(Candy, candyNo);
        SetPicture(Candy, Candy.PlainName() + "_ObjA");
        Candy.SetKind(ObjectKind.ObjectA);
    }

    /// <param name="direction">1 to 4; 0 draws one.</param>
    private void GenerateObjD(SceneObject Candy, int direction)
    {
        SetPicture(Candy, "objectD");
        Remember(Candy, "direction", "");
        Turn(Candy, direction == 0 ? Chance.Range(1, 5) : direction);
        Candy.Name += ",objD";
        Candy.SetKind(ObjectKind.ObjectD);
    }

    /// <summary>Its arrow points where it will paint: 1 up, 2 right, 3 down, 4 left.</summary>
    private static void Turn(SceneObject painter, int direction)
    {
        painter.SetCount("direction", direction);
        painter.LocalAngle = 90 * (1 - direction);
    }

    internal void Paint()
    {
        foreach (var cell in objectDList) Paint(cell);
        objectDList.Clear();
    }

    /// <summary>A painter that was hit gives the candies in its direction one colour, and turns.</summary>
    private void Paint(BlockManager painter)
    {
        var arrow = painter._Candy == null ? null : painter._Candy.Find("direction");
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
        var colour = Chance.Pick(Board.ColourBag.ColorComb);
        if ((down, right) != (0, 0))
        {
            for (var cell = Grid.CellAt(painter._RowID + down, painter._ColumnID + right); cell is not null;
                 cell = Grid.CellAt(cell._RowID + down, cell._ColumnID + right))
            {
                if (cell._Candy == null || !cell._Candy.IsKind(ObjectKind.Candy)) continue;
                changeCandyColor(cell._Candy, colour, false);
                affectedBlockTemp.AddOnce(cell);
            }
        }

        Turn(painter._Candy!, Chance.Range(1, 5));
    }
}
