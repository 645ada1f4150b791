using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Rings in the level editor. There are two kinds: ice cakes with balloons around them, and big bombs with small ones. Each of these small things
/// waits for sweets of one colour. All of them are called bombs here.
/// <para>This file has their settings in a level, how these are saved, and the windows in which designers change them.</para>
/// </summary>
public abstract partial class EditorLevel
{
    public bool HasRings;
    public readonly List<string> RingRows = ListOf(Slots, NotSet);
    public readonly List<string> RingColumns = ListOf(Slots, NotSet);

    /// <summary>1 for a small ring, 2 for a large one.</summary>
    public readonly List<string> RingShapes = ListOf(Slots, NotSet);

    /// <summary>
    /// Documents name the shape in two elements, so this repeats <see cref="RingShapes"/>. For a rectangle of an old
    /// file, its columns.
    /// </summary>
    public readonly List<string> RingWidths = ListOf(Slots, NotSet);

    /// <summary>
    /// False for a rectangle of an old file, which has its rows in <see cref="RingShapes"/>. It is saved as it was
    /// read.
    /// </summary>
    public readonly List<bool> HasRingShape = ListOf(Slots, true);

    /// <summary>
    /// For each bomb of a ring the colour for which it waits, and how many sweets it needs: "1,2,4" and "5,5,3".
    /// </summary>
    public readonly List<string> RingBombColours = ListOf(Slots, "");
    public readonly List<string> RingBombCounts = ListOf(Slots, "");

    public bool HasBigBombRings;
    public readonly List<string> BigBombRingRows = ListOf(Slots, NotSet);
    public readonly List<string> BigBombRingColumns = ListOf(Slots, NotSet);
    public readonly List<string> BigBombRingShapes = ListOf(Slots, NotSet);

    /// <summary>
    /// Documents name the shape in two elements, so this repeats <see cref="BigBombRingShapes"/>. For a rectangle of an
    /// old file, its columns.
    /// </summary>
    public readonly List<string> BigBombRingWidths = ListOf(Slots, NotSet);

    /// <summary>
    /// False for a rectangle of an old file, which has its rows in <see cref="BigBombRingShapes"/>. It is saved as it
    /// was read.
    /// </summary>
    public readonly List<bool> HasBigBombRingShape = ListOf(Slots, true);

    public readonly List<string> BigBombRingBombColours = ListOf(Slots, "");
    public readonly List<string> BigBombRingBombCounts = ListOf(Slots, "");

    /// <summary>What these rings turn sweets into when they are full.</summary>
    public readonly List<bool> BigBombRingSpecials = ListOf(ChanceList.FiveSpecialCodes.Length, false);

    public readonly List<string> BigBombRingSpecialChances = ListOf(ChanceList.FiveSpecialCodes.Length, EqualShare);

    internal RingLists IceCakes =>
        new(
            RingRows,
            RingColumns,
            RingShapes,
            RingWidths,
            RingBombColours,
            RingBombCounts,
            MostInSmall: 6,
            MostInLarge: 9
        );

    internal RingLists BombRings =>
        new(
            BigBombRingRows,
            BigBombRingColumns,
            BigBombRingShapes,
            BigBombRingWidths,
            BigBombRingBombColours,
            BigBombRingBombCounts,
            MostInSmall: 5,
            MostInLarge: 6
        );
}

/// <summary>All rings of one kind. Each list has an entry for each ring.</summary>
/// <param name="MostInSmall">Bombs for which a small ring has room. It needs one at least.</param>
/// <param name="MostInLarge">The same for a large ring.</param>
internal sealed record RingLists(
    List<string> Rows,
    List<string> Columns,
    List<string> Shapes,
    List<string> Widths,
    List<string> Colours,
    List<string> Counts,
    int MostInSmall,
    int MostInLarge
)
{
    /// <summary>All that is said of one ring, to see whether it was changed.</summary>
    internal string TextOf(int slot) =>
        string.Join('|', Rows[slot], Columns[slot], Shapes[slot], Widths[slot], Colours[slot], Counts[slot]);

    /// <summary>
    /// Gives a ring that the game could not read a single bomb, which waits for one sweet of the first colour.
    /// </summary>
    internal void Mend(int slot)
    {
        Colours[slot] = Colours[slot].Replace('/', ',');
        Counts[slot] = Counts[slot].Replace('/', ',');
        if (!CanBeRead(slot))
            Colours[slot] = Counts[slot] = "1";
    }

    private bool CanBeRead(int slot)
    {
        var (colours, counts) = (Colours[slot].Split(','), Counts[slot].Split(','));
        var most = Shapes[slot] == "1" ? MostInSmall : MostInLarge;
        return colours.Length == counts.Length
            && colours.Length <= most
            && Array.TrueForAll([.. colours, .. counts], part => part.ToIntOrDefault(-1) >= 0);
    }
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
    internal static readonly ChanceList BigBombRings = new(
        "newRingggPowerList",
        "newRingggPowerProb",
        level => level.BigBombRingSpecials,
        level => level.BigBombRingSpecialChances,
        FiveSpecialCodes
    );
}

