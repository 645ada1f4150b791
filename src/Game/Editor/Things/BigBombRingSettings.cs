namespace Pelloria.Game;

/// <summary>A big bomb in the level editor, with small ones around it.</summary>
public sealed class BigBombRingSettings : RingSettings
{
    internal override int MostInSmall => 5;

    internal override int MostInLarge => 6;

    private protected override (string Ring, string Bomb) Pictures => ("bigBomb", "bomb_");
}
