using System.Runtime.InteropServices;

namespace Pelloria.Desktop;

/// <summary>
/// Keeps the sound on when headphones are pulled or a screen is switched off. The sound library would stay silent then
/// until it is told to open the device that is there now. On Windows it would also stay with the old device when
/// headphones are connected.
/// </summary>
internal class SoundDevice
{
    /// <summary>Milliseconds.</summary>
    private const long CheckInterval = 1000;

    /// <summary>
    /// The system prefers another device than the one that is open. Set by the library's thread, cleared when that
    /// device is opened. Static, as the library's callback knows no object; there is one device in a program.
    /// </summary>
    private static volatile bool hasNewDefault;

    // The library calls it from a thread of its own, as long as the program runs: it must never be collected.
    private static readonly AudioLibrary.EventCallback DefaultChanged = static (_, deviceKind, _, _, _, _) =>
        hasNewDefault |= deviceKind == AudioLibrary.PlaybackDevice;

    private bool isListening;
    private long nextCheck = Environment.TickCount64 + CheckInterval;

    /// <summary>Opens the device anew, which says whether it succeeded; none at all other times.</summary>
    private Task<bool>? opening;

    /// <summary>
    /// What <see cref="SetPaused"/> has told the device last. Null once it has been opened anew: then it has to be told
    /// again.
    /// </summary>
    private bool? lastPaused = false;

    /// <summary>
    /// Whether anything can be heard. Only opening a device shows it: the system also lists some that cannot be opened.
    /// </summary>
    internal static bool CanBeOpened()
    {
        var device = AudioLibrary.alcOpenDevice(name: 0);
        var context = device == 0 ? 0 : AudioLibrary.alcCreateContext(device, attributes: 0);
        if (context != 0)
            AudioLibrary.alcDestroyContext(context);
        if (device != 0)
            _ = AudioLibrary.alcCloseDevice(device);
        // Whoever opens one next would take the error for their own.
        _ = AudioLibrary.alcGetError(device: 0);
        return context != 0;
    }

    /// <summary>
    /// Called in every frame, with true once the game rests and its sounds have faded. A device that is fed with
    /// silence would keep some machines from sleeping.
    /// </summary>
    internal void SetPaused(bool isPaused)
    {
        if (lastPaused == isPaused)
            return;
        var device = Current;
        if (device == 0)
            return;
        lastPaused = isPaused;
        var function = isPaused ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
        FindFunction<AudioLibrary.PauseOrResume>(device, function)?.Invoke(device);
    }

    /// <summary>Looks after the device; to be called in every frame.</summary>
    /// <returns>
    /// Whether a device has just been opened. If the one before was lost, all that was heard has stopped.
    /// </returns>
    internal bool TryRecover()
    {
        if (opening is not null)
            return TryFinishOpening(opening);
        if (Environment.TickCount64 >= nextCheck)
            CheckDevice();
        return false;
    }

    /// <summary>Begins to open another device if this one is gone, or if the system prefers another.</summary>
    private void CheckDevice()
    {
        nextCheck = Environment.TickCount64 + CheckInterval;
        var device = Current;
        if (device == 0)
            return;
        if (!isListening && !FollowsSystem)
            ListenForChanges(device);
        if (hasNewDefault || !IsStillConnected(device))
            BeginOpening(device);
    }

    private void BeginOpening(nint device)
    {
        if (FindFunction<AudioLibrary.ReopenDevice>(device, "alcReopenDeviceSOFT") is not { } reopen)
            return;
        // Before it is opened: what changes meanwhile counts again.
        hasNewDefault = false;
        // On another thread, for it may take a second.
        opening = Task.Run(() => reopen(device, name: 0, attributes: 0) != 0);
    }

    private bool TryFinishOpening(Task<bool> task)
    {
        if (!task.IsCompleted)
            return false;
        opening = null;
        // A device that was lost while it was paused is still paused when it is back.
        lastPaused = null;
        return task is { IsCompletedSuccessfully: true, Result: true };
    }

    private void ListenForChanges(nint device)
    {
        isListening = true;
        var setCallback = FindFunction<AudioLibrary.SetEventCallback>(device, "alcEventCallbackSOFT");
        var chooseEvents = FindFunction<AudioLibrary.ChooseEvents>(device, "alcEventControlSOFT");
        if (setCallback is null || chooseEvents is null)
            return;
        setCallback(DefaultChanged, data: 0);
        chooseEvents(count: 1, AudioLibrary.DefaultDeviceChanged, isWanted: 1);
    }

    /// <summary>None if the sound library does not know it.</summary>
    private T? FindFunction<T>(nint device, string name)
        where T : Delegate
    {
        var address = FindAddress(device, name);
        return address == 0 ? null : Marshal.GetDelegateForFunctionPointer<T>(address);
    }

    // ---- The sound library, for which tests put in another one ----

    /// <summary>Elsewhere the system itself moves what is heard to another device.</summary>
    protected virtual bool FollowsSystem => !OperatingSystem.IsWindows();

    /// <summary>
    /// 0 while there is none. To ask for the device of no context leaves an error for whoever is just opening one.
    /// </summary>
    protected virtual nint Current
    {
        get
        {
            var context = AudioLibrary.alcGetCurrentContext();
            return context == 0 ? 0 : AudioLibrary.alcGetContextsDevice(context);
        }
    }

    protected virtual bool IsStillConnected(nint device)
    {
        var isConnected = 1;
        AudioLibrary.alcGetIntegerv(device, AudioLibrary.Connected, size: 1, ref isConnected);
        return isConnected != 0;
    }

    /// <summary>A function of the sound library; 0 if it has none of that name.</summary>
    protected virtual nint FindAddress(nint device, string function) =>
        AudioLibrary.alcGetProcAddress(device, function);
}
