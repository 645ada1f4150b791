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
/// Mouse events as the system sends them. The graphics library only tells the state of the mouse once a frame: clicks
/// shorter than a frame are lost, and while the button is down the place stands still.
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

    // The system keeps calling it, so it must not be collected.
    private static readonly SystemWindow.Watch Watcher = OnEvent;
    private static Action<MouseEvent, Vector2>? listener;

    /// <summary>Calls back for the left button and all movements, in pixels from the upper left corner of the window.</summary>
    internal static void Listen(Action<MouseEvent, Vector2> heard)
    {
        if (listener is null) SystemWindow.SDL_AddEventWatch(Watcher, 0);
        listener = heard;
    }

    private static int OnEvent(nint data, nint happened)
    {
        var kind = (MouseEvent)Marshal.ReadInt32(happened);
        if (kind is not (MouseEvent.Moved or MouseEvent.Pressed or MouseEvent.Released)) return 0;
        // Fingers come on their own way.
        if (Marshal.ReadInt32(happened, Source) == FromFinger) return 0;
        if (kind != MouseEvent.Moved && Marshal.ReadByte(happened, Button) != LeftButton) return 0;
        listener?.Invoke(kind, new Vector2(Marshal.ReadInt32(happened, X), Marshal.ReadInt32(happened, Y)));
        return 0;
    }
}
