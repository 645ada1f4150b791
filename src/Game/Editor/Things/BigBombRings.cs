namespace Pelloria.Game;

/// <summary>A big bomb in the level editor, with small ones around it.</summary>
public sealed class BigBombRingSettings : RingSettings
{
    internal override int MostInSmall => 5;

    internal override int MostInLarge => 6;

    private protected override (string Ring, string Bomb) Pictures => ("bigBomb", "bomb_");
}

// ---- In a level ----

public sealed partial class EditorLevel
{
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
