namespace Pelloria.Game;

/// <summary>
/// Makes levels easier or harder for the makers of the game, who type changes into the <see cref="TesterFields"/> of
/// the map: more colours, and more of each goal. They last until the game is closed.
/// </summary>
public static class TesterChanges
{
    /// <summary>
    /// Places in the row of fields. Field 0 is for the newest level, which is no change, and 1 for moves, which change
    /// nothing in this edition. The fields for goals come last.
    /// </summary>
    private const int ColourField = 2,
        FirstGoalField = 3,
        FieldCount = 7;

    private static readonly int[] Changes = new int[FieldCount];

    internal static int AddedColours => Changes[ColourField];

    /// <param name="goal">1 for the first one.</param>
    internal static int AddedToGoal(int goal) => Get(FirstGoalField + goal - 1);

    /// <returns>0 if nothing was typed, or if the level has more goals than there are fields.</returns>
    internal static int Get(int field) => field < FieldCount ? Changes[field] : 0;

    internal static void Set(int field, int change) => Changes[field] = change;
}
