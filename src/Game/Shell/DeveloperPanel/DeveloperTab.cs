using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A button at the top of the developer panel, which opens a section.</summary>
/// <param name="button">A copy of the tab in the template "Developer".</param>
internal sealed class DeveloperTab(DeveloperSection section, SceneObject button)
{
    private static readonly Color OpenColor = Color.Parse("#8a63e8");
    private static readonly Color ClosedColor = Color.Parse("#5a4a7a");

    internal DeveloperSection Section => section;

    internal bool IsButton(Button pressed) => pressed.Object == button;

    internal void Show()
    {
        button.Name = section.Title;
        button.Require("label").Require<TextView>().Text = section.Title;
        button.SetActive(true);
    }

    internal void Mark(bool isOpen) => button.Require<ImageView>().Color = isOpen ? OpenColor : ClosedColor;
}
