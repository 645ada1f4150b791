using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// Hidden objects in the level editor: pictures under the paper of three cells in a row.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    public bool HasHiddenObjects;
    public readonly List<string> HiddenObjectRows = ListOf(Slots, NotSet);
    public readonly List<string> HiddenObjectColumns = ListOf(Slots, NotSet);

    /// <summary><see cref="Standing"/>, or anything else for a lying one.</summary>
    public readonly List<string> HiddenObjectTypes = ListOf(Slots, Standing);

    internal const string Standing = "1";
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup HiddenObjects = new((EditorLevel level) => ref level.HasHiddenObjects,
    [
        new("hiddenObjBlockX", level => level.HiddenObjectRows), new("hiddenObjBlockY", level => level.HiddenObjectColumns),
        new("hiddenObjBlockType", level => level.HiddenObjectTypes, IsKey: false),
    ], (level, slot) => level.HiddenObjectTypes[slot] == EditorLevel.Standing ? CellShapes.RectangleShape(3, 1) : CellShapes.RectangleShape(1, 3))
    { IsWhole = true };
}

public sealed partial class GameEditor
{
    private void ShowHidden(int slot, Vector2 at)
    {
        if (Stand("HiddenObj", at, [(0, 0)]) is { } hidden && HiddenObjectTypes[slot] != Standing)
            hidden.LocalAngle = 90;
    }

    private void HiddenObjectWindow()
    {
        if (Toggle(5, 0, 90, ref HasHiddenObjects, "HiddenObj"))
        {
            SlotRows(
                5,
                22,
                230,
                ref slotScroll,
                Slots,
                [new("Row", HiddenObjectRows), new("Col", HiddenObjectColumns), new("Type", HiddenObjectTypes)]
            );
            Label(5, 275, 150, "ID  =  1 - Ver(3x1)");
            Label(5, 290, 150, "ID  =  2 - Hor(1x3)");
        }

        LargeThingButtons();
    }
}
