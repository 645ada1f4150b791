namespace Pelloria.Engine;

public enum SoundWave
{
    Sine,
    Triangle,
    Square,
    Saw,
    Noise,
    Pluck,
    Bell,
}

/// <summary>How often a voice is struck.</summary>
/// <param name="Count">All strokes, with the first.</param>
/// <param name="Gap">Seconds from one to the next.</param>
/// <param name="Rise">Semitones that each is higher than the one before.</param>
/// <param name="Fade">Loudness of each, as a share of the one before.</param>
public sealed record SoundStrokes(int Count = 1, float Gap = 0, float Rise = 0, float Fade = 1);

/// <summary>A value that swings to and fro.</summary>
/// <param name="Depth">How far: semitones of a pitch, and a share from 0 to 1 of a volume.</param>
/// <param name="Speed">Swings a second.</param>
/// <param name="Delay">Seconds until it swings that far.</param>
public sealed record SoundModulation(float Depth, float Speed, float Delay = 0);

/// <summary>
/// One layer of a sound. The names of the properties are the names of the settings in a recipe. What they are without a
/// setting stands on the page of content/sounds, too.
/// </summary>
public sealed class SoundVoice
{
    public SoundWave Wave { get; set; }

    // ---- Pitch and loudness ----

    /// <summary>Frequency or note; "+7" counts in semitones from the note that is played.</summary>
    public SoundCurve? Pitch { get; set; }

    /// <summary>Factor to the loudness in the course of the voice.</summary>
    public SoundCurve? Volume { get; set; }

    /// <summary>Two copies instead of one, so many hundredths of a semitone apart.</summary>
    public float Detune { get; set; }

    /// <summary>Of the pitch.</summary>
    public SoundModulation? Vibrato { get; set; }

    /// <summary>Of the volume.</summary>
    public SoundModulation? Tremolo { get; set; }

    // ---- When it begins, and how it dies away ----

    /// <summary>Seconds after the start of the note.</summary>
    public float At { get; set; }

    /// <summary>How often it is struck: once, unless a recipe says so.</summary>
    public SoundStrokes Repeat { get; set; } = new();

    /// <summary>
    /// Seconds until the voice has died away. One with a <see cref="Sustain"/> is let go then, unless a tune says how
    /// long it is held.
    /// </summary>
    public float Length { get; set; } = 0.3f;

    /// <summary>Seconds until it has its full loudness.</summary>
    public float Attack { get; set; } = 0.002f;

    /// <summary>Full loudness for that long before it dies away.</summary>
    public float Hold { get; set; }

    /// <summary>Above 0 the note is held at this loudness as long as it is played, like on an organ.</summary>
    public float Sustain { get; set; }

    /// <summary>Seconds in which a held note dies away once it is let go.</summary>
    public float Release { get; set; } = 0.08f;

    // ---- Filters ----

    /// <summary>Takes away what is higher than this frequency.</summary>
    public SoundCurve? Low { get; set; }

    /// <summary>Takes away what is lower than this frequency.</summary>
    public SoundCurve? High { get; set; }

    /// <summary>Leaves only what is near this frequency.</summary>
    public SoundCurve? Band { get; set; }

    /// <summary>How much the filters ring, 0 to 1.</summary>
    public float Peak { get; set; } = 0.2f;

    /// <summary>Overdrive, 0 to 10.</summary>
    public float Drive { get; set; }

    // ---- For single waves ----

    /// <summary>
    /// For <see cref="SoundWave.Bell"/>: the frequency of its second tone, as a multiple of the first.
    /// </summary>
    public float Ratio { get; set; } = 3.5f;

    /// <summary>For <see cref="SoundWave.Bell"/>: how much the second tone colours the first.</summary>
    public float Depth { get; set; } = 1.5f;

    /// <summary>For <see cref="SoundWave.Pluck"/>: 0 is a soft string, 1 a hard one.</summary>
    public float Bright { get; set; } = 0.5f;

    // ---- How long it sounds ----

    /// <summary>Seconds for which a note is held.</summary>
    /// <param name="noteLength">0 if the voice itself says how long it sounds.</param>
    internal float HeldFor(float noteLength) => noteLength > 0 ? noteLength : Length;

    /// <summary>Seconds until a note has died away.</summary>
    internal float LengthFor(float noteLength) => Sustain > 0 ? HeldFor(noteLength) + Release : Length;
}
