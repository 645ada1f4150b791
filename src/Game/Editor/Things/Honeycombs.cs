using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Honeycombs of several cells.</summary>
public abstract partial class EditorLevel
{
    public bool shapedHC;
    public readonly List<string> shapedHCX = Of(Slots, "-1"), shapedHCY = Of(Slots, "-1"), shapedHCRow = Of(Slots, "-1"), shapedHCCol = Of(Slots, "-1"),
        shapedHCColor = Of(Slots, "-1"), shapedHCCount = Of(Slots, "-1");
    public readonly List<bool> customShapedHC = Of(Slots, true);
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Honeycombs = new((EditorLevel level) => ref level.shapedHC,
    [
        new("ShapedHCBlockX", level => level.shapedHCX), new("ShapedHCBlockY", level => level.shapedHCY),
        new("ShapedHCSizeRow", level => level.shapedHCRow, IsSize: true), new("ShapedHCSizeCol", level => level.shapedHCCol, IsSize: true),
        new("ShapedHCColor", level => level.shapedHCColor), new("ShapedHCCount", level => level.shapedHCCount),
    ], (level, slot) => Game.Honeycombs.Drawn.GetValueOrDefault((ShapeMark + level.shapedHCRow[slot]).TryParseInt(0), []), level => level.customShapedHC)
    { IsWhole = true };
}

public sealed partial class GameEditor
{
    /// <summary>Hung on its main cell.</summary>
    private void ShowHoneycomb(int slot, Vector2 at)
    {
        var shape = Number(shapedHCRow, slot);
        if (!Honeycombs.Drawn.TryGetValue($"10{shape}".TryParseInt(0), out var cells)) return;
        var comb = Stand("shapedHC_" + Text(shape), at + new Vector2(cells[0].Column, -cells[0].Row) * CellStep, [(0, 0)]);
        if (comb != null && Number(shapedHCColor, slot) is >= 1 and <= 7 and var colour) comb.Require("shape").Require<SpriteView>().Sprite = $"pattern{colour}_{shape}";
    }

    private void shapedHCWindow()
    {
        if (Toggle(5, 2, 90, ref shapedHC, "ShapedHC"))
            SlotRows(5, 25, 205, ref slotScroll, Slots,
                [new("Row", shapedHCX), new("Col", shapedHCY), new("Shape", shapedHCRow, shapedHCCol), new("Color", shapedHCColor), new("Count", shapedHCCount)]);
        PictureStrip(258, Honeycombs.Drawn.Count, Text, shape => $"pattern4_{shape}");
        Back(395, 2, "Back");
    }
}
