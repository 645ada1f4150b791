using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>The keys with which players edit a text, as their system has taught them.</summary>
internal static class EditingKeys
{
    private const int LastLatin = 0x7F;

    internal static EditKey? Find(KeyPress key)
    {
        var shift = key.Has(KeyModifiers.Shift);
        var command = key.Has(OperatingSystem.IsMacOS() ? KeyModifiers.Command : KeyModifiers.Control);
        return key.Scancode switch
        {
            Scancode.Left => command ? EditKey.WordLeft : EditKey.Left,
            Scancode.Right => command ? EditKey.WordRight : EditKey.Right,
            Scancode.Up => EditKey.Up,
            Scancode.Down => EditKey.Down,
            Scancode.Home => EditKey.Home,
            Scancode.End => EditKey.End,
            Scancode.Tab => EditKey.NextField,
            Scancode.Delete => shift ? EditKey.Cut : EditKey.Delete,
            Scancode.Insert when shift => EditKey.Paste,
            Scancode.Insert when command => EditKey.Copy,
            // Windows takes AltGr for Control and Alt, and that types letters such as "@".
            _ when !command || key.Has(KeyModifiers.Alt) => null,
            _ => Letter(key) switch
            {
                'a' => EditKey.SelectAll,
                'c' => EditKey.Copy,
                'x' => EditKey.Cut,
                'v' => EditKey.Paste,
                _ => null,
            },
        };
    }

    /// <summary>On a keyboard with other letters than Latin ones the place of the key decides.</summary>
    private static int Letter(KeyPress key) =>
        key.Keycode > LastLatin && key.Scancode is >= Scancode.A and <= Scancode.Z
            ? 'a' + (key.Scancode - Scancode.A)
            : key.Keycode;
}
