using System.Runtime.InteropServices;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>An event in the memory of the window library (SDL), which exists only until its listeners return.</summary>
internal readonly struct SystemEvent(nint address)
{
    /// <summary>Its number in the window library.</summary>
    internal int Kind => ReadInt(0);

    // Fields lie at fixed places, given in bytes from the beginning of the event.

    internal int ReadInt(int at) => Marshal.ReadInt32(address, at);

    internal short ReadShort(int at) => Marshal.ReadInt16(address, at);

    internal byte ReadByte(int at) => Marshal.ReadByte(address, at);

    internal float ReadFloat(int at) => BitConverter.Int32BitsToSingle(ReadInt(at));

    internal string ReadText(int at) => Marshal.PtrToStringUTF8(address + at) ?? "";
}

/// <summary>
/// Events as the system sends them, in their order: the graphics library tells some of them late, changed or not at
/// all.
/// </summary>
internal static class SystemEvents
{
    // The system keeps calling it, so it must not be collected.
    private static readonly WindowLibrary.EventWatch Watcher = Handle;
    private static Action<SystemEvent>? listeners;

    internal static void Listen(Action<SystemEvent> handler)
    {
        if (listeners is null)
            WindowLibrary.SDL_AddEventWatch(Watcher, data: 0);
        listeners += handler;
    }

    private static int Handle(nint data, nint address)
    {
        try
        {
            listeners?.Invoke(new SystemEvent(address));
        }
        catch (Exception e)
        {
            // The window library has called this, and an exception that reached it would end the program.
            Log.ErrorOnce($"An event of the system: {e}");
        }

        return 0;
    }
}
