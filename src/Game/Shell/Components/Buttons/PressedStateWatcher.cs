using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets an animated button show its pressed picture while its animation is in the pressed state. The pictures are those
/// of the <see cref="ButtonTapSpriteChanger"/> beside it.
/// </summary>
public sealed class PressedStateWatcher : AnimatorStateListener
{
    public string PressedState = "Pressed";

    protected override void OnStateEntered(string state)
    {
        var changer = Object.Get<ButtonTapSpriteChanger>();
        if (state == PressedState && changer != null)
            changer.OnPressed();
    }

    protected override void OnStateLeft(string state)
    {
        var changer = Object.Get<ButtonTapSpriteChanger>();
        if (state == PressedState && changer != null)
            changer.OnRelease();
    }
}
