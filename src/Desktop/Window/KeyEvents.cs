using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>Keys that are held together with others.</summary>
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
    internal bool With(KeyModifiers keys) => (Modifiers & keys) != 0;
}

/// <summary>
/// The places of keys, by the numbers of the system's window library. Letters follow each other from A on.
/// </summary>
internal enum Scancode
{
    A = 4,
    Z = 29,
    Escape = 41,
    Tab = 43,
    F9 = 66,
    Insert = 73,
    Home = 74,
    Delete = 76,
    End = 77,
    Right = 79,
    Left = 80,
    Down = 81,
    Up = 82,
    PadEnter = 88,
}

/// <summary>Keys and typed letters, in the order in which they were pressed.</summary>
internal static class KeyEvents
{
    // SDL_KEYDOWN and SDL_TEXTINPUT of the window library.
    private const int KeyDown = 0x300;
    private const int Typed = 0x303;

    // Where the fields of such an event lie, in bytes from its beginning.
    private const int RepeatOffset = 13;
    private const int ScancodeOffset = 16;
    private const int KeycodeOffset = 20;
    private const int ModifiersOffset = 24;
    private const int TextOffset = 12;

    internal static void Listen(Action<KeyPress> pressed, Action<char> typed) => SystemEvents.Listen(happened =>
    {
        switch (Marshal.ReadInt32(happened))
        {
            case KeyDown:
                var keycode = Marshal.ReadInt32(happened, KeycodeOffset);
                var key = new KeyPress(keycode, (Scancode)Marshal.ReadInt32(happened, ScancodeOffset), (KeyModifiers)Marshal.ReadInt16(happened, ModifiersOffset),
                    Marshal.ReadByte(happened, RepeatOffset) != 0);
                pressed(key);
                if (keycode is '\b' or '\r' || key.Scancode == Scancode.PadEnter) typed(keycode == '\b' ? '\b' : '\r');
                break;
            case Typed:
                // Some keyboards go on typing letters while a command is given.
                var held = (KeyModifiers)SystemWindow.SDL_GetModState();
                if ((held & KeyModifiers.Control) != 0 && (held & KeyModifiers.Alt) == 0) break;
                foreach (var letter in Marshal.PtrToStringUTF8(happened + TextOffset) ?? "") typed(letter);
                break;
        }
    });
}
