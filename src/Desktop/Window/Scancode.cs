namespace Pelloria.Desktop;

/// <summary>
/// The places of keys, by their numbers in the window library (SDL_Scancode). Letters follow each other from A on.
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
