using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Birds behind glass.</summary>
public abstract partial class EditorLevel
{
    public readonly List<string> princessX = Of(Slots, "-1"), princessY = Of(Slots, "-1"), princessRow = Of(Slots, "-1"), princessCol = Of(Slots, "-1");
    public readonly List<bool> flipShape = Of(Slots, false), customDesign = Of(Slots, true);
    public bool fillPrincess, isPrincessObj = true, doubleLayerPrincess;
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Birds = new((EditorLevel level) => ref level.princess,
    [
        new("PrincessBlockX", level => level.princessX), new("PrincessBlockY", level => level.princessY),
        new("PrincessSizeRow", level => level.princessRow, IsSize: true), new("PrincessSizeCol", level => level.princessCol, IsSize: true),
    ], (level, slot) => level.customDesign[slot] ? Game.Birds.BirdShape(Number(level.princessRow, slot)) : CellShapes.Block(Number(level.princessRow, slot), Number(level.princessCol, slot)),
        level => level.customDesign);
}

public sealed partial class GameEditor
{
    /// <summary>These have no picture of their mirror image.</summary>
    private static readonly int[] OneSidedBirds = [8, 9, 10, 16, 17, 18, 20, 25];

    private void ShowBird(int slot, Vector2 at)
    {
        var (shape, cells) = (Number(princessRow, slot), SlotGroup.Birds.Cells(this, slot));
        if (cells.Length == 0) return;
        flipShape[slot] &= !OneSidedBirds.Contains(shape);
        var drawing = new BirdDrawing(cells, shape);
        foreach (var (row, column) in OnBoard(SlotGroup.Birds, slot))
        {
            if (Stand("princess" + Text(drawing.Shape), at + new Vector2(column, -row) * CellStep, [(0, 0)]) is not { } piece) continue;
            var isMirrored = flipShape[slot] && drawing.IsSymmetrical;
            foreach (var picture in piece.GetAllBelow<SpriteView>(withInactive: true))
                (picture.Part, picture.Size, picture.FlipX) = (drawing.PartOf(row, column, isMirrored), new Vector2(GameCell), isMirrored);
        }
    }

    private void princessWindow()
    {
        Toggle(5, 2, 70, ref princess, "Bird");
        if (princess)
        {
            SlotRows(5, 25, 205, ref slotScroll, Slots, [new("Row", princessX), new("Col", princessY), new("Shape", princessRow, princessCol)], (slot, x, y) => Flips(flipShape, slot, x, y));
            Toggle(80, 2, 80, ref isPrincessObj, "Objective");
            PictureStrip(258, 13, Text, shape => $"princess{shape}");
        }

        if (Press(165, 2, 50, "Reset")) Forget(name => name is nameof(princessX) or nameof(princessY) or nameof(princessRow) or nameof(princessCol) or nameof(customDesign));
        ObjectButtons(320, 2);
    }
}
