namespace Pelloria.Engine;

/// <summary>A note of a tune, in seconds.</summary>
/// <param name="Length">0 for as long as each voice sounds by itself.</param>
/// <param name="Frequency">In Hz, or <see cref="SoundRecipe.OwnPitch"/>.</param>
internal readonly record struct SoundNote(
    List<SoundVoice> Instrument,
    float Start,
    float Length,
    float Frequency,
    float Volume
);

/// <summary>The answer of a room.</summary>
/// <param name="Share">Its loudness beside the sound itself.</param>
/// <param name="Seconds">Until it has died away.</param>
internal sealed record SoundRoom(float Share, float Seconds);

/// <summary>Repeats of a sound.</summary>
/// <param name="Gap">Seconds from one to the next.</param>
/// <param name="Share">Loudness of each, as a share of the one before.</param>
internal sealed record SoundEcho(float Gap, float Share);

/// <summary>
/// A recipe file as data: instruments made of voices, and what they play. The format is described in
/// content/sounds/README.md.
/// </summary>
public sealed class SoundRecipe
{
    /// <summary>
    /// The frequency of a note that has none: each voice sounds at the pitch that is written with it.
    /// </summary>
    internal const float OwnPitch = 0;

    internal SoundRecipe() { }

    /// <summary>Loudest point of the finished clip in decibels: 0 is full scale, and -6 half of it.</summary>
    public float Level { get; internal set; } = -6;

    /// <summary>How many versions there are, for what is heard all the time.</summary>
    public int Takes { get; internal set; } = 1;

    /// <summary>The end runs into the beginning, as music does.</summary>
    public bool Loop { get; internal set; }

    internal SoundRoom? Room { get; set; }

    internal SoundEcho? Echo { get; set; }

    /// <summary>The voices of each instrument by its name; those above all instruments have the empty name.</summary>
    internal Dictionary<string, List<SoundVoice>> Instruments { get; } = [];

    internal List<SoundNote> Notes { get; } = [];

    /// <summary>Seconds of one round of the tune; 0 for a recipe without one.</summary>
    internal float RoundLength { get; set; }

    /// <summary>What is wrong is reported and left out; the rest of the recipe still sounds.</summary>
    /// <param name="text">What is in the file.</param>
    /// <param name="file">Its name for messages.</param>
    /// <param name="report">Hears of damaged lines.</param>
    /// <param name="findRecipe">Finds other recipes whose instruments are used.</param>
    public static SoundRecipe Parse(
        string text,
        string file,
        Action<string> report,
        Func<string, SoundRecipe?> findRecipe
    ) => new RecipeReader(file, report, findRecipe).Read(text);
}
