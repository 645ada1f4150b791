namespace Pelloria.Game;

/// <summary>Jam slices.</summary>
public abstract partial class EditorLevel
{
    public bool HasJamSlices;
    public readonly List<string> JamSliceRows = Of(Slots, "-1"), JamSliceColumns = Of(Slots, "-1"), JamSliceCounts = Of(Slots, "5"), JamSliceColours = Of(Slots, "");
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup JamSlices = new((EditorLevel level) => ref level.HasJamSlices,
    [
        new("JamSliceBlockX", level => level.JamSliceRows), new("JamSliceBlockY", level => level.JamSliceColumns),
        new("JamSliceCount", level => level.JamSliceCounts, "5", IsKey: false),
        new("JamSliceColor", level => level.JamSliceColours, "", IsKey: false, Between: ';'),
    ], (_, _) => CellShapes.RectangleShape(2, 2))
    { IsWhole = true };
}

public sealed partial class GameEditor
{
    private void JamSliceWindow()
    {
        if (Toggle(5, 2, 100, ref HasJamSlices, "Jam Slice"))
        {
            SlotRows(5, 25, 200, ref slotScroll, Slots, [new("Row", JamSliceRows), new("Col", JamSliceColumns), new("Count", JamSliceCounts), new("Color", JamSliceColours, Most: 20, Width: 90)]);
            ColourKey(255);
        }

        Back(395, 2, "Back");
    }
}
