namespace Pelloria.Game;

/// <summary>
/// Lets cookies and locker cakes set out for their goals one after the other, as if they stood in a line. Each takes
/// the next place, and the higher its number, the longer it waits.
/// </summary>
public sealed class DepartureQueue : BoardPart
{
    /// <summary>How many have set out in this move.</summary>
    [field: PerMove]
    internal int Length { get; private set; }

    /// <returns>The place of the new one, from 1.</returns>
    internal int TakePlace() => ++Length;
}
