namespace Pelloria.Game;

/// <summary>
/// A bomb with slots in the level editor: it has small bombs around it. Designers call it "BigBomb", but
/// <see cref="BigBombSettings"/> are another thing.
/// </summary>
public sealed class SlottedBombSettings : RingSettings
{
    internal override int MaxBombsInSmall => 5;

    internal override int MaxBombsInLarge => 6;

    private protected override (string Ring, string Bomb) Pictures => ("bigBomb", "bomb_");
}
