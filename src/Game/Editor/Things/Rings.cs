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
