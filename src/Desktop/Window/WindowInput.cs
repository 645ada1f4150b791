using System.Numerics;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Microsoft.Xna.Framework.Input.Touch;
using Pelloria.Engine;
using Pelloria.Game;
using Vector2 = System.Numerics.Vector2;

namespace Pelloria.Desktop;

/// <summary>Hands mouse, fingers and keys to the scene. The engine sees to it that a press counts once.</summary>
internal sealed class WindowInput(GameWindow window, Stage stage)
{
    private const float NotchLength = 120;

    private readonly InputService input = stage.Service<InputService>();
    private int wheel;
    private bool seen;

    internal void Listen()
    {
        KeyEvents.Listen(Hear, input.Type);
        MouseEvents.Listen(Hear);
    }

    internal void Read()
    {
        var mouse = Mouse.GetState(window);
        // The wheel counts from the start of the machine's session.
        var keys = Keyboard.GetState();
        if (seen && mouse.ScrollWheelValue != wheel)
        {
            var (place, notches) = (Place(mouse.X, mouse.Y), (mouse.ScrollWheelValue - wheel) / NotchLength);
            if (keys.IsKeyDown(Keys.LeftControl) || keys.IsKeyDown(Keys.RightControl)) input.Zoom(place, notches);
            else input.Wheel(place, notches);
        }

        (wheel, seen) = (mouse.ScrollWheelValue, true);

        foreach (var touch in TouchPanel.GetState()) Read(touch);
    }

    private void Read(TouchLocation touch)
    {
        var place = Place(touch.Position.X, touch.Position.Y);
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

    private void Hear(KeyPress key)
    {
        if (key is { Place: KeyPlace.Escape, IsAgain: false }) input.Back();
        else if (key is { Place: KeyPlace.F9, IsAgain: false } && DeveloperPanel.IsForDevelopers) DeveloperPanel.Toggle();
        else if (EditingKeys.Find(key) is { } found) input.Edit(found, key.With(HeldKeys.Shift));
    }

    private void Hear(MouseEvent happened, Vector2 at)
    {
        // The click that brings the window back only does that.
        if (stage.IsPaused) return;
        var place = Place(at.X, at.Y);
        if (happened == MouseEvent.Pressed) input.Press(InputService.Mouse, place);
        else if (happened == MouseEvent.Released) input.Release(InputService.Mouse, place);
        else input.Move(InputService.Mouse, place);
    }

    /// <summary>The scene counts from the lower left corner.</summary>
    private Vector2 Place(float x, float y) => new(x, stage.View.Pixels.Y - y);
}
