using System.Runtime.InteropServices;
using System.Numerics;

namespace Pelloria.Desktop;

internal enum MouseEvent
{
    Moved = 0x400,
    Pressed = 0x401,
    Released = 0x402,
}

/// <summary>
/// What the mouse does. The graphics library only tells its state once a frame: clicks shorter than a frame are lost, and
/// while the button is down the place stands still.
/// </summary>
internal static class MouseEvents
{
    private const byte LeftButton = 1;
    private const int FromFinger = -1;

    // Where the fields of an event lie.
    private const int Source = 12;
    private const int Button = 16;
    private const int X = 20;
    private const int Y = 24;

    /// <summary>Calls back for the left button and all movements, in pixels from the upper left corner of the window.</summary>
    internal static void Listen(Action<MouseEvent, Vector2> heard) => SystemEvents.Listen(happened =>
    {
        var kind = (MouseEvent)Marshal.ReadInt32(happened);
        if (kind is not (MouseEvent.Moved or MouseEvent.Pressed or MouseEvent.Released)) return;
        // Fingers come on their own way.
        if (Marshal.ReadInt32(happened, Source) == FromFinger) return;
        if (kind != MouseEvent.Moved && Marshal.ReadByte(happened, Button) != LeftButton) return;
        heard(kind, new Vector2(Marshal.ReadInt32(happened, X), Marshal.ReadInt32(happened, Y)));
    });
}
