using System.Numerics;
using System.Runtime.InteropServices;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Desktop.Tests;

public sealed class PointerEventTests
{
    private const int AnyWindow = 1;

    /// <summary>An event as the system's window library lays it out.</summary>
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

    [DllImport("SDL2", CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_PushEvent(ref FingerEvent happened);

    [DllImport("SDL2", CallingConvention = CallingConvention.Cdecl)]
    private static extern int SDL_PushEvent(ref WheelEvent happened);

    [Fact]
    public void Fingers_on_the_window_are_heard_each_by_itself_and_a_touchpad_only_turns_the_wheel()
    {
        NativeLibrary.SetDllImportResolver(typeof(PointerEventTests).Assembly, SystemWindow.Find);
        var (heard, rolled) = (new List<(PointerAction, int, Vector2)>(), new List<float>());
        new PointerEvents(
            () => new Vector2(640, 1000),
            (act, pointer, at) => heard.Add((act, pointer, at)),
            rolled.Add
        ).Listen();
        foreach (
            var (kind, finger, window) in ((int, long, int)[])
                [
                    (0x700, 5, AnyWindow),
                    (0x700, -1, AnyWindow),
                    (0x700, 7, 0),
                    (0x702, 5, AnyWindow),
                    (0x701, 5, AnyWindow),
                ]
        )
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
        Assert.NotEqual(InputService.Mouse, heard[1].Item2);

        // A touchpad tells parts of a notch, and sideways ways that no list follows.
        foreach (var (x, y) in ((float, float)[])[(0, 0.125f), (0.5f, 0), (-0.5f, 0.0625f), (0.125f, -0.25f), (0, 1)])
        {
            var happened = new WheelEvent
            {
                Kind = 0x403,
                X = x,
                Y = y,
            };
            _ = SDL_PushEvent(ref happened);
        }

        Assert.Equal([0.125f, -0.25f, 1], rolled);
    }
}
