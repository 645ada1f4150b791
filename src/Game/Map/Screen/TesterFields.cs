using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows fields on the map in which the makers of the game can type the newest level, and what makes levels easier or
/// harder to try.
/// </summary>
public sealed class TesterFields : Component
{
    /// <summary>Place of the field for the newest level; those behind it are for <see cref="TesterChanges"/>.</summary>
    private const int LevelField = 0;

    /// <summary>In this order: newest level, more moves, more colours, and more of each goal.</summary>
    public List<InputField> Inputs = [];

    /// <summary>Holds <see cref="Inputs"/>.</summary>
    public SceneObject? Panel;

    internal void Show()
    {
        if (Panel != null)
            Panel.SetActive(DeveloperPanel.IsForDevelopers);
        for (var field = LevelField + 1; field < Inputs.Count; field++)
        {
            var change = TesterChanges.Get(field);
            if (change != 0)
                Inputs[field].Text = change.ToString(CultureInfo.InvariantCulture);
        }
    }

    public void OnInputEdit(InputField input)
    {
        var field = Inputs.IndexOf(input);
        var text = input.Text.Trim();
        if (text.Length == 0)
            return;
        if (field == LevelField)
            SetNewestLevel(text.ToIntOrDefault(1));
        else
            TesterChanges.Set(field, text.ToIntOrDefault(0));
    }

    private void SetNewestLevel(int level)
    {
        UserProfile.SetLastUnlockedLevel(level);
        Object.Require<MapPlayButton>().SetLevel(level);
    }
}
