using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using Pelloria.Engine;

namespace Pelloria.Desktop;

/// <summary>
/// Makes clips audible. Each is made from its recipe beside the game when it is first wanted; short ones are there within
/// the same moment. Without a sound device everything is silent, which is logged once.
/// </summary>
internal sealed class SoundPlayer : ISoundOutput
{
    // More at once than this is only noise, and devices have a limit of their own.
    private const int MostVoices = 48;

    private readonly ConcurrentDictionary<string, Task<SoundEffect?>> clips = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<Voice> voices = [];
    private volatile bool silent;

    public ISoundVoice? Play(string clip, float volume, bool loop)
    {
        if (silent) return null;
        if (voices.Count >= MostVoices) return null;
        var voice = new Voice(this, Get(clip), volume, loop);
        voices.Add(voice);
        voice.Begin();
        return voice;
    }

    /// <summary>Once a frame: voices whose clip was not ready at their start begin as soon as it is.</summary>
    internal void Update()
    {
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            voices[i].Begin();
            if (!voices[i].IsOver) continue;
            voices[i].End();
            voices.RemoveAt(i);
        }
    }

    /// <summary>Makes all clips in the background, the shortest first, so that the first of each kind is not late.</summary>
    internal void Prepare() => Task.Run(() =>
    {
        foreach (var clip in SoundLibrary.All.OrderBy(SoundLibrary.LengthOf))
        {
            if (silent) return;
            Get(clip).Wait();
        }
    });

    private Task<SoundEffect?> Get(string clip) => clips.GetOrAdd(clip, name => Task.Run(() => Make(name)));

    private SoundEffect? Make(string clip)
    {
        try
        {
            if (silent || SoundLibrary.Render(clip) is not { } made) return null;
            return new SoundEffect(MemoryMarshal.AsBytes(made.Samples.AsSpan()).ToArray(), SoundClip.Rate, AudioChannels.Mono);
        }
        catch (Exception e)
        {
            Silence(e);
            return null;
        }
    }

    private void Silence(Exception reason)
    {
        if (silent) return;
        silent = true;
        Log.Warn($"No sound device, the game is silent: {reason.GetBaseException().Message}");
    }

    private sealed class Voice(SoundPlayer player, Task<SoundEffect?> clip, float volume, bool loop) : ISoundVoice
    {
        private SoundEffectInstance? instance;
        private float volume = volume;
        private bool paused;
        private bool stopped;

        internal bool IsOver => stopped || instance is { State: SoundState.Stopped };

        public float Volume
        {
            set
            {
                volume = value;
                Try(() => { if (instance is not null) instance.Volume = Math.Clamp(volume, 0, 1); });
            }
        }

        public void Pause()
        {
            paused = true;
            Try(() => instance?.Pause());
        }

        public void Resume()
        {
            paused = false;
            // One that has ended would begin again.
            Try(() => { if (instance is { State: SoundState.Paused }) instance.Resume(); });
        }

        public void Stop()
        {
            stopped = true;
            Try(() => instance?.Stop());
        }

        internal void Begin()
        {
            if (instance is not null || stopped || paused || !clip.IsCompleted) return;
            Try(() =>
            {
                if (clip.Result is not { } effect)
                {
                    stopped = true;
                    return;
                }

                instance = effect.CreateInstance();
                instance.IsLooped = loop;
                instance.Volume = Math.Clamp(volume, 0, 1);
                instance.Play();
            });
        }

        internal void End() => Try(() => instance?.Dispose());

        private void Try(Action action)
        {
            try
            {
                action();
            }
            catch (Exception e) when (e is NoAudioHardwareException or InstancePlayLimitException or InvalidOperationException)
            {
                stopped = true;
                if (e is NoAudioHardwareException) player.Silence(e);
            }
        }
    }
}
