namespace Pelloria.Engine;

/// <summary>What the keyboard can do in a text field besides typing letters.</summary>
public enum EditKey
{
    Left,
    Right,
    WordLeft,
    WordRight,
    Up,
    Down,
    Home,
    End,

    /// <summary>Takes away what follows the caret. Backspace comes as a typed '\b'.</summary>
    Delete,
    SelectAll,
    Copy,
    Cut,
    Paste,
    NextField,
}
