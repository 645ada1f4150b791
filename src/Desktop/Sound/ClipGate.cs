using Microsoft.Xna.Framework.Audio;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Lets clips into the sound device, one at a time, from any thread. Where there may be no device at first, it waits
/// for one. It lets nothing in any more once the device has failed or the game closes.
/// </summary>
internal sealed class ClipGate(ISoundHardware hardware)
{
    private static readonly TimeSpan RetryInterval = TimeSpan.FromSeconds(3);

    // Opening a device may take that long. If the player has started the game again meanwhile, that copy waits longer
    // than this for the end of this one.
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(2);

    /// <summary>Held by whoever is opening the device or handing a clip to it.</summary>
    private readonly Lock inUse = new();
    private volatile bool hasDevice = !hardware.MayBeMissing;

    /// <summary>Once it is set, nothing clears it. So any thread may set it, whoever holds the lock.</summary>
    private volatile bool isSilent;

    /// <summary>
    /// There is a device to play on, or there should be one. It may still fail, which makes the game silent.
    /// </summary>
    internal bool HasDevice => hasDevice;

    /// <summary>For good: the device has failed, or the game is closing.</summary>
    internal bool IsSilent => isSilent;

    /// <summary>Ends when there is a device, or when there will never be one.</summary>
    internal async Task WaitForDevice()
    {
        if (hasDevice || isSilent || TryFindDevice())
            return;
        Log.Warn("No sound device, the game is silent until there is one");
        do await Task.Delay(RetryInterval);
        while (!isSilent && !TryFindDevice());
    }

    private bool TryFindDevice()
    {
        lock (inUse)
            hasDevice = !isSilent && hardware.CanBeOpened();
        return hasDevice;
    }

    /// <returns>None once the game is silent.</returns>
    internal SoundEffect? Load(byte[] samples)
    {
        lock (inUse)
            return isSilent ? null : hardware.Load(samples);
    }

    internal void GoSilent(Exception reason)
    {
        if (isSilent)
            return;
        isSilent = true;
        Log.Warn($"No sound device, the game is silent: {reason.GetBaseException().Message}");
    }

    /// <summary>To be called before the device is closed: afterwards no clip is on its way into it.</summary>
    internal void Close()
    {
        isSilent = true;
        WaitForLastClip();
    }

    /// <summary>A clip that hangs in the device keeps nobody in the game.</summary>
    private void WaitForLastClip()
    {
        if (inUse.TryEnter(LongestWait))
            inUse.Exit();
    }
}
