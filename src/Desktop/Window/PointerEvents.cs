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
/// What mouse and fingers do. Of the mouse the graphics library only tells the state once a frame: clicks shorter than
/// a frame are lost, and while the button is down the place stands still. Of the wheel it tells whole notches, for
/// which a touchpad needs several frames. Of fingers it tells nothing on a desktop.
/// </summary>
internal static class PointerEvents
{
    // SDL_MOUSEMOTION and those after it, and SDL_FINGERDOWN and those after it, of the window library.
    private const int MouseMoved = 0x400,
        MousePressed = 0x401,
        MouseReleased = 0x402,
        WheelTurned = 0x403;
    private const int FingerPressed = 0x700,
        FingerReleased = 0x701,
        FingerMoved = 0x702;
    private const byte LeftButton = 1;

    /// <summary>
    /// SDL_TOUCH_MOUSEID in the place of a mouse's number: the system reports a finger as a mouse, too.
    /// </summary>
    private const int FromFinger = -1;

    // Where the fields of an event lie, in bytes from its beginning.
    private const int MouseSource = 12,
        MouseButton = 16,
        MouseX = 20,
        MouseY = 24,
        WheelSideways = 28,
        WheelWay = 32;
    private const int Finger = 16,
        FingerX = 24,
        FingerY = 28,
        FingerWindow = 44;

    /// <summary>
    /// Calls back with the pointer's number and its place, in pixels from the upper left corner of the window.
    /// </summary>
    /// <param name="size">Tells the size of the window in pixels.</param>
    /// <param name="heard">Gets all movements, the left button and each finger.</param>
    /// <param name="rolled">Gets the wheel's way in notches, or parts of one.</param>
    internal static void Listen(Func<Vector2> size, Action<PointerAction, int, Vector2> heard, Action<float> rolled) => SystemEvents.Listen(happened =>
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
            // A sideways swipe would stop a gliding list: it is never exactly level.
            case WheelTurned when ReadNumber(WheelWay) is var way and not 0 && MathF.Abs(way) >= MathF.Abs(ReadNumber(WheelSideways)):
                rolled(way);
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
            var share = new Vector2(ReadNumber(FingerX), ReadNumber(FingerY));
            // Their numbers may be any; they only must differ from each other and from the mouse's.
            heard(act, Marshal.ReadInt32(happened, Finger) & int.MaxValue, share * size());
        }

        float ReadNumber(int at) => BitConverter.Int32BitsToSingle(Marshal.ReadInt32(happened, at));
    });
}
