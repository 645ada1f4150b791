namespace Pelloria.Engine;

/// <summary>
/// Keeps time for everything that sounds. The engine's clock says what is playing, not the sound device, so that game
/// code that asks gets the same answer with and without one.
/// </summary>
public sealed class SoundService : StageService
{
    private readonly List<Voice> voices = [];
    private float volume = 1, musicVolume = 1;

    /// <summary>Set by the window.</summary>
    public ISoundOutput? Output { get; set; }

    /// <summary>Loudness of everything, 0 to 1.</summary>
    public float Volume
    {
        get => volume;
        set => Set(ref volume, value);
    }

    /// <summary>Loudness of whatever repeats, on top of the other.</summary>
    public float MusicVolume
    {
        get => musicVolume;
        set => Set(ref musicVolume, value);
    }

    private void Set(ref float loudness, float value)
    {
        loudness = Math.Clamp(value, 0, 1);
        foreach (var voice in voices) voice.Refresh();
    }

    /// <summary>One clip on one source.</summary>
    internal sealed class Voice(SoundService service, SoundSource source, string clip, float share, float delay, bool loop)
    {
        private readonly float length = SoundLibrary.LengthOf(clip);
        private float left = delay;
        private bool started;
        private ISoundVoice? heard;

        internal SoundSource Source => source;

        internal bool Paused { get; private set; }

        internal bool Ended { get; private set; }

        private float Loudness => share * source.Volume * service.volume * (loop ? service.musicVolume : 1);

        internal void Refresh()
        {
            if (heard is not null) heard.Volume = Loudness;
        }

        internal void Advance(float seconds)
        {
            if (Paused || Ended) return;
            left -= seconds;
            if (left > 0) return;
            if (!started) Start();
            else if (!loop) Ended = true;
        }

        internal void Start()
        {
            started = true;
            left += length;
            heard = service.Output?.Play(clip, Loudness, loop);
        }

        internal void Pause(bool pause)
        {
            if (Paused == pause) return;
            Paused = pause;
            if (pause) heard?.Pause();
            else heard?.Resume();
        }

        /// <summary>For the time in which the whole game stands still.</summary>
        internal void Hold(bool hold)
        {
            if (Paused) return;
            if (hold) heard?.Pause();
            else heard?.Resume();
        }

        internal void Stop()
        {
            Ended = true;
            heard?.Stop();
        }
    }

    internal Voice? Play(SoundSource source, string clip, float share, float delay, bool loop)
    {
        if (clip.Length == 0) return null;
        if (!SoundLibrary.Has(clip))
        {
            Log.WarnOnce($"No sound \"{clip}\"");
            return null;
        }

        var voice = new Voice(this, source, clip, share, delay, loop);
        voices.Add(voice);
        if (delay <= 0) voice.Start();
        return voice;
    }

    internal bool IsPlaying(SoundSource source) => voices.Exists(voice => ReferenceEquals(voice.Source, source) && voice is { Ended: false, Paused: false });

    internal void ForEach(SoundSource source, Action<Voice> action)
    {
        foreach (var voice in voices)
            if (ReferenceEquals(voice.Source, source) && !voice.Ended) action(voice);
    }

    protected internal override void OnMotion()
    {
        foreach (var voice in voices) voice.Advance(Stage.RealStepTime);
        voices.RemoveAll(voice => voice.Ended);
    }

    protected internal override void OnPause(bool paused)
    {
        foreach (var voice in voices) voice.Hold(paused);
    }

    protected internal override void OnEnd()
    {
        foreach (var voice in voices) voice.Stop();
    }
}
