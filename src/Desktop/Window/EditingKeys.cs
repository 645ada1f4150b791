using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>The keys with which players edit a text, as their system has taught them.</summary>
internal static class EditingKeys
{
    private const int LastLatin = 0x7F;

    internal static EditKey? Find(KeyPress key)
    {
        var shift = key.With(HeldKeys.Shift);
        var command = key.With(OperatingSystem.IsMacOS() ? HeldKeys.Command : HeldKeys.Control);
        return key.Place switch
        {
            KeyPlace.Left => command ? EditKey.WordLeft : EditKey.Left,
            KeyPlace.Right => command ? EditKey.WordRight : EditKey.Right,
            KeyPlace.Up => EditKey.Up,
            KeyPlace.Down => EditKey.Down,
            KeyPlace.Home => EditKey.Home,
            KeyPlace.End => EditKey.End,
            KeyPlace.Tab => EditKey.NextField,
            KeyPlace.Delete => shift ? EditKey.Cut : EditKey.Delete,
            KeyPlace.Insert when shift => EditKey.Paste,
            KeyPlace.Insert when command => EditKey.Copy,
            _ when !command || key.With(HeldKeys.Alt) => null,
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
        key.Sign > LastLatin && key.Place is >= KeyPlace.A and <= KeyPlace.Z ? 'a' + (key.Place - KeyPlace.A) : key.Sign;
}