public sealed partial class GameEditor
{
    // ---- On the board ----

    private void ShowIceCake(int slot, Vector2 at) => ShowRing(IceCakes, slot, at, "ring", "balloon_");

    private void ShowBombRing(int slot, Vector2 at) => ShowRing(BombRings, slot, at, "bigBomb", "bomb_");

    /// <param name="template">The object on the board; the number of the shape is added.</param>
    /// <param name="picture">The bomb; the number of its colour is added.</param>
    private void ShowRing(RingLists rings, int slot, Vector2 at, string template, string picture)
    {
        var shape = Number(rings.Shapes, slot);
        if (shape is not (1 or 2) || Stand(template + Text(shape), at, CellShapes.Square(shape)) is not { } ring)
            return;
        var (colours, counts) = (rings.Colours[slot].Split(','), rings.Counts[slot].Split(','));
        Rings.LaySlots(ring, colours.Length, shape + 1);
        for (var i = 0; i < Math.Min(colours.Length, counts.Length); i++)
        {
            var colour = colours[i].ToIntOrDefault(0);
            if (colour is < 1 or > Colours || ring.Find("bomb" + Text(i + 1)) is not { } bomb)
                continue;
            bomb.Require<SpriteView>().Sprite = picture + Text(colour);
            bomb.Require("counter").Require<TextView>().Text = counts[i];
            bomb.SetActive(true);
        }
    }

    // ---- Their windows ----

    private void RingWindow() => RingWindow(ref HasRings, "Ice Cake", IceCakes);

    private void BigBombRingWindow()
    {
        RingWindow(ref HasBigBombRings, "BigBomb", BombRings);
        Label(5, 262, 110, "Power Probablity");
        SpecialToggles(5, 282, FiveSpecials, ChanceList.BigBombRings);
    }

    private void RingWindow(ref bool isUsed, string name, RingLists rings)
    {
        mendRings ??= MendingOfChanged(rings);
        if (Toggle(5, 2, 90, ref isUsed, name))
        {
            SlotRows(
                5,
                25,
                190,
                ref slotScroll,
                Slots,
                [
                    new("Row", rings.Rows),
                    new("Col", rings.Columns),
                    new("Shape", rings.Shapes, rings.Widths),
                    new("Colors", rings.Colours, Most: 50, Width: 90),
                    new("Counts", rings.Counts, Most: 50, Width: 90),
                ]
            );
            Label(100, 2, 150, $"shape 1 - {rings.MostInSmall} bombs");
            Label(220, 2, 150, $"shape 2 - {rings.MostInLarge} bombs");
            ColourKey(238);
        }

        if (!Press(395, 2, 80, "Back"))
            return;
        mendRings();
        mendRings = null;
        Open(EditorScreen.Objectives);
    }

    /// <summary>
    /// Mends the rings of the open window, before it closes or the level is saved. Null if no such window is open.
    /// </summary>
    private Action? mendRings;

    /// <summary>
    /// Rings that are not changed from now on stay as they are, even if the window would not accept them.
    /// </summary>
    private static Action MendingOfChanged(RingLists rings)
    {
        string[] before = [.. Enumerable.Range(0, Slots).Select(rings.TextOf)];
        return () =>
        {
            for (var slot = 0; slot < Slots; slot++)
                if (before[slot] != rings.TextOf(slot))
                    rings.Mend(slot);
        };
    }
}
