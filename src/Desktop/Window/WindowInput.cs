using System.Numerics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Microsoft.Xna.Framework.Input.Touch;
using Pelloria.Engine;
using Vector2 = System.Numerics.Vector2;

namespace Pelloria.Desktop;

/// <summary>Hands mouse, fingers and keys to the scene. The engine sees to it that a press counts once.</summary>
internal sealed class WindowInput(GameWindow window, Stage stage)
{
    private const float NotchLength = 120;

    private readonly InputService input = stage.Service<InputService>();
    private bool pressed;
    private bool escape;
    private int wheel;
    private bool seen;

    internal void ListenToKeys() => window.TextInput += (_, typed) => input.Type(typed.Character);

    internal void Read()
    {
        var mouse = Mouse.GetState(window);
        var place = new Vector2(mouse.X, stage.View.Pixels.Y - mouse.Y);
        var down = mouse.LeftButton == ButtonState.Pressed;
        if (down && !pressed) input.Press(InputService.Mouse, place);
        else if (down) input.Move(InputService.Mouse, place);
        else if (pressed) input.Release(InputService.Mouse, place);
        pressed = down;

        // The wheel counts from the start of the machine's session.
        if (seen && mouse.ScrollWheelValue != wheel) input.Wheel(place, (mouse.ScrollWheelValue - wheel) / NotchLength);
        (wheel, seen) = (mouse.ScrollWheelValue, true);

        var back = Keyboard.GetState().IsKeyDown(Keys.Escape);
        if (back && !escape) input.Back();
        escape = back;

        foreach (var touch in TouchPanel.GetState()) Read(touch);
    }

    private void Read(TouchLocation touch)
    {
        var place = new Vector2(touch.Position.X, stage.View.Pixels.Y - touch.Position.Y);
        // Numbers of fingers grow without end; they only must differ from the mouse's.
        var finger = touch.Id & int.MaxValue;
        switch (touch.State)
        {
            case TouchLocationState.Pressed:
                input.Press(finger, place);
                break;
            case TouchLocationState.Moved:
                input.Move(finger, place);
                break;
            case TouchLocationState.Released:
                input.Release(finger, place);
                break;
        }
    }
}
