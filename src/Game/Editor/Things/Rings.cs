using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A ring in the level editor: an ice cake with balloons around it, or a big bomb with small ones. Each of these small
/// things waits for sweets of one colour. All of them are called bombs here.
/// </summary>
public abstract class RingSettings : ShapedObject
{
    private const string SmallShape = "1";

    /// <summary>For each bomb the number of the colour for which it waits: "1,2,4".</summary>
    public string BombColours = "";

    /// <summary>For each bomb how many sweets it needs: "5,5,3".</summary>
    public string BombCounts = "";

    /// <summary>Bombs for which a small ring has room. It needs one at least.</summary>
    internal abstract int MostInSmall { get; }

    /// <summary>The same for a large ring.</summary>
    internal abstract int MostInLarge { get; }

    internal override (int Row, int Column)[] Cells => CellShapes.Square(ShapeNumber);

    /// <summary>All that is said of it, to see whether it was changed.</summary>
    internal string Everything => string.Join('|', Row, Column, Shape, Width, BombColours, BombCounts);

    /// <summary>
    /// Gives a ring that the game could not read a single bomb, which waits for one sweet of the first colour.
    /// </summary>
    internal void Mend()
    {
        BombColours = BombColours.Replace('/', ',');
        BombCounts = BombCounts.Replace('/', ',');
        if (!CanBeRead)
            BombColours = BombCounts = "1";
    }

    private bool CanBeRead
    {
        get
        {
            var (colours, counts) = (BombColours.Split(','), BombCounts.Split(','));
            var most = Shape == SmallShape ? MostInSmall : MostInLarge;
            return colours.Length == counts.Length
                && colours.Length <= most
                && colours.Concat(counts).All(number => number.ToIntOrDefault(-1) >= 0);
        }
    }
}

public sealed class IceCakeSettings : RingSettings
{
    internal override int MostInSmall => 6;

    internal override int MostInLarge => 9;
}

public sealed class BigBombRingSettings : RingSettings
{
    internal override int MostInSmall => 5;

    internal override int MostInLarge => 6;
}

// ---- In a level ----

public abstract partial class EditorLevel
{
    public bool HasIceCakes;
    public readonly List<IceCakeSettings> IceCakes = ListOf<IceCakeSettings>(LargeObjectsOfKind);

    public bool HasBigBombRings;
    public readonly List<BigBombRingSettings> BigBombRings = ListOf<BigBombRingSettings>(LargeObjectsOfKind);

    /// <summary>What big bombs turn sweets into when all small ones around them are full.</summary>
    public readonly List<ChanceSettings> BigBombRingSpecials = ListOf<ChanceSettings>(
        ChanceList.FiveSpecialCodes.Length
    );
}

// ---- In documents ----

internal sealed partial class LargeObjectKind
{
    internal static readonly LargeObjectKind IceCakes = Make(
        "RingBlock",
        level => ref level.HasIceCakes,
        level => level.IceCakes,
        isWhole: true,
        [
            new("RingSizeRow", ring => ref ring.Shape, IsSize: true),
            new("RingSizeCol", ring => ref ring.Width, IsSize: true),
            new("RingColourId", ring => ref ring.BombColours, Pad: "", IsKey: false, Between: ';'),
            new("RingColourCount", ring => ref ring.BombCounts, Pad: "", IsKey: false, Between: ';'),
        ]
    );

    internal static readonly LargeObjectKind BigBombRings = Make(
        "newRingBlock",
        level => ref level.HasBigBombRings,
        level => level.BigBombRings,
        isWhole: true,
        [
            new("newRingSizeRow", ring => ref ring.Shape, IsSize: true),
            new("newRingSizeCol", ring => ref ring.Width, IsSize: true),
            new("newRingColourId", ring => ref ring.BombColours, Pad: "", IsKey: false, Between: ';'),
            new("newRingColourCount", ring => ref ring.BombCounts, Pad: "", IsKey: false, Between: ';'),
        ]
    );
}

internal sealed partial record ChanceList
{
    internal static readonly ChanceList BigBombRings = new(
        "newRingggPowerList",
        "newRingggPowerProb",
        level => level.BigBombRingSpecials,
        FiveSpecialCodes
    );
}

// ---- In the editor ----

public sealed partial class GameEditor
{
    // ---- On the board ----

    /// <param name="template">The object on the board; the number of the shape is added.</param>
    /// <param name="bombPicture">The number of the bomb's colour is added.</param>
    private void Show(RingSettings ring, Vector2 upperLeft, string template, string bombPicture)
    {
        if (ring.ShapeNumber is not (1 or 2))
            return;
        var shown = PutOnCells(template + Text(ring.ShapeNumber), upperLeft, ring.Cells);
        if (shown == null)
            return;
        var (colours, counts) = (ring.BombColours.Split(','), ring.BombCounts.Split(','));
        var cellsOnSide = ring.ShapeNumber + 1;
        Rings.LaySlots(shown, colours.Length, cellsOnSide);
        foreach (var (i, (colourText, count)) in colours.Zip(counts).Index())
        {
            var colour = colourText.ToIntOrDefault(0);
            if (colour is < 1 or > Colours || shown.Find("bomb" + Text(i + 1)) is not { } bomb)
                continue;
            bomb.Require<SpriteView>().Sprite = bombPicture + Text(colour);
            bomb.Require("counter").Require<TextView>().Text = count;
            bomb.SetActive(true);
        }
    }

    // ---- Their windows ----

    private void IceCakeWindow() => RingWindow(ref HasIceCakes, "Ice Cake", IceCakes);

    private void BigBombRingWindow()
    {
        RingWindow(ref HasBigBombRings, "BigBomb", BigBombRings);
        Label(5, 262, "Power Probablity", width: 110);
        SpecialToggles(5, 282, ChanceList.BigBombRings);
    }

    private void RingWindow<T>(ref bool isUsed, string name, List<T> rings)
        where T : RingSettings
    {
        openRings ??= new OpenRings(rings);
        if (Toggle(5, 2, name, ref isUsed, width: 90))
        {
            ObjectTable(
                rings,
                top: 25,
                height: 190,
                [
                    ShapeColumn<T>(),
                    new("Colors", ring => ref ring.BombColours, Most: 50, Width: 90),
                    new("Counts", ring => ref ring.BombCounts, Most: 50, Width: 90),
                ]
            );
            Label(100, 2, $"shape 1 - {rings[0].MostInSmall} bombs", width: 150);
            Label(220, 2, $"shape 2 - {rings[0].MostInLarge} bombs", width: 150);
            ColourKey(238);
        }

        if (!Press(395, 2, "Back"))
            return;
        openRings.MendChanged();
        openRings = null;
        Open(EditorScreen.Objectives);
    }

    /// <summary>
    /// The rings of the open window, which are mended before it closes or the level is saved. null if no such window is
    /// open.
    /// </summary>
    private OpenRings? openRings;

    /// <summary>
    /// Rings that are not changed from now on stay as they are, even if the window would not accept them.
    /// </summary>
    private sealed class OpenRings(IReadOnlyList<RingSettings> rings)
    {
        private readonly string[] before = [.. rings.Select(ring => ring.Everything)];

        internal void MendChanged()
        {
            foreach (var (ring, old) in rings.Zip(before))
                if (ring.Everything != old)
                    ring.Mend();
        }
    }
}
