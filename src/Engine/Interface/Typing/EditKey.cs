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
    Delete,
    SelectAll,
    Copy,
    Cut,
    Paste,
    NextField,
}
