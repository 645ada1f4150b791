namespace Pelloria.Desktop;

/// <summary>
/// Keys that are held together with others. The window library has a bit for the left one and one for the right.
/// </summary>
[Flags]
internal enum KeyModifiers
{
    None = 0,
    Shift = 0x3,
    Control = 0xC0,

    /// <summary>Also the one that types the third sign of a key.</summary>
    Alt = 0x4300,
    Command = 0xC00,
}

/// <summary>A key that went down.</summary>
/// <param name="Keycode">What it types by itself, by the player's keyboard.</param>
/// <param name="Scancode">Where it lies, whatever is written on it.</param>
/// <param name="Modifiers">The keys held with it.</param>
/// <param name="IsRepeat">The system repeats a key that stays down.</param>
internal readonly record struct KeyPress(int Keycode, Scancode Scancode, KeyModifiers Modifiers, bool IsRepeat)
{
    /// <summary>Whether the left or the right one of such keys is held.</summary>
    internal bool Has(KeyModifiers keys) => (Modifiers & keys) != 0;
}
