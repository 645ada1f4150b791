namespace Pelloria.Game;

/// <summary>
/// From which files the levels of the tournament over five or ten levels are read. "Level-3_5-p1-s2" is the third of
/// five levels, from set 1 ("p1") of tier 2 ("s2").
/// </summary>
public sealed class TournamentLevelFiles
{
    /// <summary>
    /// There are files for this many sets in each tier. EventPlace.Number in the workshop has no room for more.
    /// </summary>
    internal const int LastSet = 2;

    /// <summary>From 1: the tier of the levels, see <see cref="TournamentLevelTier"/>.</summary>
    public int Tier { get; private set; } = 1;

    /// <summary>From 1: the set of levels within the tier.</summary>
    public int Set { get; private set; } = 1;

    /// <summary>
    /// Called when a tournament begins or goes on. The developer panel and the level editor may choose others.
    /// </summary>
    internal void Choose(int tier, int set) => (Tier, Set) = (tier, set);

    /// <summary>
    /// Falls back to the last set that has levels, if the makers have named a later one. From then on reports name it,
    /// too.
    /// </summary>
    internal void KeepToSetWithLevels() => Set = Math.Min(Set, LastSet);
}
