using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Birds in the level editor. They cover several cells behind glass, and are free when all of it is broken. Documents call them princesses.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    public bool HasBirds;
    public readonly List<string> BirdRows = ListOf(Slots, NotSet);
    public readonly List<string> BirdColumns = ListOf(Slots, NotSet);

    /// <summary>The number of each bird's shape, under which the window shows it.</summary>
    public readonly List<string> BirdShapes = ListOf(Slots, NotSet);

    /// <summary>
    /// Documents name the shape in two elements, so this repeats <see cref="BirdShapes"/>. For a rectangle of an old
    /// file, its columns.
    /// </summary>
    public readonly List<string> BirdWidths = ListOf(Slots, NotSet);

    /// <summary>
    /// False for a rectangle of an old file, which has its rows in <see cref="BirdShapes"/>. It is saved as it was
    /// read.
    /// </summary>
    public readonly List<bool> HasBirdShape = ListOf(Slots, true);

    public readonly List<bool> IsBirdFlipped = ListOf(Slots, false);

    /// <summary>Whether the player has to free them.</summary>
    public bool HasBirdGoal = true;

    /// <summary>
    /// Whether sweets fall onto cells that have lost their glass, before the whole bird is free. No window shows it.
    /// </summary>
    public bool AreBirdCellsFilled;

    /// <summary>Whether the glass takes two hits. No window shows it.</summary>
    public bool IsBirdGlassDouble;
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Birds = new((EditorLevel level) => ref level.HasBirds,
    [
        new("PrincessBlockX", level => level.BirdRows), new("PrincessBlockY", level => level.BirdColumns),
        new("PrincessSizeRow", level => level.BirdShapes, IsSize: true), new("PrincessSizeCol", level => level.BirdWidths, IsSize: true),
    ], BirdCells, level => level.HasBirdShape);

    private static (int Row, int Column)[] BirdCells(EditorLevel level, int slot)
    {
        var (shape, width) = (Number(level.BirdShapes, slot), Number(level.BirdWidths, slot));
        return level.HasBirdShape[slot] ? Game.BirdShapes.CellsOf(shape) : CellShapes.RectangleShape(shape, width);
    }
}

internal sealed partial class DocumentWriter
{
    private void WriteBirds()
    {
        var slots = Write(SlotGroup.Birds);
        if (slots.Count == 0)
            return;
        WriteFlags("PrincessFlip", slots, level.IsBirdFlipped);
        Add("FillPrincess", Text(level.AreBirdCellsFilled));
        Add("IsPrincessObj", Text(level.HasBirdGoal));
        Add("DoubleLayer", Text(level.IsBirdGlassDouble));
    }
}

public sealed partial class GameEditor
{
    /// <summary>Shapes of birds that have no picture of their mirror image.</summary>
    private static readonly int[] OneSidedBirds = [8, 9, 10, 16, 17, 18, 20, 25];

    /// <summary>Draws a bird cell by cell. One that can't be mirrored is turned back.</summary>
    private void ShowBird(int slot, Vector2 at)
    {
        var (shape, cells) = (Number(BirdShapes, slot), SlotGroup.Birds.Cells(this, slot));
        if (cells.Length == 0)
            return;
        IsBirdFlipped[slot] &= !OneSidedBirds.Contains(shape);
        var drawing = new BirdDrawing(cells, shape);
        foreach (var (row, column) in OnBoard(SlotGroup.Birds, slot))
        {
            if (
                Stand("princess" + Text(drawing.Shape), at + new Vector2(column, -row) * CellStep, [(0, 0)])
                is not { } piece
            )
                continue;
            var isMirrored = IsBirdFlipped[slot] && drawing.IsSymmetrical;
            foreach (var picture in piece.GetAllBelow<SpriteView>(withInactive: true))
                (picture.Part, picture.Size, picture.FlipX) = (
                    drawing.PartOf(row, column, isMirrored),
                    new Vector2(GameCell),
                    isMirrored
                );
        }
    }

    private void BirdWindow()
    {
        Toggle(5, 2, 70, ref HasBirds, "Bird");
        if (HasBirds)
        {
            SlotRows(
                5,
                25,
                205,
                ref slotScroll,
                Slots,
                [new("Row", BirdRows), new("Col", BirdColumns), new("Shape", BirdShapes, BirdWidths)],
                (slot, x, y) => Flips(IsBirdFlipped, slot, x, y)
            );
            Toggle(80, 2, 80, ref HasBirdGoal, "Objective");
            PictureStrip(13, Text, shape => $"princess{shape}");
        }

        if (Press(165, 2, 50, "Reset"))
            Forget(name =>
                name
                    is nameof(BirdRows)
                        or nameof(BirdColumns)
                        or nameof(BirdShapes)
                        or nameof(BirdWidths)
                        or nameof(HasBirdShape)
            );
        LargeThingButtons();
    }
}
