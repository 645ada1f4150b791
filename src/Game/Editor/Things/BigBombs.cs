using System.Numerics;

namespace Pelloria.Game;

/// <summary>Big bombs of two or three cells.</summary>
public abstract partial class EditorLevel
{
    public bool HasBigBombs;
    public readonly List<string> BigBombRows = Of(Slots, "-1"), BigBombColumns = Of(Slots, "-1"), BigBombShapes = Of(Slots, "-1"), BigBombTargetColumns = Of(Slots, "-1");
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
        if (Number(BigBombShapes, slot) is (1 or 2) and var shape) Stand(shape == 1 ? "bigBomb2x2" : "bigBomb3x3", at, CellShapes.Square(shape));
    }

    private void BigBombWindow()
    {
        if (GridToggle(2, 80, ref HasBigBombs, "BigBomb"))
            SlotRows(5, 25, 220, ref slotScroll, Slots,
                [new("Row", BigBombRows), new("Col", BigBombColumns), new("Id", BigBombShapes), new("Column", BigBombTargetColumns, Most: 99, Width: 65)]);
        Label(5, 270, 100, "1 : 2x2");
        Label(5, 285, 100, "2 : 3x3");
        LargeThingButtons(320, 2);
    }
}
