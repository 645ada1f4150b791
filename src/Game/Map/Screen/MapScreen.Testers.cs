using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows fields on the map in which the makers of the game can type the newest level, and what makes levels easier or
/// harder to try.
/// </summary>
public partial class MapScreen
{
    /// <summary>In this order: newest level, more moves, more colours, and more of each goal.</summary>
    public List<InputField> TesterInputs = [];

    /// <summary>Holds <see cref="TesterInputs"/>.</summary>
    public SceneObject? TesterPanel;

    private void ShowTesterFields()
    {
        Show(TesterPanel, DeveloperPanel.IsForDevelopers);
        for (var field = 1; field < TesterInputs.Count; field++)
            if (TesterChanges.Of(field) is var change and not 0)
                TesterInputs[field].Text = Number(change);
    }

    public void OnInputEdit(InputField field)
    {
        var (place, text) = (TesterInputs.IndexOf(field), field.Text.Trim());
        if (text.Length == 0)
            return;
        if (place != 0)
        {
            TesterChanges.Type(place, text.ToIntOrDefault(0));
            return;
        }

        var level = text.ToIntOrDefault(1);
        UserProfile.SetLastUnlockedLevel(level);
        SetPlayButtonLevel(level);
    }
}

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
