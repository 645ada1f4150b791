namespace Pelloria.Platform;

/// <summary>
/// Where the file of a <see cref="World"/> lies, and what the world asks the game. The defaults make one that lives in
/// memory only.
/// </summary>
public sealed record WorldOptions
{
    /// <summary>The world's file; without one it lives in memory only.</summary>
    public string? File { get; init; }

    /// <summary>The folder "content/online".</summary>
    public required string Content { get; init; }

    /// <summary>The folder with the plans of events; null for "season" in <see cref="Content"/>.</summary>
    public string? Plans { get; init; }

    /// <summary>The device's clock, in UTC: events and neighbours follow it.</summary>
    public Func<DateTime> Clock { get; init; } = static () => DateTime.UtcNow;

    public Action<string> Log { get; init; } = static _ => { };

    /// <summary>
    /// What letters say, by id, in the player's language; may be asked on any thread. Empty where nobody knows.
    /// </summary>
    public Func<string, string> GetText { get; init; } = static _ => "";

    /// <summary>How many levels the game has; friends climb no further. The default is enough for tests.</summary>
    public Func<int> LevelCount { get; init; } = static () => 40;

    /// <summary>
    /// The scores of a level's three stars, from which friends' scores are made up. Asked on a worker thread.
    /// </summary>
    public Func<int, IReadOnlyList<int>> StarScores { get; init; } = static _ => [10000, 30000, 50000];

    /// <summary>How far the player's clock is ahead of UTC: neighbours live by it. Asked on a worker thread.</summary>
    public Func<TimeSpan> UtcOffset { get; init; } = static () => TimeSpan.Zero;

    /// <summary>Most rows on a page; 0 for as many as usual. Asked for each page.</summary>
    public Func<int> PageSize { get; init; } = static () => 0;
}
