using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>Keys that are held together with others.</summary>
[Flags]
internal enum HeldKeys
{
    None = 0,
    Shift = 0x3,
    Control = 0xC0,

    /// <summary>Also the one that types the third sign of a key.</summary>
    Alt = 0x4300,
    Command = 0xC00,
}

/// <summary>A key that went down.</summary>
/// <param name="Sign">What it types by itself, by the player's keyboard.</param>
/// <param name="Place">Where it lies, whatever is written on it.</param>
/// <param name="Held">The keys held with it.</param>
/// <param name="IsAgain">The system repeats a key that stays down.</param>
internal readonly record struct KeyPress(int Sign, KeyPlace Place, HeldKeys Held, bool IsAgain)
{
    internal bool With(HeldKeys keys) => (Held & keys) != 0;
}

/// <summary>The places of keys, by the numbers of the system's window library. Letters follow each other from A on.</summary>
internal enum KeyPlace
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
    private const int KeyDown = 0x300;
    private const int Typed = 0x303;

    // Where the fields of an event lie.
    private const int Repeated = 13;
    private const int Place = 16;
    private const int Sign = 20;
    private const int Held = 24;
    private const int Text = 12;

    internal static void Listen(Action<KeyPress> pressed, Action<char> typed) => SystemEvents.Listen(happened =>
    {
        switch (Marshal.ReadInt32(happened))
        {
            case KeyDown:
                var sign = Marshal.ReadInt32(happened, Sign);
                var key = new KeyPress(sign, (KeyPlace)Marshal.ReadInt32(happened, Place), (HeldKeys)Marshal.ReadInt16(happened, Held),
                    Marshal.ReadByte(happened, Repeated) != 0);
                pressed(key);
                if (sign is '\b' or '\r' || key.Place == KeyPlace.PadEnter) typed(sign == '\b' ? '\b' : '\r');
                break;
            case Typed:
                // Some keyboards go on typing letters while a command is given.
                var held = (HeldKeys)SystemWindow.SDL_GetModState();
                if ((held & HeldKeys.Control) != 0 && (held & HeldKeys.Alt) == 0) break;
                foreach (var letter in Marshal.PtrToStringUTF8(happened + Text) ?? "") typed(letter);
                break;
        }
    });
}
