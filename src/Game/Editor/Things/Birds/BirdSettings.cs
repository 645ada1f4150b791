using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.TypedText;

namespace Pelloria.Game;

/// <summary>
/// A bird in the level editor. It covers several cells behind glass, and is free when all of it is broken. Documents
/// call them princesses.
/// </summary>
public sealed class BirdSettings : ShapedObject
{
    /// <summary>
    /// Numbers of <see cref="BirdShapes"/> whose birds are never flipped. Designers may type 20 and 25, too, though no
    /// shape has these numbers.
    /// </summary>
    private static readonly int[] OneSidedShapes = [8, 9, 10, 16, 17, 18, 20, 25];

    /// <summary>The bird looks the other way.</summary>
    public bool IsFlipped;

    internal override (int Row, int Column)[] Cells =>
        HasShape ? BirdShapes.CellsOf(ShapeNumber) : CellShapes.RectangleShape(Rectangle.Rows, Rectangle.Columns);

    /// <summary>Whether designers can choose <see cref="IsFlipped"/> for this shape.</summary>
    internal bool CanBeFlipped => !OneSidedShapes.Contains(ShapeNumber);

    /// <summary>Each of its cells shows a part of the picture.</summary>
    internal override void Show(LargeObjectView view)
    {
        if (Cells.Length == 0)
            return;
        var drawing = new BirdDrawing(Cells, ShapeNumber);
        foreach (var (row, column) in view.CellsInside)
        {
            var cell = view.SpawnOnCell("princess" + Text(drawing.Shape), row, column);
            if (cell == null)
                continue;
            foreach (var picture in cell.GetAllInChildren<SpriteView>(withInactive: true))
            {
                picture.Part = drawing.PartOf(row, column, IsFlipped);
                picture.Size = new Vector2(Board.CellSize);
                picture.FlipX = IsFlipped;
            }
        }
    }
}
