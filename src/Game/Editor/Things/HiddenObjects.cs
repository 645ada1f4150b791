using System.Numerics;

namespace Pelloria.Game;

/// <summary>What lies hidden under the cells.</summary>
public abstract partial class EditorLevel
{
    public bool hiddenObj;
    public readonly List<string> hiddenObjX = Of(Slots, "-1"), hiddenObjY = Of(Slots, "-1"), hiddenObjType = Of(Slots, "1");
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup HiddenObjects = new((EditorLevel level) => ref level.hiddenObj,
    [
        new("hiddenObjBlockX", level => level.hiddenObjX), new("hiddenObjBlockY", level => level.hiddenObjY),
        new("hiddenObjBlockType", level => level.hiddenObjType, IsKey: false),
    ], (level, slot) => level.hiddenObjType[slot] == "1" ? CellShapes.Block(3, 1) : CellShapes.Block(1, 3))
    { IsWhole = true };
}

public sealed partial class GameEditor
{
    private void ShowHidden(int slot, Vector2 at)
    {
        var isStanding = hiddenObjType[slot] == "1";
        if (Stand("HiddenObj", at, [(0, 0)]) is { } hidden && !isStanding) hidden.LocalAngle = 90;
    }

    private void HiddenObjectWindow()
    {
        if (Toggle(5, 0, 90, ref hiddenObj, "HiddenObj"))
        {
            SlotRows(5, 22, 230, ref slotScroll, Slots, [new("Row", hiddenObjX), new("Col", hiddenObjY), new("Type", hiddenObjType)]);
            Label(5, 275, 150, "ID  =  1 - Ver(3x1)");
            Label(5, 290, 150, "ID  =  2 - Hor(1x3)");
        }

        ObjectButtons(320, 2);
    }
}
