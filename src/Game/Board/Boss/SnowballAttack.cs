namespace Pelloria.Game;

/// <summary>What a snowball of the boss freezes, in the numbers that levels write.</summary>
internal static class SnowballAttack
{
    internal const int BothWays = 0,
        Row = 1,
        Column = 2;

    /// <summary>Thrown for a small yeti, it freezes nothing.</summary>
    internal const int SmallYeti = 3;

    /// <summary>The boss has not decided yet.</summary>
    internal const int None = -1;
}
