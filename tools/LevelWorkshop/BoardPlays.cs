using Pelloria.Tools.LevelCheck;

namespace Pelloria.Tools.LevelWorkshop;

/// <summary>What two players have done on a board with the longest limit. More plays may follow.</summary>
/// <param name="Simple">Plays of <see cref="Skill.Simple"/>.</param>
/// <param name="Good">Plays of <see cref="Skill.Good"/>.</param>
internal sealed record BoardPlays(List<PlayResult> Simple, List<PlayResult> Good)
{
    internal static readonly BoardPlays None = new([], []);

    internal bool HasFault => Simple.Concat(Good).Any(play => play.Fault is not null);
}
