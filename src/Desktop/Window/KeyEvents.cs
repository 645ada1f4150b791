namespace Pelloria.Desktop;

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
