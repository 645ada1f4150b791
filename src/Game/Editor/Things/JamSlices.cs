namespace Pelloria.Game;

/// <summary>Jam slices.</summary>
public abstract partial class EditorLevel
{
    public bool jamSliceObjUsed;
    public readonly List<string> jamSliceObjX = Of(Slots, "-1"), jamSliceObjY = Of(Slots, "-1"), jamSliceObjCount = Of(Slots, "5"), jamSliceObjColor = Of(Slots, "");
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup JamSlices = new((EditorLevel level) => ref level.jamSliceObjUsed,
    [
        new("JamSliceBlockX", level => level.jamSliceObjX), new("JamSliceBlockY", level => level.jamSliceObjY),
        new("JamSliceCount", level => level.jamSliceObjCount, "5", IsKey: false),
        new("JamSliceColor", level => level.jamSliceObjColor, "", IsKey: false, Between: ';'),
    ], (_, _) => CellShapes.Block(2, 2))
    { IsWhole = true };
}

public sealed partial class GameEditor
{
    private void jamSliceWindow()
    {
        if (Toggle(5, 2, 100, ref jamSliceObjUsed, "Jam Slice"))
        {
            SlotRows(5, 25, 200, ref slotScroll, Slots, [new("Row", jamSliceObjX), new("Col", jamSliceObjY), new("Count", jamSliceObjCount), new("Color", jamSliceObjColor, Most: 20, Width: 90)]);
            ColourKey(255);
        }

        Back(395, 2, "Back");
    }
}
