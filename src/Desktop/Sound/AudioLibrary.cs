using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>
/// Functions of the sound library (OpenAL) that the graphics library does not pass on, under their names there.
/// </summary>
internal static class AudioLibrary
{
    /// <summary>ALC_CONNECTED: the question whether a device is still there.</summary>
    internal const int Connected = 0x313;

    /// <summary>
    /// ALC_EVENT_TYPE_DEFAULT_DEVICE_CHANGED_SOFT: the system now prefers another device. It says so of microphones,
    /// too.
    /// </summary>
    internal const int DefaultDeviceChanged = 0x19D6;

    /// <summary>ALC_PLAYBACK_DEVICE_SOFT: that device is one for playing.</summary>
    internal const int PlaybackDevice = 0x19D4;

    // ---- Functions that only newer versions have; alcGetProcAddress finds them ----

    /// <summary>alcDevicePauseSOFT and alcDeviceResumeSOFT.</summary>
    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    internal delegate void PauseOrResume(nint device);

    /// <summary>alcReopenDeviceSOFT. Returns 0 if it failed; name and attributes may be 0.</summary>
    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    internal delegate byte ReopenDevice(nint device, nint name, nint attributes);

    /// <summary>alcEventCallbackSOFT: says what to call when devices come or go.</summary>
    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    internal delegate void SetEventCallback(EventCallback callback, nint data);

    /// <summary>alcEventControlSOFT: chooses the events that are told.</summary>
    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    internal delegate byte ChooseEvents(int count, in int kinds, byte isWanted);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    internal delegate void EventCallback(int kind, int deviceKind, nint device, int length, nint message, nint data);

    // ---- Functions that all versions have ----

    [DllImport(SystemLibraries.Sound, CallingConvention = CallingConvention.Cdecl)]
    internal static extern nint alcOpenDevice(nint name);

    [DllImport(SystemLibraries.Sound, CallingConvention = CallingConvention.Cdecl)]
    internal static extern byte alcCloseDevice(nint device);

    [DllImport(SystemLibraries.Sound, CallingConvention = CallingConvention.Cdecl)]
    internal static extern nint alcCreateContext(nint device, nint attributes);

    [DllImport(SystemLibraries.Sound, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void alcDestroyContext(nint context);

    [DllImport(SystemLibraries.Sound, CallingConvention = CallingConvention.Cdecl)]
    internal static extern nint alcGetCurrentContext();

    [DllImport(SystemLibraries.Sound, CallingConvention = CallingConvention.Cdecl)]
    internal static extern nint alcGetContextsDevice(nint context);

    [DllImport(SystemLibraries.Sound, CallingConvention = CallingConvention.Cdecl)]
    internal static extern int alcGetError(nint device);

    [DllImport(SystemLibraries.Sound, CallingConvention = CallingConvention.Cdecl)]
    internal static extern void alcGetIntegerv(nint device, int what, int size, ref int value);

    /// <returns>The address of a function; 0 if the library has none of that name.</returns>
    [DllImport(
        SystemLibraries.Sound,
        CallingConvention = CallingConvention.Cdecl,
        BestFitMapping = false,
        ThrowOnUnmappableChar = true
    )]
    internal static extern nint alcGetProcAddress(nint device, [MarshalAs(UnmanagedType.LPStr)] string name);
}
