using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Makes clips audible. Each is made from its recipe beside the game when it is first wanted; short ones are there
/// within the same moment. Without a sound device everything is silent, which is logged once. On Windows music begins
/// when there is one.
/// </summary>
internal class SoundPlayer : ISoundOutput
{
    // More at once than this is only noise, and devices have a limit of their own.
    private const int MostVoices = 48;

    // Paused sounds need this long to fade and leave the device. Stopping the device earlier clicks, and the rest is
    // heard on the return.
    private static readonly TimeSpan FadingTime = TimeSpan.FromSeconds(0.3);

    // Opening a device may take that long. A copy of the game that is started meanwhile waits longer.
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(2);

    private static readonly TimeSpan BetweenTrials = TimeSpan.FromSeconds(3);

    private readonly ConcurrentDictionary<(string Clip, int Take), Task<SoundEffect?>> clips = new();
    private readonly TakeChoice takes = new();
    private readonly List<ClipVoice> voices = [];
    private readonly SoundDevice device = new();

    /// <summary>How long the game has been resting.</summary>
    private readonly Stopwatch away = new();

    /// <summary>Held by whoever may open the device: each clip that is handed to it does if none is open.</summary>
    private readonly Lock opening = new();

    /// <summary>For good: there is no device, or the game is closing.</summary>
    private volatile bool silent;
    private volatile bool hasFoundDevice;

    internal bool HasDevice => hasFoundDevice || !MayLackDevice;

    /// <summary>
    /// A computer with Windows may have none until headphones are connected. The window library looks only once, when
    /// the first clip is made, and stays silent for good: so none is made before there is a device.
    /// </summary>
    protected virtual bool MayLackDevice => OperatingSystem.IsWindows();

    public ISoundInstance? Play(string clip, float volume, bool loop)
    {
        if (silent || voices.Count >= MostVoices)
            return null;
        // What is heard once would be late. Music waits.
        if (!loop && !HasDevice)
            return null;
        var voice = new ClipVoice(this, clip, takes.Next(clip), volume, loop);
        voices.Add(voice);
        voice.TryBegin();
        return voice;
    }

    /// <summary>Once a frame: voices whose clip was not ready at their start begin as soon as it is.</summary>
    /// <param name="isAway">The game rests, and all that sounds with it.</param>
    internal void Update(bool isAway)
    {
        if (isAway)
            away.Start();
        else
            away.Reset();
        if (!silent)
            device.SetPaused(away.Elapsed >= FadingTime);
        if (!silent && device.TryComeBack())
            voices.ForEach(voice => voice.PlayAgain());

        for (var i = voices.Count - 1; i >= 0; i--)
        {
            voices[i].TryBegin();
            if (voices[i].IsOver)
                EndVoice(voices[i]);
        }
    }

    private void EndVoice(ClipVoice voice)
    {
        voice.End();
        voices.Remove(voice);
        var isStillHeard = voices.Exists(other => other.Clip == voice.Clip);
        if (SoundLibrary.IsMusic(voice.Clip) && !isStillHeard)
            Drop(voice.Clip);
    }

    /// <summary>A piece of music takes as much memory as all other clips of a level.</summary>
    private void Drop(string clip)
    {
        var key = Key((clip, 0));
        if (clips.TryGetValue(key, out var made) && made.IsCompleted && clips.TryRemove(key, out _))
            made.Result?.Dispose();
    }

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
                    if (silent)
                        return;
                    await Get((clip, take));
                }
        });

    private async Task FindDevice()
    {
        for (var isFirst = true; !HasDevice && !silent; isFirst = false)
        {
            // The game doesn't leave in the middle of a trial, but it need not wait for the next one.
            lock (opening)
                hasFoundDevice = !silent && CanOpenDevice();
            if (hasFoundDevice)
                return;
            if (isFirst)
                Log.Warn("No sound device, the game is silent until there is one");
            await Task.Delay(BetweenTrials);
        }
    }

    protected virtual bool CanOpenDevice() => SoundDevice.CanBeOpened();

    private static (string, int) Key((string Clip, int Take) clip) => (clip.Clip.ToUpperInvariant(), clip.Take);

    internal Task<SoundEffect?> Get((string Clip, int Take) clip) =>
        clips.GetOrAdd(Key(clip), _ => Task.Run(() => Make(clip.Clip, clip.Take)));

    private SoundEffect? Make(string clip, int take)
    {
        try
        {
            if (silent || SoundLibrary.Render(clip, take) is not { } made)
                return null;
            var samples = MemoryMarshal.AsBytes(made.Samples.AsSpan()).ToArray();
            // The first clips are ready together. Each would open the device while it is still being opened, or again
            // while the game leaves.
            lock (opening)
                return silent ? null : CreateEffect(samples);
        }
        catch (NoAudioHardwareException e)
        {
            Silence(e);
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
        silent = true;
        if (opening.TryEnter(LongestWait))
            opening.Exit();
    }

    internal void Silence(Exception reason)
    {
        if (silent)
            return;
        silent = true;
        Log.Warn($"No sound device, the game is silent: {reason.GetBaseException().Message}");
    }
}
