using System.Numerics;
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
/// <param name="size">Tells the size of the window in pixels.</param>
/// <param name="onPointer">Gets all movements, the left button and each finger, with the pointer's number and its place
/// in pixels from the upper left corner of the window.</param>
/// <param name="onWheel">Gets the wheel's way in notches, or parts of one.</param>
internal sealed class PointerEvents(
    Func<Vector2> size,
    Action<PointerAction, int, Vector2> onPointer,
    Action<float> onWheel
)
{
    /// <summary>SDL_MOUSEMOTION and those after it in the window library.</summary>
    private const int MouseMoved = 0x400,
        MousePressed = 0x401,
        MouseReleased = 0x402,
        WheelTurned = 0x403;

    /// <summary>SDL_FINGERDOWN and those after it.</summary>
    private const int FingerPressed = 0x700,
        FingerReleased = 0x701,
        FingerMoved = 0x702;

    private const byte LeftButton = 1;

    /// <summary>
    /// SDL_TOUCH_MOUSEID in the place of a mouse's number: the system reports a finger as a mouse, too.
    /// </summary>
    private const int FromFinger = -1;

    /// <summary>
    /// Where the fields lie in SDL_MouseMotionEvent, SDL_MouseButtonEvent and SDL_MouseWheelEvent, in bytes.
    /// </summary>
    private const int MouseSourceAt = 12,
        MouseButtonAt = 16,
        MouseXAt = 20,
        MouseYAt = 24,
        WheelSidewaysAt = 28,
        WheelUpAt = 32;

    /// <summary>The same for SDL_TouchFingerEvent.</summary>
    private const int FingerAt = 16,
        FingerXAt = 24,
        FingerYAt = 28,
        FingerWindowAt = 44;

    internal void Listen() => SystemEvents.Listen(Handle);

    private void Handle(SystemEvent systemEvent)
    {
        switch (systemEvent.Kind)
        {
            case MouseMoved:
                HandleMouse(systemEvent, PointerAction.Moved);
                break;
            case MousePressed when systemEvent.ReadByte(MouseButtonAt) == LeftButton:
                HandleMouse(systemEvent, PointerAction.Pressed);
                break;
            case MouseReleased when systemEvent.ReadByte(MouseButtonAt) == LeftButton:
                HandleMouse(systemEvent, PointerAction.Released);
                break;
            case WheelTurned:
                HandleWheel(systemEvent.ReadFloat(WheelUpAt), systemEvent.ReadFloat(WheelSidewaysAt));
                break;
            case FingerMoved:
                HandleFinger(systemEvent, PointerAction.Moved);
                break;
            case FingerPressed:
                HandleFinger(systemEvent, PointerAction.Pressed);
                break;
            case FingerReleased:
                HandleFinger(systemEvent, PointerAction.Released);
                break;
        }
    }

    private void HandleMouse(SystemEvent systemEvent, PointerAction action)
    {
        // Fingers come on their own way, too.
        if (systemEvent.ReadInt(MouseSourceAt) == FromFinger)
            return;
        var place = new Vector2(systemEvent.ReadInt(MouseXAt), systemEvent.ReadInt(MouseYAt));
        onPointer(action, InputService.Mouse, place);
    }

    private void HandleWheel(float up, float sideways)
    {
        // A sideways swipe would stop a gliding list: it is never exactly level.
        var isSwipe = MathF.Abs(sideways) > MathF.Abs(up);
        if (up != 0 && !isSwipe)
            onWheel(up);
    }

    private void HandleFinger(SystemEvent systemEvent, PointerAction action)
    {
        // Those on a trackpad touch no window; the mouse moves by them.
        if (systemEvent.ReadInt(FingerWindowAt) == 0)
            return;
        // They may have any numbers. Without the sign, none is that of the mouse, which lies below 0.
        var finger = systemEvent.ReadInt(FingerAt) & int.MaxValue;
        var share = new Vector2(systemEvent.ReadFloat(FingerXAt), systemEvent.ReadFloat(FingerYAt));
        onPointer(action, finger, share * size());
    }
}
