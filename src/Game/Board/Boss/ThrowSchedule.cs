namespace Pelloria.Game;

/// <summary>Says after which moves the boss throws a snowball. Every level with a boss has such a list.</summary>
public sealed class ThrowSchedule : BoardPart
{
    /// <summary>
    /// Moves after which he throws, the next one first. The last entry is an interval: with 3, 5, 4 he throws after the
    /// third and the fifth move, and then after each that 4 divides. A single 0 means no throws.
    /// </summary>
    private List<int> attackSchedule = [];

    internal bool IsEmpty => attackSchedule.Count == 0;

    /// <summary>False for a list that begins with 0.</summary>
    internal bool HasRegularThrows => !IsEmpty && attackSchedule[0] != 0;

    private bool IsLastEntryReached => attackSchedule.Count == 1;

    internal void Read(LevelDocument level) => attackSchedule = level.GetInts("BossAttackInterval2");

    /// <summary>
    /// Whether he throws after this move. If he was stunned, a throw with a move of its own comes late, and one of the
    /// interval never.
    /// </summary>
    internal bool IsDue(int move)
    {
        if (IsEmpty)
            return false;
        var next = attackSchedule[0];
        return IsLastEntryReached ? MoveIntervals.IsDue(next, move) : next <= move;
    }

    /// <summary>He has thrown. The interval at the end of the list stays.</summary>
    internal void Advance()
    {
        if (!IsLastEntryReached)
            attackSchedule.RemoveAt(0);
    }
}
