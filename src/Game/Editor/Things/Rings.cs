using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Rings of both kinds: ice cakes, and big bombs with a ring of small ones.</summary>
public abstract partial class EditorLevel
{
    public bool HasRings;
    public readonly List<string> RingRows = Of(Slots, "-1"), RingColumns = Of(Slots, "-1"), RingShapes = Of(Slots, "-1"), RingWidths = Of(Slots, "-1"),
        RingBombColours = Of(Slots, ""), RingBombCounts = Of(Slots, "");
    public readonly List<bool> HasRingShape = Of(Slots, true);
    public bool HasBigBombRings;
    public readonly List<string> BigBombRingRows = Of(Slots, "-1"), BigBombRingColumns = Of(Slots, "-1"), BigBombRingShapes = Of(Slots, "-1"), BigBombRingWidths = Of(Slots, "-1"),
        BigBombRingBombColours = Of(Slots, ""), BigBombRingBombCounts = Of(Slots, "");
    public readonly List<bool> HasBigBombRingShape = Of(Slots, true);
    public readonly List<bool> BigBombRingSpecials = Of(5, entry: false);
    public readonly List<string> BigBombRingSpecialChances = Of(5, "-1");
}

internal sealed partial record SlotGroup
{
    internal static readonly SlotGroup Rings = new((EditorLevel level) => ref level.HasRings,
    [
        new("RingBlockX", level => level.RingRows), new("RingBlockY", level => level.RingColumns),
        new("RingSizeRow", level => level.RingShapes, IsSize: true), new("RingSizeCol", level => level.RingWidths, IsSize: true),
        new("RingColourId", level => level.RingBombColours, "", IsKey: false, Between: ';'),
        new("RingColourCount", level => level.RingBombCounts, "", IsKey: false, Between: ';'),
    ], (level, slot) => CellShapes.Square(Number(level.RingShapes, slot)), level => level.HasRingShape)
    { IsWhole = true };

    internal static readonly SlotGroup BigBombRings = new((EditorLevel level) => ref level.HasBigBombRings,
    [
        new("newRingBlockX", level => level.BigBombRingRows), new("newRingBlockY", level => level.BigBombRingColumns),
        new("newRingSizeRow", level => level.BigBombRingShapes, IsSize: true), new("newRingSizeCol", level => level.BigBombRingWidths, IsSize: true),
        new("newRingColourId", level => level.BigBombRingBombColours, "", IsKey: false, Between: ';'),
        new("newRingColourCount", level => level.BigBombRingBombCounts, "", IsKey: false, Between: ';'),
    ], (level, slot) => CellShapes.Square(Number(level.BigBombRingShapes, slot)), level => level.HasBigBombRingShape)
    { IsWhole = true };
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList BigBombRings = new("newRingggPowerList", "newRingggPowerProb", level => level.BigBombRingSpecials, level => level.BigBombRingSpecialChances, FiveSpecials);
}

public sealed partial class GameEditor
{
    private void ShowRing(string template, int slot, Vector2 at, List<string> shapes, List<string> colours, List<string> counts, string picture)
    {
        if (Number(shapes, slot) is not ((1 or 2) and var shape) || Stand(template + Text(shape), at, CellShapes.Square(shape)) is not { } ring) return;
        var (all, needs) = (colours[slot].Split(','), counts[slot].Split(','));
        Rings.LaySlots(ring, all.Length, shape + 1);
        for (var i = 0; i < Math.Min(all.Length, needs.Length); i++)
        {
            if (ring.Find("bomb" + Text(i + 1)) is not { } bomb || all[i].ToIntOrDefault(0) is not (>= 1 and <= 7 and var colour)) continue;
            bomb.Require<SpriteView>().Sprite = picture + Text(colour);
            bomb.Require("counter").Require<TextView>().Text = needs[i];
            bomb.SetActive(true);
        }
    }

    private void RingWindow() => RingWindow(ref HasRings, "Ice Cake", [RingRows, RingColumns, RingShapes, RingWidths, RingBombColours, RingBombCounts], 6, 9);

    private void BigBombRingWindow()
    {
        RingWindow(ref HasBigBombRings, "BigBomb", [BigBombRingRows, BigBombRingColumns, BigBombRingShapes, BigBombRingWidths, BigBombRingBombColours, BigBombRingBombCounts], 5, 6);
        Label(5, 262, 110, "Power Probablity");
        SpecialToggles(5, 282, FiveSpecials, ChanceList.BigBombRings);
    }

    private void RingWindow(ref bool isUsed, string name, List<string>[] lists, int few, int many)
    {
        checkRings ??= CheckOfRings(lists, few, many);
        if (Toggle(5, 2, 90, ref isUsed, name))
        {
            SlotRows(5, 25, 190, ref slotScroll, Slots,
                [new("Row", lists[0]), new("Col", lists[1]), new("Shape", lists[2], lists[3]), new("Colors", lists[4], Most: 50, Width: 90), new("Counts", lists[5], Most: 50, Width: 90)]);
            Label(100, 2, 150, $"shape 1 - {few} bombs");
            Label(220, 2, 150, $"shape 2 - {many} bombs");
            ColourKey(238);
        }

        if (!Press(395, 2, 80, "Back")) return;
        checkRings();
        checkRings = null;
        Open(EditorScreen.Objectives);
    }

    /// <summary>Checks the rings of the open window before it closes or the level is saved. Null if no such window is open.</summary>
    private Action? checkRings;

    /// <summary>Rings that are not changed from now on stay as they are, even if the window would not accept them.</summary>
    private static Action CheckOfRings(List<string>[] lists, int few, int many)
    {
        string[] before = [.. Enumerable.Range(0, Slots).Select(slot => RingText(lists, slot))];
        return () =>
        {
            for (var slot = 0; slot < Slots; slot++)
                if (before[slot] != RingText(lists, slot)) CheckRing(lists, slot, few, many);
        };
    }

    private static string RingText(List<string>[] lists, int slot) => string.Join('|', lists.Select(texts => texts[slot]));

    /// <summary>Each bomb of a ring has a colour and a count. Some places may stay free, but not all.</summary>
    private static void CheckRing(List<string>[] lists, int slot, int few, int many)
    {
        foreach (var texts in lists[4..]) texts[slot] = texts[slot].Replace('/', ',');
        var most = lists[2][slot] == "1" ? few : many;
        var (colours, counts) = (lists[4][slot].Split(','), lists[5][slot].Split(','));
        var isGood = colours.Length == counts.Length && colours.Length <= most && Array.TrueForAll([.. colours, .. counts], part => part.ToIntOrDefault(-1) >= 0);
        if (!isGood) lists[4][slot] = lists[5][slot] = "1";
    }
}
