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
    /// <summary>SDL_KEYDOWN and SDL_TEXTINPUT of the window library.</summary>
    private const int KeyDown = 0x300,
        Typed = 0x303;

    /// <summary>Where the fields of such events lie.</summary>
    private const int RepeatAt = 13,
        ScancodeAt = 16,
        KeycodeAt = 20,
        ModifiersAt = 24,
        TextAt = 12;

    /// <param name="pressed">Gets each key that goes down.</param>
    /// <param name="typed">Gets typed letters, '\b' for the key that deletes backward, and '\r' for both enter
    /// keys.</param>
    internal static void Listen(Action<KeyPress> pressed, Action<char> typed) =>
        SystemEvents.Listen(happened =>
        {
            if (happened.Kind == KeyDown)
                HearKey(ReadKey(happened), pressed, typed);
            else if (happened.Kind == Typed && !IsCommand())
                foreach (var letter in happened.ReadText(TextAt))
                    typed(letter);
        });

    private static KeyPress ReadKey(SystemEvent happened) =>
        new(
            happened.ReadInt(KeycodeAt),
            (Scancode)happened.ReadInt(ScancodeAt),
            (KeyModifiers)happened.ReadShort(ModifiersAt),
            IsRepeat: happened.ReadByte(RepeatAt) != 0
        );

    private static void HearKey(KeyPress key, Action<KeyPress> pressed, Action<char> typed)
    {
        pressed(key);
        if (key.Keycode == '\b')
            typed('\b');
        else if (key.Keycode == '\r' || key.Scancode == Scancode.PadEnter)
            typed('\r');
    }

    /// <summary>Some keyboards go on typing letters while a command is given, such as Control and C.</summary>
    private static bool IsCommand()
    {
        var held = (KeyModifiers)WindowLibrary.SDL_GetModState();
        return (held & KeyModifiers.Control) != 0 && (held & KeyModifiers.Alt) == 0;
    }
}
