namespace Pelloria.Game;

/// <summary>What a <see cref="BigWorm"/> can do while nobody hits it.</summary>
/// <param name="Trigger">Starts the animation in the figure.</param>
/// <param name="ChanceWithMusic">In percent, like the other one. Those of all clips add up to 100.</param>
/// <param name="ChanceWithoutMusic">Once a hit has ended the music.</param>
internal sealed record BigWormIdleClip(
    string Trigger,
    float ChanceWithMusic,
    float ChanceWithoutMusic,
    Func<BigWormSounds, string>? Sound = null
)
{
    public static readonly BigWormIdleClip Sleeping = new("sleeping", 3, 3);

    public static readonly BigWormIdleClip Music = new("music", 5, 0);

    private static readonly BigWormIdleClip[] All =
    [
        new("idle", 52, 55),
        new("eyeBlink", 22, 24),
        new("seeRight", 3, 3),
        new("seeLeft", 3, 3),
        Sleeping,
        new("yawn", 3, 3),
        new("afraid", 3, 3, sounds => sounds.Afraid),
        new("happy", 3, 3, sounds => sounds.BadLaugh),
        new("laugh", 3, 3, sounds => sounds.Giggle),
        Music,
    ];

    public static BigWormIdleClip PickRandom(bool hasLostMusic)
    {
        List<float> chances = [.. All.Select(clip => hasLostMusic ? clip.ChanceWithoutMusic : clip.ChanceWithMusic)];
        return All[Choice.Pick([.. Enumerable.Range(0, All.Length)], chances) ?? 0];
    }
}
