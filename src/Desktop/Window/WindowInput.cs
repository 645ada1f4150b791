using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Input;
using Pelloria.Engine;
using Pelloria.Game;
using Vector2 = System.Numerics.Vector2;

namespace Pelloria.Desktop;

/// <summary>Hands mouse, fingers and keys to the scene. The engine sees to it that a press counts once.</summary>
internal sealed class WindowInput(GameWindow window, Stage stage)
{
    private readonly InputService input = stage.Service<InputService>();

    internal void Listen()
    {
        KeyEvents.Listen(HandleKey, input.Type);
        new PointerEvents(() => stage.View.Pixels, HandlePointer, HandleWheel).Listen();
    }

    private void HandleWheel(float notches)
    {
        if (stage.IsPaused)
            return;
        // PointerEvents only says how far the wheel was turned.
        var (mouse, keys) = (Mouse.GetState(window), Keyboard.GetState());
        var place = ToScene(mouse.X, mouse.Y);
        if (keys.IsKeyDown(Keys.LeftControl) || keys.IsKeyDown(Keys.RightControl))
            input.Zoom(notches);
        else
            input.Wheel(place, notches);
    }

    private void HandleKey(KeyPress key)
    {
        if (key is { Scancode: Scancode.Escape, IsRepeat: false })
            input.Back();
        else if (key is { Scancode: Scancode.F9, IsRepeat: false } && DeveloperPanel.IsForDevelopers)
            DeveloperPanel.Toggle();
        else if (EditingKeys.Find(key) is { } found)
            input.Edit(found, key.Has(KeyModifiers.Shift));
    }

    private void HandlePointer(PointerAction action, int pointer, Vector2 at)
    {
        // The click that brings the window back does nothing else.
        if (stage.IsPaused)
            return;
        var place = ToScene(at.X, at.Y);
        if (action == PointerAction.Pressed)
            input.Press(pointer, place);
        else if (action == PointerAction.Released)
            input.Release(pointer, place);
        else
            input.Move(pointer, place);
    }

    /// <summary>The scene counts from the lower left corner.</summary>
    private Vector2 ToScene(float x, float y) => new(x, stage.View.Pixels.Y - y);
}
