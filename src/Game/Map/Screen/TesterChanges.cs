namespace Pelloria.Game;

/// <summary>
/// What makers of the game have typed into the <see cref="TesterFields"/> of the map, to try levels. It counts until
/// the game is closed.
/// </summary>
public static class TesterChanges
{
    /// <summary>
    /// Places in the row of fields. Moves are only typed and shown again; the goals follow, from the first one.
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
