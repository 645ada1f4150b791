using Microsoft.Xna.Framework.Input;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>The keys with which players edit a text, as their system has taught them.</summary>
internal static class EditingKeys
{
    internal static void Hear(Keys key, InputService input)
    {
        var keys = Keyboard.GetState();
        var select = keys.IsKeyDown(Keys.LeftShift) || keys.IsKeyDown(Keys.RightShift);
        var command = OperatingSystem.IsMacOS()
            ? keys.IsKeyDown(Keys.LeftWindows) || keys.IsKeyDown(Keys.RightWindows)
            : keys.IsKeyDown(Keys.LeftControl) || keys.IsKeyDown(Keys.RightControl);
        if (Find(key, command, select) is { } found) input.Edit(found, select);
    }

    private static EditKey? Find(Keys key, bool command, bool shift) => key switch
    {
        Keys.Left => command ? EditKey.WordLeft : EditKey.Left,
        Keys.Right => command ? EditKey.WordRight : EditKey.Right,
        Keys.Up => EditKey.Up,
        Keys.Down => EditKey.Down,
        Keys.Home => EditKey.Home,
        Keys.End => EditKey.End,
        Keys.Tab => EditKey.NextField,
        Keys.Delete => shift ? EditKey.Cut : EditKey.Delete,
        Keys.Insert when shift => EditKey.Paste,
        Keys.Insert when command => EditKey.Copy,
        Keys.A when command => EditKey.SelectAll,
        Keys.C when command => EditKey.Copy,
        Keys.X when command => EditKey.Cut,
        Keys.V when command => EditKey.Paste,
        _ => null,
    };
}
