using System.Numerics;

namespace Pelloria.Game;

/// <summary>Big bombs of two or three cells.</summary>
public abstract partial class EditorLevel
{
    public bool bigBombUsed;
    public readonly List<string> bigBombX = Of(Slots, "-1"), bigBombY = Of(Slots, "-1"), bigBombShape = Of(Slots, "-1"), bigBombColumn = Of(Slots, "-1");
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup BigBombs = new((EditorLevel level) => ref level.bigBombUsed,
    [
        new("BigBombBlockX", level => level.bigBombX), new("BigBombBlockY", level => level.bigBombY), new("BigBombShape", level => level.bigBombShape),
        new("BigBombColumn", level => level.bigBombColumn, IsKey: false, Between: ';'),
    ], (level, slot) => CellShapes.Square(Number(level.bigBombShape, slot)));
}

public sealed partial class GameEditor
{
    private void ShowBigBomb(int slot, Vector2 at)
    {
        if (Number(bigBombShape, slot) is (1 or 2) and var shape) Stand(shape == 1 ? "bigBomb2x2" : "bigBomb3x3", at, CellShapes.Square(shape));
    }

    private void BigBombWindow()
    {
        if (GridToggle(2, 80, ref bigBombUsed, "BigBomb"))
            SlotRows(5, 25, 220, ref slotScroll, Slots,
                [new("Row", bigBombX), new("Col", bigBombY), new("Id", bigBombShape), new("Column", bigBombColumn, Most: 99, Width: 65)]);
        Label(5, 270, 100, "1 : 2x2");
        Label(5, 285, 100, "2 : 3x3");
        ObjectButtons(320, 2);
    }
}
