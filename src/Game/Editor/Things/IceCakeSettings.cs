namespace Pelloria.Game;

/// <summary>An ice cake in the level editor. The bombs around it look like balloons.</summary>
public sealed class IceCakeSettings : RingSettings
{
    internal override int MaxBombsInSmall => 6;

    internal override int MaxBombsInLarge => 9;

    private protected override (string Ring, string Bomb) Pictures => ("ring", "balloon_");
}
