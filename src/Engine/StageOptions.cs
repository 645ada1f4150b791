namespace Pelloria.Engine;

/// <summary>
/// How a stage is made. The running game adds its data folder; tests set their own clock, seed and folders.
/// </summary>
public sealed record StageOptions
{
    /// <summary>Repeats the same draws each time; without one they are always others.</summary>
    public int? Seed { get; init; }

    public DeviceClock Clock { get; init; } = new();

    /// <summary>Where settings and profile are kept; without one they live in memory only.</summary>
    public string? DataFolder { get; init; }

    /// <summary>
    /// Without a data folder, files are not even kept in memory: quicker, for those who play a single level and look at
    /// its end.
    /// </summary>
    public bool DiscardsFiles { get; init; }

    /// <summary>An exception in game code fails the step instead of only being logged.</summary>
    public bool Strict { get; init; }

    /// <summary>For tests: a fixed clock, a fixed seed, and every fault counts.</summary>
    public static StageOptions Test => new()
    {
        Seed = 1,
        Clock = new SteppedClock(new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc)),
        Strict = true,
    };
}
