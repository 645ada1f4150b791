using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>
/// What sounds come out of may go while the game runs: headphones are pulled, a screen is switched off. The sound library then stays
/// silent until it is told to open what is there now.
/// </summary>
internal class SoundDevice
{
    private const int Connected = 0x313;
    private const long BetweenLooks = 1000;

    private long nextLook = Environment.TickCount64 + BetweenLooks;
    private Task<bool>? opening;

    /// <summary>What the device was told last; null once it has been reopened.</summary>
    private bool? rests = false;

    protected delegate byte Reopen(nint device, nint name, nint attributes);

    protected delegate void Turn(nint device);

    /// <summary>Called in every frame. A device that is fed with silence keeps some machines from sleeping.</summary>
    internal void SetPaused(bool isAway)
    {
        if (rests == isAway || Current is not (not 0 and var device)) return;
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

        if (opening is not null || Environment.TickCount64 < nextLook) return false;
        nextLook = Environment.TickCount64 + BetweenLooks;
        var device = Current;
        // It may take its time.
        if (device != 0 && !IsStillConnected(device) && Find(device, "alcReopenDeviceSOFT") is not 0 and var function)
            opening = Task.Run(() => Marshal.GetDelegateForFunctionPointer<Reopen>(function)(device, 0, 0) != 0);
        return false;
    }

    /// <summary>0 while there is none. To ask for the device of no context leaves an error for whoever is just opening one.</summary>
    protected virtual nint Current => alcGetCurrentContext() is not 0 and var context ? alcGetContextsDevice(context) : 0;

    protected virtual bool IsStillConnected(nint device)
    {
        var isConnected = 1;
        alcGetIntegerv(device, Connected, 1, ref isConnected);
        return isConnected != 0;
    }

    /// <summary>A function of the sound library; 0 if it has none of that name.</summary>
    protected virtual nint Find(nint device, string function) => alcGetProcAddress(device, function);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetCurrentContext();

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern nint alcGetContextsDevice(nint context);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl)]
    private static extern void alcGetIntegerv(nint device, int what, int size, ref int value);

    [DllImport(SystemWindow.SoundLibrary, CallingConvention = CallingConvention.Cdecl, BestFitMapping = false, ThrowOnUnmappableChar = true)]
    private static extern nint alcGetProcAddress(nint device, [MarshalAs(UnmanagedType.LPStr)] string name);
}
