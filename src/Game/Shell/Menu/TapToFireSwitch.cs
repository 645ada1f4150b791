using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A button of the main menu with which those who make levels choose whether a tap on a special sweet fires it.
/// </summary>
public sealed class TapToFireSwitch : Component
{
    /// <summary>Says "True" or "False".</summary>
    public TextView? StateText;

    private static bool IsOn
    {
        get => Settings.GetInt(PieceTaps.TapToFireKey) != 0;
        set => Settings.SetInt(PieceTaps.TapToFireKey, value ? 1 : 0);
    }

    protected override void OnEnable() => ShowState();

    public void OnPressed()
    {
        IsOn = !IsOn;
        ShowState();
    }

    private void ShowState() => StateText!.Text = IsOn.ToString();
}
