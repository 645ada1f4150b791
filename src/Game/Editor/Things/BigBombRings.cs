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
    public readonly List<ChanceSettings> BigBombRingSpecials = ListOf<ChanceSettings>(SpecialCodes.OfMostThings.Length);
}
