using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Birds behind glass.</summary>
public abstract partial class EditorLevel
{
    public readonly List<string> BirdRows = Of(Slots, "-1"), BirdColumns = Of(Slots, "-1"), BirdShapes = Of(Slots, "-1"), BirdWidths = Of(Slots, "-1");
    public readonly List<bool> IsBirdFlipped = Of(Slots, false), HasBirdShape = Of(Slots, true);
    public bool AreBirdCellsFilled, HasBirdGoal = true, IsBirdGlassDouble;
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Birds = new((EditorLevel level) => ref level.HasBirds,
    [
        new("PrincessBlockX", level => level.BirdRows), new("PrincessBlockY", level => level.BirdColumns),
        new("PrincessSizeRow", level => level.BirdShapes, IsSize: true), new("PrincessSizeCol", level => level.BirdWidths, IsSize: true),
    ], (level, slot) => level.HasBirdShape[slot] ? Game.Birds.BirdShape(Number(level.BirdShapes, slot)) : CellShapes.RectangleShape(Number(level.BirdShapes, slot), Number(level.BirdWidths, slot)),
        level => level.HasBirdShape);
}

public sealed partial class GameEditor
{
    /// <summary>These have no picture of their mirror image.</summary>
    private static readonly int[] OneSidedBirds = [8, 9, 10, 16, 17, 18, 20, 25];

    private void ShowBird(int slot, Vector2 at)
    {
        var (shape, cells) = (Number(BirdShapes, slot), SlotGroup.Birds.Cells(this, slot));
        if (cells.Length == 0) return;
        IsBirdFlipped[slot] &= !OneSidedBirds.Contains(shape);
        var drawing = new BirdDrawing(cells, shape);
        foreach (var (row, column) in OnBoard(SlotGroup.Birds, slot))
        {
            if (Stand("princess" + Text(drawing.Shape), at + new Vector2(column, -row) * CellStep, [(0, 0)]) is not { } piece) continue;
            var isMirrored = IsBirdFlipped[slot] && drawing.IsSymmetrical;
            foreach (var picture in piece.GetAllBelow<SpriteView>(withInactive: true))
                (picture.Part, picture.Size, picture.FlipX) = (drawing.PartOf(row, column, isMirrored), new Vector2(GameCell), isMirrored);
        }
    }

    private void BirdWindow()
    {
        Toggle(5, 2, 70, ref HasBirds, "Bird");
        if (HasBirds)
        {
            SlotRows(5, 25, 205, ref slotScroll, Slots, [new("Row", BirdRows), new("Col", BirdColumns), new("Shape", BirdShapes, BirdWidths)], (slot, x, y) => Flips(IsBirdFlipped, slot, x, y));
            Toggle(80, 2, 80, ref HasBirdGoal, "Objective");
            PictureStrip(258, 13, Text, shape => $"princess{shape}");
        }

        if (Press(165, 2, 50, "Reset")) Forget(name => name is nameof(BirdRows) or nameof(BirdColumns) or nameof(BirdShapes) or nameof(BirdWidths) or nameof(HasBirdShape));
        LargeThingButtons(320, 2);
    }
}
