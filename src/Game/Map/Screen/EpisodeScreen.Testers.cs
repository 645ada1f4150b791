using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Fields for those who make the game: the newest level, and what makes levels easier or harder to try.</summary>
public partial class EpisodeScreen
{
    /// <summary>Newest level, more moves, more colours, and more of each goal.</summary>
    public List<InputField> txtInputs = [];

    /// <summary>Holds them.</summary>
    public SceneObject? testers;

    private void ShowTesterFields()
    {
        Show(testers, DeveloperPanel.IsForDevelopers);
        int[] values = [0, Constants.MovesToChange, Constants.TotalColorChange, .. Constants.ObjCountToChange.Skip(1)];
        for (var field = 1; field < Math.Min(values.Length, txtInputs.Count); field++)
            if (values[field] != 0) txtInputs[field].Text = Number(values[field]);
    }

    public void OnInputEdit(InputField field)
    {
        var (input, text) = (txtInputs.IndexOf(field), field.Text.Trim());
        if (text.Length == 0) return;
        var value = text.TryParseInt(input == 0 ? 1 : 0);
        switch (input)
        {
            case 0:
                UserProfile.SetLastUnlokedLevel(value);
                SetTitleLevel(value);
                break;
            case 1:
                Constants.MovesToChange = value;
                break;
            case 2:
                Constants.TotalColorChange = value;
                break;
            default:
                Constants.ObjCountToChange[input - 2] = value;
                break;
        }
    }
}
