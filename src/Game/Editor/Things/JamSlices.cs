namespace Pelloria.Game;

/// <summary>
/// Plates of jam slices in the level editor. They cover two cells by two.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    internal const string UsualSlices = "5";

    public bool HasJamSlices;
    public readonly List<string> JamSliceRows = ListOf(Slots, NotSet);
    public readonly List<string> JamSliceColumns = ListOf(Slots, NotSet);

    /// <summary>How many slices a plate has.</summary>
    public readonly List<string> JamSliceCounts = ListOf(Slots, UsualSlices);

    /// <summary>Numbers of the colours that a plate asks for: "1/4".</summary>
    public readonly List<string> JamSliceColours = ListOf(Slots, "");
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup JamSlices = new((EditorLevel level) => ref level.HasJamSlices,
    [
        new("JamSliceBlockX", level => level.JamSliceRows), new("JamSliceBlockY", level => level.JamSliceColumns),
        new("JamSliceCount", level => level.JamSliceCounts, EditorLevel.UsualSlices, IsKey: false),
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
            SlotRows(
                5,
                25,
                200,
                ref slotScroll,
                Slots,
                [
                    new("Row", JamSliceRows),
                    new("Col", JamSliceColumns),
                    new("Count", JamSliceCounts),
                    new("Color", JamSliceColours, Most: 20, Width: 90),
                ]
            );
            ColourKey(255);
        }

        Back(395, 2, "Back");
    }
}
