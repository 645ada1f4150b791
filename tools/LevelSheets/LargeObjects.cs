using System.Globalization;
using Pelloria.Game;
using Pelloria.Tools.LevelWorkshop;

namespace Pelloria.Tools.LevelSheets;

/// <summary>A kind of object that covers several cells, as documents of levels have it.</summary>
/// <param name="Name">How the elements with its corners begin, see <see cref="LargeObjectName"/>.</param>
/// <param name="ShapeElement">The element with the shapes; "" if there is only one.</param>
/// <param name="Picture">"{shape}" stands for the number of the shape.</param>
/// <param name="CellsOf">The cells that a shape covers. It is 0 for objects without one.</param>
internal sealed record LargeObjects(
    string Name,
    string ShapeElement,
    string Picture,
    Func<int, (int Row, int Column)[]> CellsOf
)
{
    /// <summary>Many documents write shapes as "10" and their number: 103 for shape 3.</summary>
    private const int ShapeFactor = 100;

    private const int StandingHoneycomb = 106,
        StandingHiddenObject = 1;

    private static readonly (int Row, int Column)[] Square = CellShapes.Square(1),
        ThreeAcross = CellShapes.RectangleShape(rows: 1, columns: 3),
        ThreeDown = CellShapes.RectangleShape(rows: 3, columns: 1);

    /// <summary>In the order in which they are drawn.</summary>
    internal static readonly LargeObjects[] All =
    [
        new(
            LargeObjectName.Bird,
            "PrincessSizeRow",
            "princess{shape}",
            shape => BirdShapes.CellsOf(shape % ShapeFactor)
        ),
        new(LargeObjectName.BigWorm, "", "ObjBigWorm", _ => Square),
        new(LargeObjectName.JamPlate, "", "plate", _ => Square),
        new(LargeObjectName.CakeBox, "RingSizeRow", "cake-2", shape => CellShapes.Square(shape % ShapeFactor)),
        new(
            LargeObjectName.SlottedBomb,
            "newRingSizeRow",
            "bigBombCake",
            shape => CellShapes.Square(shape % ShapeFactor)
        ),
        new(LargeObjectName.Popsicle, "IceCreamShape", "popsicleObj_1", PopsicleShapes.CellsOf),
        new(LargeObjectName.BigBomb, "BigBombShape", "bigBomb2x2", CellShapes.Square),
        new(LargeObjectName.Cone, "coneSizeRow", "cone1_1", shape => CellShapes.ConeShape(shape % ShapeFactor)),
        new(
            LargeObjectName.HiddenObject,
            "hiddenObjBlockType",
            "hidden-lolly",
            type => type == StandingHiddenObject ? ThreeDown : ThreeAcross
        ),
        new(LargeObjectName.Bear, "", "HiddenObjBoss1", _ => ThreeAcross),
        new(LargeObjectName.HealingWorm, "", "worm-head", _ => ThreeAcross),
        new(
            LargeObjectName.Honeycomb,
            "ShapedHCSizeRow",
            "objHoneyComb",
            shape => shape == StandingHoneycomb ? ThreeDown : ThreeAcross
        ),
    ];

    /// <summary>The upper left corner and the shape of each of them in a level.</summary>
    internal IEnumerable<(int Row, int Column, int Shape)> In(LevelDocument level)
    {
        var shapes = ShapeElement.Length > 0 ? level.NumbersIn(ShapeElement) : [];
        // X is the row, and Y the column.
        return level
            .NumbersIn(Name + "X")
            .Zip(level.NumbersIn(Name + "Y"))
            .Select((corner, i) => (corner.First, corner.Second, shapes.ElementAtOrDefault(i)));
    }

    internal string PictureOf(int shape) =>
        Picture.Replace("{shape}", (shape % ShapeFactor).ToString(CultureInfo.InvariantCulture));
}
