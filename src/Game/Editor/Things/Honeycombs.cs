using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Honeycombs in the level editor. They cover several cells and collect sweets of one colour.
/// <para>This file has their settings in a level, how these are saved, and the window in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    public bool HasHoneycombs;
    public readonly List<string> HoneycombRows = ListOf(Slots, NotSet);
    public readonly List<string> HoneycombColumns = ListOf(Slots, NotSet);

    /// <summary>
    /// The number of each honeycomb's shape: <see cref="Honeycombs.Drawn"/> has the cells of shape 3 as 103.
    /// </summary>
    public readonly List<string> HoneycombShapes = ListOf(Slots, NotSet);

    /// <summary>
    /// Documents name the shape in two elements, so this repeats <see cref="HoneycombShapes"/>. For a rectangle of an
    /// old file, its columns.
    /// </summary>
    public readonly List<string> HoneycombWidths = ListOf(Slots, NotSet);

    /// <summary>
    /// False for a rectangle of an old file, which has its rows in <see cref="HoneycombShapes"/>. It is saved as it was
    /// read.
    /// </summary>
    public readonly List<bool> HasHoneycombShape = ListOf(Slots, true);

    public readonly List<string> HoneycombColours = ListOf(Slots, NotSet);
    public readonly List<string> HoneycombCounts = ListOf(Slots, NotSet);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Honeycombs = new((EditorLevel level) => ref level.HasHoneycombs,
    [
        new("ShapedHCBlockX", level => level.HoneycombRows), new("ShapedHCBlockY", level => level.HoneycombColumns),
        new("ShapedHCSizeRow", level => level.HoneycombShapes, IsSize: true), new("ShapedHCSizeCol", level => level.HoneycombWidths, IsSize: true),
        new("ShapedHCColor", level => level.HoneycombColours), new("ShapedHCCount", level => level.HoneycombCounts),
    ], (level, slot) => Game.Honeycombs.Drawn.GetValueOrDefault((ShapeMark + level.HoneycombShapes[slot]).ToIntOrDefault(0), []), level => level.HasHoneycombShape)
    { IsWhole = true };
}

internal sealed partial class DocumentWriter
{
    private void WriteHoneycombs()
    {
        var count = SlotGroup.Honeycombs.Complete(level).Count;
        if (level.HasHoneycombs && count > 0)
            Add("totalShapedHC", Text(count));
        Write(SlotGroup.Honeycombs);
    }
}

public sealed partial class GameEditor
{
    /// <summary>Shows a honeycomb. It hangs on the first of its cells, which need not be the upper left one.</summary>
    private void ShowHoneycomb(int slot, Vector2 at)
    {
        var shape = Number(HoneycombShapes, slot);
        if (!Honeycombs.Drawn.TryGetValue((SlotGroup.ShapeMark + Text(shape)).ToIntOrDefault(0), out var cells))
            return;
        var comb = Stand(
            "shapedHC_" + Text(shape),
            at + new Vector2(cells[0].Column, -cells[0].Row) * CellStep,
            [(0, 0)]
        );
        if (comb != null && Number(HoneycombColours, slot) is >= 1 and <= Colours and var colour)
            comb.Require("shape").Require<SpriteView>().Sprite = $"pattern{colour}_{shape}";
    }

    private void HoneycombWindow()
    {
        if (Toggle(5, 2, 90, ref HasHoneycombs, "ShapedHC"))
            SlotRows(
                5,
                25,
                205,
                ref slotScroll,
                Slots,
                [
                    new("Row", HoneycombRows),
                    new("Col", HoneycombColumns),
                    new("Shape", HoneycombShapes, HoneycombWidths),
                    new("Color", HoneycombColours),
                    new("Count", HoneycombCounts),
                ]
            );
        PictureStrip(Honeycombs.Drawn.Count, Text, shape => $"pattern4_{shape}");
        Back(395, 2, "Back");
    }
}
