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
        int[] values = [0, Constants.AddedMoves, Constants.AddedColours, .. Constants.AddedGoalCounts.Skip(1)];
        for (var field = 1; field < Math.Min(values.Length, TesterInputs.Count); field++)
            if (values[field] != 0) TesterInputs[field].Text = Number(values[field]);
    }

    public void OnInputEdit(InputField field)
    {
        var (input, text) = (TesterInputs.IndexOf(field), field.Text.Trim());
        if (text.Length == 0) return;
        var value = text.ToIntOrDefault(input == 0 ? 1 : 0);
        switch (input)
        {
            case 0:
                UserProfile.SetLastUnlockedLevel(value);
                SetPlayButtonLevel(value);
                break;
            case 1:
                Constants.AddedMoves = value;
                break;
            case 2:
                Constants.AddedColours = value;
                break;
            default:
                Constants.AddedGoalCounts[input - 2] = value;
                break;
        }
    }
}
