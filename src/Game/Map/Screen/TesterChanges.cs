namespace Pelloria.Game;

/// <summary>What makers of the game have typed on the map to try levels. It counts until the game is closed.</summary>
public static class TesterChanges
{
    /// <summary>
    /// Places in the row of fields. Moves are only typed and shown again; the goals follow, from the first one.
    /// </summary>
    private const int ColourField = 2,
        FirstGoalField = 3,
        FieldCount = 7;

    private static readonly int[] Typed = new int[FieldCount];

    internal static int AddedColours => Typed[ColourField];

    /// <param name="goal">1 for the first one.</param>
    internal static int AddedToGoal(int goal) => Of(FirstGoalField + goal - 1);

    internal static int Of(int field) => field < FieldCount ? Typed[field] : 0;

    internal static void Type(int field, int change) => Typed[field] = change;
}
