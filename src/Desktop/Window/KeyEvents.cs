namespace Pelloria.Desktop;

/// <summary>Keys and typed letters, in the order in which they were pressed.</summary>
internal static class KeyEvents
{
    /// <summary>SDL_KEYDOWN and SDL_TEXTINPUT of the window library.</summary>
    private const int KeyDown = 0x300,
        Typed = 0x303;

    /// <summary>Where the fields of a key's event lie, in bytes from its beginning.</summary>
    private const int RepeatAt = 13,
        ScancodeAt = 16,
        KeycodeAt = 20,
        ModifiersAt = 24;

    /// <summary>Where the letters lie in the event of a typed text.</summary>
    private const int TextAt = 12;

    /// <param name="onKey">Gets each key that goes down.</param>
    /// <param name="onLetter">Gets typed letters, '\b' for the key that deletes backward, and '\r' for both enter
    /// keys.</param>
    internal static void Listen(Action<KeyPress> onKey, Action<char> onLetter) =>
        SystemEvents.Listen(systemEvent =>
        {
            if (systemEvent.Kind == KeyDown)
                HandleKey(ReadKey(systemEvent), onKey, onLetter);
            else if (systemEvent.Kind == Typed && !IsCommand())
                foreach (var letter in systemEvent.ReadText(TextAt))
                    onLetter(letter);
        });

    private static KeyPress ReadKey(SystemEvent systemEvent) =>
        new(
            systemEvent.ReadInt(KeycodeAt),
            (Scancode)systemEvent.ReadInt(ScancodeAt),
            (KeyModifiers)systemEvent.ReadShort(ModifiersAt),
            IsRepeat: systemEvent.ReadByte(RepeatAt) != 0
        );

    private static void HandleKey(KeyPress key, Action<KeyPress> onKey, Action<char> onLetter)
    {
        onKey(key);
        if (key.Keycode == '\b')
            onLetter('\b');
        else if (key.Keycode == '\r' || key.Scancode == Scancode.PadEnter)
            onLetter('\r');
    }

    /// <summary>Some keyboards go on typing letters while a command is given, such as Control and C.</summary>
    private static bool IsCommand()
    {
        var held = (KeyModifiers)WindowLibrary.SDL_GetModState();
        // Windows takes AltGr for Control and Alt, and that types letters such as "@".
        return (held & KeyModifiers.Control) != 0 && (held & KeyModifiers.Alt) == 0;
    }
}
