using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Makes clips from their recipes, each when it is first wanted, and hands them to the sound device. All this happens
/// beside the game; short clips are there within the same moment. Without a device everything is silent, which is
/// logged once. On Windows one may be connected later.
/// </summary>
internal class ClipMaker
{
    // Opening a device may take that long. A copy of the game that is started meanwhile waits longer.
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(2);

    private static readonly TimeSpan BetweenTrials = TimeSpan.FromSeconds(3);

    private readonly ConcurrentDictionary<(string Clip, int Take), Task<SoundEffect?>> clips = new();

    /// <summary>Held by whoever may open the device: each clip that is handed to it does if none is open.</summary>
    private readonly Lock opening = new();
    private volatile bool isSilent;

    /// <summary>Only set where there <see cref="MayLackDevice"/>: elsewhere nobody looks for one.</summary>
    private volatile bool hasFoundDevice;

    /// <summary>For good: the device has failed, or the game is closing.</summary>
    internal bool IsSilent => isSilent;

    /// <summary>Clips can be handed to a device. It may still fail, which makes the game silent.</summary>
    internal bool HasDevice => hasFoundDevice || !MayLackDevice;

    /// <summary>
    /// A computer with Windows may have none until headphones are connected. The window library looks only once, when
    /// the first clip is made, and stays silent for good: so none is made before there is a device.
    /// </summary>
    protected virtual bool MayLackDevice => OperatingSystem.IsWindows();

    /// <summary>
    /// Makes all clips but music in the background, the shortest first, so that the first of each kind is not late.
    /// </summary>
    internal void Prepare() =>
        Task.Run(async () =>
        {
            await FindDevice();
            var shortestFirst = SoundLibrary
                .All.Where(clip => !SoundLibrary.IsMusic(clip))
                .OrderBy(SoundLibrary.LengthOf);
            foreach (var clip in shortestFirst)
                for (var take = 0; take < SoundLibrary.TakesOf(clip); take++)
                {
                    if (isSilent)
                        return;
                    await Get((clip, take));
                }
        });

    private async Task FindDevice()
    {
        for (var isFirst = true; !HasDevice && !isSilent; isFirst = false)
        {
            // The game doesn't leave in the middle of a trial, but it need not wait for the next one.
            lock (opening)
                hasFoundDevice = !isSilent && CanOpenDevice();
            if (hasFoundDevice)
                return;
            if (isFirst)
                Log.Warn("No sound device, the game is silent until there is one");
            await Task.Delay(BetweenTrials);
        }
    }

    protected virtual bool CanOpenDevice() => SoundDevice.CanBeOpened();

    private static (string, int) Key((string Clip, int Take) wanted) => (wanted.Clip.ToUpperInvariant(), wanted.Take);

    internal Task<SoundEffect?> Get((string Clip, int Take) wanted) =>
        clips.GetOrAdd(Key(wanted), _ => Task.Run(() => Make(wanted.Clip, wanted.Take)));

    private SoundEffect? Make(string clip, int take)
    {
        try
        {
            if (isSilent || SoundLibrary.Render(clip, take) is not { } made)
                return null;
            var samples = MemoryMarshal.AsBytes(made.Samples.AsSpan()).ToArray();
            // The first clips are ready together. Each would open the device while it is still being opened, or again
            // while the game leaves.
            lock (opening)
                return isSilent ? null : CreateEffect(samples);
        }
        catch (NoAudioHardwareException e)
        {
            GoSilent(e);
            return null;
        }
        catch (Exception e)
        {
            Log.ErrorOnce($"Sound \"{clip}\" cannot be made: {e.GetBaseException().Message}");
            return null;
        }
    }

    /// <summary>Opens the device if none is open.</summary>
    protected virtual SoundEffect? CreateEffect(byte[] samples) => new(samples, SoundClip.Rate, AudioChannels.Mono);

    /// <summary>
    /// The device is about to be closed: no clip may be on its way into it. One that hangs there keeps nobody in the
    /// game.
    /// </summary>
    internal void ShutDown()
    {
        isSilent = true;
        // A clip on its way holds this. All later ones see that the game is silent.
        var hasArrived = opening.TryEnter(LongestWait);
        if (hasArrived)
            opening.Exit();
    }

    internal void GoSilent(Exception reason)
    {
        if (isSilent)
            return;
        isSilent = true;
        Log.Warn($"No sound device, the game is silent: {reason.GetBaseException().Message}");
    }

    /// <summary>A piece of music takes as much memory as all other clips of a level.</summary>
    internal void Drop(string clip)
    {
        var key = Key((clip, 0));
        if (clips.TryGetValue(key, out var made) && made.IsCompleted && clips.TryRemove(key, out _))
            made.Result?.Dispose();
    }
}
