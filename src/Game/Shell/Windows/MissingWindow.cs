using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Stands in for a window without a template: it shows the name that was asked for, and can be closed.</summary>
public sealed class MissingWindow : Component
{
    public TextView? title;

    protected override void OnEnable()
    {
        if (title != null) title.Text = Object.Name.Replace('-', ' ').Replace('_', ' ');
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.OnBackButtonPressed(true);
}
