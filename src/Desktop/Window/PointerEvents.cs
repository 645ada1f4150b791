using System.Numerics;
using System.Runtime.InteropServices;
using Pelloria.Engine;

namespace Pelloria.Desktop;

internal enum PointerAction
{
    Moved,
    Pressed,
    Released,
}

/// <summary>
/// What mouse and fingers do. Of the mouse the graphics library only tells the state once a frame: clicks shorter than a frame
/// are lost, and while the button is down the place stands still. Of fingers it tells nothing on a desktop.
/// </summary>
internal static class PointerEvents
{
    private const int MouseMoved = 0x400, MousePressed = 0x401, MouseReleased = 0x402;
    private const int FingerPressed = 0x700, FingerReleased = 0x701, FingerMoved = 0x702;
    private const byte LeftButton = 1;
    private const int FromFinger = -1;

    // Where the fields of an event lie.
    private const int MouseSource = 12, MouseButton = 16, MouseX = 20, MouseY = 24;
    private const int Finger = 16, FingerX = 24, FingerY = 28, FingerWindow = 44;

    /// <summary>Calls back with the pointer's number and its place, in pixels from the upper left corner of the window.</summary>
    /// <param name="size">Tells the size of the window in pixels.</param>
    /// <param name="heard">Gets all movements, the left button and each finger.</param>
    internal static void Listen(Func<Vector2> size, Action<PointerAction, int, Vector2> heard) => SystemEvents.Listen(happened =>
    {
        switch (Marshal.ReadInt32(happened))
        {
            case MouseMoved:
                HearMouse(PointerAction.Moved);
                break;
            case MousePressed when IsLeft():
                HearMouse(PointerAction.Pressed);
                break;
            case MouseReleased when IsLeft():
                HearMouse(PointerAction.Released);
                break;
            case FingerMoved:
                HearFinger(PointerAction.Moved);
                break;
            case FingerPressed:
                HearFinger(PointerAction.Pressed);
                break;
            case FingerReleased:
                HearFinger(PointerAction.Released);
                break;
        }

        bool IsLeft() => Marshal.ReadByte(happened, MouseButton) == LeftButton;

        void HearMouse(PointerAction act)
        {
            // Fingers come on their own way, too.
            if (Marshal.ReadInt32(happened, MouseSource) == FromFinger) return;
            heard(act, InputService.Mouse, new Vector2(Marshal.ReadInt32(happened, MouseX), Marshal.ReadInt32(happened, MouseY)));
        }

        void HearFinger(PointerAction act)
        {
            // Those on a trackpad touch no window; the mouse moves by them.
            if (Marshal.ReadInt32(happened, FingerWindow) == 0) return;
            var share = new Vector2(ReadShare(FingerX), ReadShare(FingerY));
            // Their numbers may be any; they only must differ from each other and from the mouse's.
            heard(act, Marshal.ReadInt32(happened, Finger) & int.MaxValue, share * size());
        }

        float ReadShare(int at) => BitConverter.Int32BitsToSingle(Marshal.ReadInt32(happened, at));
    });
}
