namespace Pelloria.Desktop;

/// <summary>
/// Events as the system sends them, in their order: the graphics library tells some of them late, changed or not at
/// all.
/// </summary>
internal static class SystemEvents
{
    // The system keeps calling it, so it must not be collected.
    private static readonly SystemWindow.Watch Watcher = Hear;
    private static Action<nint>? listeners;

    /// <summary>Calls back with the address of each event.</summary>
    internal static void Listen(Action<nint> heard)
    {
        if (listeners is null)
            SystemWindow.SDL_AddEventWatch(Watcher, 0);
        listeners += heard;
    }

    private static int Hear(nint data, nint happened)
    {
        listeners?.Invoke(happened);
        return 0;
    }
}
