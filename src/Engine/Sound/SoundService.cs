namespace Pelloria.Engine;

/// <summary>
/// Keeps time for everything that sounds. The engine's clock says what is playing, not the sound device, so that game
/// code that asks gets the same answer with and without one.
/// </summary>
public sealed class SoundService : StageService
{
    /// <summary>
    /// What overlaps without beginning together, a star in the middle of a cascade, stays below full scale.
    /// </summary>
    internal const float Headroom = 0.85f;

    /// <summary>Music leaves room for what happens.</summary>
    internal const float MusicBelow = 0.8f;

    /// <summary>
    /// Seconds in which a clip is not heard a second time, and in which clips count as beginning together.
    /// </summary>
    private const double RepeatPause = 0.05,
        MomentLength = 0.08;

    /// <summary>
    /// The share of its loudness for the first clip that begins in a moment, the second, and so on. Chosen by ear.
    /// </summary>
    private static readonly float[] SharesInMoment = [1, 0.8f, 0.6f, 0.5f, 0.43f, 0.4f, 0.36f];

    private readonly List<PlayingClip> voices = [];

    /// <summary>What began in the present moment.</summary>
    private readonly List<(string Clip, double Time)> latest = [];

    private float volume = 1,
        musicVolume = 1;

    /// <summary>Set by the window.</summary>
    public ISoundOutput? Output { get; set; }

    /// <summary>Loudness of everything, 0 to 1.</summary>
    public float Volume
    {
        get => volume;
        set => ChangeLoudness(ref volume, value);
    }

    /// <summary>Loudness of whatever repeats, 0 to 1. It is multiplied by <see cref="Volume"/>.</summary>
    public float MusicVolume
    {
        get => musicVolume;
        set => ChangeLoudness(ref musicVolume, value);
    }

    private void ChangeLoudness(ref float setting, float value)
    {
        setting = Math.Clamp(value, 0, 1);
        foreach (var voice in voices)
            voice.RefreshLoudness();
    }

    internal float LoudnessOf(bool isMusic) => volume * Headroom * (isMusic ? musicVolume * MusicBelow : 1);

    /// <summary>
    /// Records that a clip begins now. What begins together adds up: a board full of bursts would distort, and the same
    /// recording twice is only louder.
    /// </summary>
    /// <returns>The share of its loudness that the clip gets; 0 if it is not to be heard.</returns>
    internal float RecordStart(string clip)
    {
        if (Stage.IsFastForwarding)
            return 0;
        var now = Stage.RealTime;
        latest.RemoveAll(other => now - other.Time > MomentLength);
        var hasJustBegun = latest.Exists(other =>
            now - other.Time < RepeatPause && other.Clip.Equals(clip, StringComparison.OrdinalIgnoreCase)
        );
        if (hasJustBegun)
            return 0;
        latest.Add((clip, now));
        return SharesInMoment[Math.Min(latest.Count, SharesInMoment.Length) - 1];
    }

    internal PlayingClip? Play(SoundSource source, string clip, float clipVolume, float delay, bool loop)
    {
        if (clip.Length == 0)
            return null;
        if (!SoundLibrary.Exists(clip))
        {
            Log.WarnOnce($"No sound \"{clip}\"");
            return null;
        }

        var voice = new PlayingClip(this, source, clip, clipVolume, delay, loop);
        voices.Add(voice);
        if (delay <= 0)
            voice.Start();
        return voice;
    }

    internal bool IsPlaying(SoundSource source) =>
        voices.Exists(voice => ReferenceEquals(voice.Source, source) && voice is { HasEnded: false, IsPaused: false });

    internal void ForEach(SoundSource source, Action<PlayingClip> action)
    {
        foreach (var voice in voices)
            if (ReferenceEquals(voice.Source, source) && !voice.HasEnded)
                action(voice);
    }

    protected internal override void OnMotion()
    {
        foreach (var voice in voices)
            voice.Advance(Stage.RealStepTime);
        voices.RemoveAll(voice => voice.IsGone);
    }

    protected internal override void OnPause(bool paused)
    {
        foreach (var voice in voices)
            voice.SetGamePaused(paused);
    }

    protected internal override void OnEnd()
    {
        foreach (var voice in voices)
            voice.StopNow();
    }
}
