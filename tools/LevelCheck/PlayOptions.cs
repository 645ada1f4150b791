using Pelloria.Engine;

namespace Pelloria.Tools.LevelCheck;

/// <summary>How a level is played.</summary>
public sealed record PlayOptions
{
    public static readonly PlayOptions Default = new();

    public Skill Skill { get; init; } = Skill.Simple;

    /// <summary>
    /// Moves in place of those that the level gives; seconds, for a level against the clock. null leaves it as it is.
    /// </summary>
    public int? Limit { get; init; }

    /// <summary>The play ends before the first move: enough to see whether a board waits for it.</summary>
    public bool OnlyStarts { get; init; }

    /// <summary>A won play ends with the last goal. That is quicker, but its score and stars are not final.</summary>
    public bool SkipsClosing { get; init; }

    /// <summary>Makes what takes the sounds of the play; null for a silent one.</summary>
    public Func<Stage, ISoundOutput>? Listen { get; init; }
}
