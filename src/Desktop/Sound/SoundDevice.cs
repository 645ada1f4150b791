using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>
/// What sounds come out of may go while the game runs: headphones are pulled, a screen is switched off. The sound
/// library then stays silent until it is told to open what is there now. On Windows it also stays with the old one when
/// headphones are connected.
/// </summary>
internal class SoundDevice
{
    /// <summary>ALC_CONNECTED of the sound library (OpenAL): the question whether a device is still there.</summary>
    private const int Connected = 0x313;

    /// <summary>
    /// ALC_EVENT_TYPE_DEFAULT_DEVICE_CHANGED_SOFT: the system now prefers another device. It says so of microphones,
    /// too.
    /// </summary>
    private const int DefaultChanged = 0x19D6;

    /// <summary>ALC_PLAYBACK_DEVICE_SOFT: that device is one for playing.</summary>
    private const int ForPlaying = 0x19D4;

    /// <summary>Milliseconds.</summary>
    private const long BetweenLooks = 1000;

    // The library calls it from a thread of its own, as long as the program runs: it must never be collected.
    private static readonly SystemChange Note = static (_, use, _, _, _, _) => hasNewDefault |= use == ForPlaying;

    /// <summary>
    /// The system prefers another device than the one that is open. Set by the library's thread, cleared when that
    /// device is opened.
    /// </summary>
    private static volatile bool hasNewDefault;
    private bool isListening;
    private long nextLook = Environment.TickCount64 + BetweenLooks;

    /// <summary>Opens the device anew, which says whether it succeeded; none at all other times.</summary>
    private Task<bool>? opening;

    /// <summary>Whether the device was paused or resumed last; null once it has been opened anew.</summary>
    private bool? isPaused = false;

    // Functions that newer versions of the sound library have.

    protected delegate byte Reopen(nint device, nint name, nint attributes);

    protected delegate void Turn(nint device);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    internal delegate void SystemChange(int change, int use, nint device, int length, nint message, nint data);

    protected delegate void Listen(SystemChange note, nint data);

    protected delegate byte Choose(int count, in int changes, byte isWanted);

    /// <summary>
    /// Whether anything can be heard. Only opening a device shows it: the system also lists some that cannot be opened.
    /// </summary>
    internal static bool CanBeOpened()
    {
        var device = alcOpenDevice(0);
        var context = device == 0 ? 0 : alcCreateContext(device, 0);
        if (context != 0)
            alcDestroyContext(context);
        if (device != 0)
            _ = alcCloseDevice(device);
        // Whoever opens one next would take the error for their own.
        _ = alcGetError(0);
        return context != 0;
    }

    /// <summary>Called in every frame. A device that is fed with silence keeps some machines from sleeping.</summary>
    internal void SetPaused(bool isAway)
    {
        if (isPaused == isAway)
            return;
        var device = Current;
        if (device == 0)
            return;
        isPaused = isAway;
        FindFunction<Turn>(device, isAway ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT")?.Invoke(device);
    }

    /// <summary>Looks after the device; to be called in every frame.</summary>
    /// <returns>Whether there is sound again: all that was heard has stopped meanwhile.</returns>
    internal bool TryComeBack()
    {
        if (opening is not null)
            return TryFinishOpening(opening);
        if (Environment.TickCount64 < nextLook)
            return false;
        nextLook = Environment.TickCount64 + BetweenLooks;
        var device = Current;
        if (device == 0)
            return false;
        if (!isListening && !FollowsSystem)
            ListenForChanges(device);
        if (hasNewDefault || !IsStillConnected(device))
            BeginOpening(device);
        return false;
    }

    private void BeginOpening(nint device)
    {
        if (FindFunction<Reopen>(device, "alcReopenDeviceSOFT") is not { } reopen)
            return;
        // Before it is opened: what changes meanwhile counts again.
        hasNewDefault = false;
        // It may take its time.
        opening = Task.Run(() => reopen(device, 0, 0) != 0);
    }

    private bool TryFinishOpening(Task<bool> task)
    {
        if (!task.IsCompleted)
            return false;
        opening = null;
        // A device that was lost while it was paused still is when it is back.
        isPaused = null;
        return task is { IsCompletedSuccessfully: true, Result: true };
    }

    private void ListenForChanges(nint device)
    {
        isListening = true;
        if (
            FindFunction<Listen>(device, "alcEventCallbackSOFT") is not { } listen
            || FindFunction<Choose>(device, "alcEventControlSOFT") is not { } choose
        )
            return;
        listen(Note, 0);
        choose(1, DefaultChanged, 1);
    }

    /// <summary>None if the sound library does not know it.</summary>
    private T? FindFunction<T>(nint device, string name)
        where T : Delegate
    {
        var address = Find(device, name);
        return address == 0 ? null : Marshal.GetDelegateForFunctionPointer<T>(address);
    }

    /// <summary>Elsewhere the system itself moves what is heard to another device.</summary>
    protected virtual bool FollowsSystem => !OperatingSystem.IsWindows();

    /// <summary>
    /// 0 while there is none. To ask for the device of no context leaves an error for whoever is just opening one.
    /// </summary>
    protected virtual nint Current
    {
        get
        {
            var context = alcGetCurrentContext();
            return context == 0 ? 0 : alcGetContextsDevice(context);
        }
    }

    protected virtual bool IsStillConnected(nint device)
    {
        var isConnected = 1;
        alcGetIntegerv(device, Connected, 1, ref isConnected);
        return isConnected != 0;
    }

    /// <summary>A function of the sound library; 0 if it has none of that name.</summary>
    protected virtual nint Find(nint device, string function) => alcGetProcAddress(device, function);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcOpenDevice(nint name);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcCreateContext(nint device, nint attributes);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern void alcDestroyContext(nint context);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern byte alcCloseDevice(nint device);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern int alcGetError(nint device);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetCurrentContext();

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetContextsDevice(nint context);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern void alcGetIntegerv(nint device, int what, int size, ref int value);

    [DllImport(
        SystemWindow.SoundLibrary,
        CallingConvention = CallingConvention.Cdecl,
        BestFitMapping = false,
        ThrowOnUnmappableChar = true
    )]
    private static extern nint alcGetProcAddress(nint device, [MarshalAs(UnmanagedType.LPStr)] string name);
}
