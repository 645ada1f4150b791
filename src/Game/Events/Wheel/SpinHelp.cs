using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window that explains the wheel. In a level against the clock it speaks of seconds, not of moves.
/// </summary>
public sealed class SpinHelp : Component
{
    protected override void OnEnable()
    {
        if (!LevelScreen.IsTimed)
            return;
        Object.Require("Window/Top-Panel/Image-Header/Text").Require<TextView>().SetTextById("txt_spinTitleSeconds");
        Object.Require("Window/txt-content").Require<TextView>().SetTextById("txt_spinHelpSeconds");
    }

    public void OnClosePressed(Button clickedButton) => this.CloseWithTap(clickedButton);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
