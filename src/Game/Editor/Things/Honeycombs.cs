using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Honeycombs of several cells.</summary>
public abstract partial class EditorLevel
{
    public bool HasHoneycombs;
    public readonly List<string> HoneycombRows = Of(Slots, "-1"), HoneycombColumns = Of(Slots, "-1"), HoneycombShapes = Of(Slots, "-1"), HoneycombWidths = Of(Slots, "-1"),
        HoneycombColours = Of(Slots, "-1"), HoneycombCounts = Of(Slots, "-1");
    public readonly List<bool> HasHoneycombShape = Of(Slots, true);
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

public sealed partial class GameEditor
{
    /// <summary>Hung on its main cell.</summary>
    private void ShowHoneycomb(int slot, Vector2 at)
    {
        var shape = Number(HoneycombShapes, slot);
        if (!Honeycombs.Drawn.TryGetValue($"10{shape}".ToIntOrDefault(0), out var cells)) return;
        var comb = Stand("shapedHC_" + Text(shape), at + new Vector2(cells[0].Column, -cells[0].Row) * CellStep, [(0, 0)]);
        if (comb != null && Number(HoneycombColours, slot) is >= 1 and <= 7 and var colour) comb.Require("shape").Require<SpriteView>().Sprite = $"pattern{colour}_{shape}";
    }

    private void HoneycombWindow()
    {
        if (Toggle(5, 2, 90, ref HasHoneycombs, "ShapedHC"))
            SlotRows(5, 25, 205, ref slotScroll, Slots,
                [new("Row", HoneycombRows), new("Col", HoneycombColumns), new("Shape", HoneycombShapes, HoneycombWidths), new("Color", HoneycombColours), new("Count", HoneycombCounts)]);
        PictureStrip(258, Honeycombs.Drawn.Count, Text, shape => $"pattern4_{shape}");
        Back(395, 2, "Back");
    }
}
