using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>
/// What sounds come out of may go while the game runs: headphones are pulled, a screen is switched off. The sound library then stays
/// silent until it is told to open what is there now.
/// </summary>
internal sealed class SoundDevice
{
    private const int Connected = 0x313;
    private const long BetweenLooks = 1000;

    private long nextLook = Environment.TickCount64 + BetweenLooks;
    private Task<bool>? opening;

    private delegate byte Reopen(nint device, nint name, nint attributes);

    /// <summary>Asked in every frame.</summary>
    /// <returns>Whether there is sound again: all that was heard has stopped meanwhile.</returns>
    internal bool HasComeBack()
    {
        if (opening is { IsCompleted: true } done)
        {
            opening = null;
            return done is { IsCompletedSuccessfully: true, Result: true };
        }

        if (opening is not null || Environment.TickCount64 < nextLook) return false;
        nextLook = Environment.TickCount64 + BetweenLooks;
        var device = alcGetContextsDevice(alcGetCurrentContext());
        var isConnected = 1;
        if (device != 0) alcGetIntegerv(device, Connected, 1, ref isConnected);
        // It may take its time.
        if (isConnected == 0 && alcGetProcAddress(device, "alcReopenDeviceSOFT") is not 0 and var function)
            opening = Task.Run(() => Marshal.GetDelegateForFunctionPointer<Reopen>(function)(device, 0, 0) != 0);
        return false;
    }

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetCurrentContext();

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetContextsDevice(nint context);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern void alcGetIntegerv(nint device, int what, int size, ref int value);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl, BestFitMapping = false, ThrowOnUnmappableChar = true)]
    private static extern nint alcGetProcAddress(nint device, [MarshalAs(UnmanagedType.LPStr)] string name);
}
