using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Big bombs in the level editor. They cover a square of two or three cells a side and throw smaller ones into columns of the board.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    public bool HasBigBombs;
    public readonly List<string> BigBombRows = ListOf(Slots, NotSet);
    public readonly List<string> BigBombColumns = ListOf(Slots, NotSet);

    /// <summary>1 for two cells a side, 2 for three.</summary>
    public readonly List<string> BigBombShapes = ListOf(Slots, NotSet);

    /// <summary>Columns for the smaller bombs: "0/3".</summary>
    public readonly List<string> BigBombTargetColumns = ListOf(Slots, NotSet);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup BigBombs = new((EditorLevel level) => ref level.HasBigBombs,
    [
        new("BigBombBlockX", level => level.BigBombRows), new("BigBombBlockY", level => level.BigBombColumns), new("BigBombShape", level => level.BigBombShapes),
        new("BigBombColumn", level => level.BigBombTargetColumns, IsKey: false, Between: ';'),
    ], (level, slot) => CellShapes.Square(Number(level.BigBombShapes, slot)));
}

public sealed partial class GameEditor
{
    private void ShowBigBomb(int slot, Vector2 at)
    {
        var shape = Number(BigBombShapes, slot);
        if (shape is 1 or 2)
            Stand(shape == 1 ? "bigBomb2x2" : "bigBomb3x3", at, CellShapes.Square(shape));
    }

    private void BigBombWindow()
    {
        if (GridToggle(2, 80, ref HasBigBombs, "BigBomb"))
            SlotRows(
                5,
                25,
                220,
                ref slotScroll,
                Slots,
                [
                    new("Row", BigBombRows),
                    new("Col", BigBombColumns),
                    new("Id", BigBombShapes),
                    new("Column", BigBombTargetColumns, Most: 99, Width: 65),
                ]
            );
        Label(5, 270, 100, "1 : 2x2");
        Label(5, 285, 100, "2 : 3x3");
        LargeThingButtons();
    }
}
