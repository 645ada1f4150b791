using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fields for those who make the game: the newest level, and what makes levels easier or harder to try.</summary>
public partial class MapScreen
{
    /// <summary>Newest level, more moves, more colours, and more of each goal.</summary>
    public List<InputField> TesterInputs = [];

    /// <summary>Holds them.</summary>
    public SceneObject? TesterPanel;

    private void ShowTesterFields()
    {
        Show(TesterPanel, DeveloperPanel.IsForDevelopers);
        for (var field = 1; field < TesterInputs.Count; field++)
            if (TesterChanges.Of(field) is var change and not 0) TesterInputs[field].Text = Number(change);
    }

    public void OnInputEdit(InputField field)
    {
        var (input, text) = (TesterInputs.IndexOf(field), field.Text.Trim());
        if (text.Length == 0) return;
        var value = text.ToIntOrDefault(input == 0 ? 1 : 0);
        if (input != 0)
        {
            TesterChanges.Type(input, value);
            return;
        }

        UserProfile.SetLastUnlockedLevel(value);
        SetPlayButtonLevel(value);
    }
}

/// <summary>What makers of the game have typed on the map to try levels. It counts until the game is closed.</summary>
public static class TesterChanges
{
    /// <summary>Places in the row of fields. Moves are only typed and shown again; the goals follow, from the first one.</summary>
    private const int ColourField = 2, FirstGoalField = 3, FieldCount = 7;

    private static readonly int[] Typed = new int[FieldCount];

    internal static int AddedColours => Typed[ColourField];

    /// <param name="goal">1 for the first one.</param>
    internal static int AddedToGoal(int goal) => Of(FirstGoalField + goal - 1);

    internal static int Of(int field) => field < FieldCount ? Typed[field] : 0;

    internal static void Type(int field, int change) => Typed[field] = change;
}
