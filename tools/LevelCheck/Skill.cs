namespace Pelloria.Tools.LevelCheck;

/// <summary>How well a <see cref="Player"/> plays. In a level of skill, the good one wins clearly more often.</summary>
/// <param name="Overlooked">The share of possible moves that the player does not see, from 0 to 1.</param>
/// <param name="Misjudged">How far off the worth of a move may be taken, as a share of it.</param>
public sealed record Skill(double Overlooked, double Misjudged)
{
    public static readonly Skill Simple = new(Overlooked: 0.6, Misjudged: 0.6),
        Good = new(Overlooked: 0, Misjudged: 0.05);
}
