using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows a line of the developer panel. Each section uses the rows of the one before it again.</summary>
/// <param name="row">A copy of the row in the template "Developer".</param>
internal sealed class DeveloperRow(SceneObject row)
{
    /// <summary>What the row's button does.</summary>
    private Action? action;

    internal bool Has(Button button) => button.Object.Parent == row;

    internal void Press() => action?.Invoke();

    internal void Show(DeveloperLine line)
    {
        action = line.Press;
        row.Require("label").Require<TextView>().Text = line.Text;
        row.Require("press").SetActive(line.Button.Length > 0);
        row.Require("press/label").Require<TextView>().Text = line.Button;
        row.SetActive(true);
    }

    internal void Hide()
    {
        action = null;
        row.SetActive(false);
    }
}
