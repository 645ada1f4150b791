using System.Runtime.InteropServices;

namespace Pelloria.Engine;

/// <summary>
/// The time since the machine was started, its sleep included. The runtime's own counter stands still meanwhile on
/// Linux and macOS, and from .NET 11 on also on Windows.
/// </summary>
internal static class BootClock
{
    /// <summary>CLOCK_BOOTTIME of Linux and CLOCK_MONOTONIC of macOS, which go on while the machine sleeps.</summary>
    private const int LinuxClock = 7,
        MacClock = 6;

    internal static TimeSpan SinceBoot
    {
        get
        {
            int? clock =
                OperatingSystem.IsLinux() ? LinuxClock
                : OperatingSystem.IsMacOS() ? MacClock
                : null;
            return clock is { } known && clock_gettime(known, out var time) == 0
                ? TimeSpan.FromSeconds(time.Seconds) + TimeSpan.FromMicroseconds(time.Nanoseconds / 1000)
                : TimeSpan.FromMilliseconds(Environment.TickCount64);
        }
    }

    [DllImport("libc")]
    private static extern int clock_gettime(int clock, out SystemTime time);

    private struct SystemTime
    {
        internal nint Seconds,
            Nanoseconds;
    }
}
