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

    /// <summary>What the device was told last; null once it has been reopened.</summary>
    private bool? rests = false;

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
        if (rests == isAway || Current is not (not 0 and var device))
            return;
        rests = isAway;
        if (Find(device, isAway ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT") is not 0 and var function)
            Marshal.GetDelegateForFunctionPointer<Turn>(function)(device);
    }

    /// <summary>Asked in every frame.</summary>
    /// <returns>Whether there is sound again: all that was heard has stopped meanwhile.</returns>
    internal bool HasComeBack()
    {
        if (opening is { IsCompleted: true } done)
        {
            opening = null;
            // A device that was lost while it rested still rests when it is back.
            rests = null;
            return done is { IsCompletedSuccessfully: true, Result: true };
        }

        if (opening is not null || Environment.TickCount64 < nextLook)
            return false;
        nextLook = Environment.TickCount64 + BetweenLooks;
        if (Current is not (not 0 and var device))
            return false;
        if (!isListening && !FollowsSystem)
            ListenForChanges(device);
        if (
            (!hasNewDefault && IsStillConnected(device))
            || Find(device, "alcReopenDeviceSOFT") is not (not 0 and var function)
        )
            return false;
        // Before it is opened: what changes meanwhile counts again.
        hasNewDefault = false;
        // It may take its time.
        opening = Task.Run(() => Marshal.GetDelegateForFunctionPointer<Reopen>(function)(device, 0, 0) != 0);
        return false;
    }

    private void ListenForChanges(nint device)
    {
        isListening = true;
        if (
            Find(device, "alcEventCallbackSOFT") is not (not 0 and var listen)
            || Find(device, "alcEventControlSOFT") is not (not 0 and var choose)
        )
            return;
        Marshal.GetDelegateForFunctionPointer<Listen>(listen)(Note, 0);
        Marshal.GetDelegateForFunctionPointer<Choose>(choose)(1, DefaultChanged, 1);
    }

    /// <summary>Elsewhere the system itself moves what is heard to another device.</summary>
    protected virtual bool FollowsSystem => !OperatingSystem.IsWindows();

    /// <summary>
    /// 0 while there is none. To ask for the device of no context leaves an error for whoever is just opening one.
    /// </summary>
    protected virtual nint Current =>
        alcGetCurrentContext() is not 0 and var context ? alcGetContextsDevice(context) : 0;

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
