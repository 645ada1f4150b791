namespace Pelloria.Game;

/// <summary>
/// An ice cake in the level editor. On the board, the first of the small bombs around it looks like a balloon, and the
/// others like sweets.
/// </summary>
public sealed class IceCakeSettings : RingSettings
{
    internal override int MaxBombsInSmall => 6;

    internal override int MaxBombsInLarge => 9;

    private protected override (string Ring, string Bomb) Pictures => ("ring", "balloon_");
}
