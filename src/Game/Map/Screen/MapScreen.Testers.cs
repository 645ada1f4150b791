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
