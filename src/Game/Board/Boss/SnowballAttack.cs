namespace Pelloria.Game;

/// <summary>What a snowball of the boss freezes. The numbers are those that levels write.</summary>
internal enum SnowballAttack
{
    /// <summary>The boss has not decided yet. A snowball that he throws all the same freezes nothing.</summary>
    None = -1,

    RowAndColumn = 0,
    Row = 1,
    Column = 2,

    /// <summary>Thrown for a small yeti, it freezes nothing.</summary>
    SmallYeti = 3,
}
