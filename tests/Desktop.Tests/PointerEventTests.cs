using System.Numerics;
using System.Runtime.InteropServices;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Desktop.Tests;

/// <summary>What the system's window library tells of fingers and of a touchpad's wheel.</summary>
public sealed class PointerEventTests
{
    /// <summary>Kinds of events.</summary>
    private const int FingerDown = 0x700,
        FingerUp = 0x701,
        FingerMoved = 0x702,
        WheelTurned = 0x403;

    /// <summary>Fingers on the window itself; those on a touchpad have no window.</summary>
    private const int AnyWindow = 1,
        NoWindow = 0;

    /// <summary>An event as the system's window library lays it out, in 56 bytes whatever its kind.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 56)]
    private struct FingerEvent
    {
        internal int Kind,
            Time;
        internal long Screen,
            Finger;
        internal float X,
            Y,
            WayX,
            WayY,
            Pressure;
        internal int Window;
    }

    /// <inheritdoc cref="FingerEvent"/>
    [StructLayout(LayoutKind.Sequential, Size = 56)]
    private struct WheelEvent
    {
        internal int Kind,
            Time,
            Window,
            Source,
            NotchesX,
            NotchesY,
            Direction;
        internal float X,
            Y;
    }

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_PushEvent(ref FingerEvent happened);

    [DllImport(SystemLibraries.Window, CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_PushEvent(ref WheelEvent happened);

    [Fact]
    public void Fingers_on_the_window_are_heard_each_by_itself_and_a_touchpad_only_turns_the_wheel()
    {
        NativeLibrary.SetDllImportResolver(typeof(PointerEventTests).Assembly, SystemLibraries.Load);
        var heard = new List<(PointerAction Action, int Pointer, Vector2 Place)>();
        var rolled = new List<float>();
        new PointerEvents(
            () => new Vector2(640, 1000),
            (act, pointer, at) => heard.Add((act, pointer, at)),
            rolled.Add
        ).Listen();

        // All in the middle of the window, a quarter from its top. The system may also call a finger -1, which is the
        // mouse in the game: that finger gets another number.
        PushFinger(FingerDown, finger: 5);
        PushFinger(FingerDown, finger: -1);
        PushFinger(FingerDown, finger: 7, NoWindow);
        PushFinger(FingerMoved, finger: 5);
        PushFinger(FingerUp, finger: 5);
        var place = new Vector2(320, 250);
        Assert.Equal(
            [
                (PointerAction.Pressed, 5, place),
                (PointerAction.Pressed, int.MaxValue, place),
                (PointerAction.Moved, 5, place),
                (PointerAction.Released, 5, place),
            ],
            heard
        );
        Assert.NotEqual(InputService.Mouse, heard[1].Pointer);

        // A touchpad tells parts of a notch. Ways that lead rather sideways are left out.
        PushWheel(0, 0.125f);
        PushWheel(0.5f, 0);
        PushWheel(-0.5f, 0.0625f);
        PushWheel(0.125f, -0.25f);
        PushWheel(0, 1);
        Assert.Equal([0.125f, -0.25f, 1], rolled);
    }

    private static void PushFinger(int kind, long finger, int window = AnyWindow)
    {
        var happened = new FingerEvent
        {
            Kind = kind,
            Finger = finger,
            X = 0.5f,
            Y = 0.25f,
            Window = window,
        };
        _ = SDL_PushEvent(ref happened);
    }

    private static void PushWheel(float x, float y)
    {
        var happened = new WheelEvent
        {
            Kind = WheelTurned,
            X = x,
            Y = y,
        };
        _ = SDL_PushEvent(ref happened);
    }
}
