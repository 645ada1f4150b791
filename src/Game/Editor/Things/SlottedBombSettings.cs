namespace Pelloria.Game;

/// <summary>A big bomb in the level editor, with small ones around it.</summary>
public sealed class SlottedBombSettings : RingSettings
{
    internal override int MaxBombsInSmall => 5;

    internal override int MaxBombsInLarge => 6;

    private protected override (string Ring, string Bomb) Pictures => ("bigBomb", "bomb_");
}
