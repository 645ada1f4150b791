namespace Pelloria.Game;

/// <summary>
/// From which files the levels of the tournament over five or ten levels are read: "Level-3_5-p1-s2" is the third of
/// five, from set 1 of tier 2.
/// </summary>
public sealed partial class LevelTournamentManager
{
    /// <summary>
    /// The tier of the levels, for players who have come about as far. It is in the names of their files.
    /// </summary>
    public int CurrentTier { get; private set; } = 1;

    /// <summary>The set of levels within the tier; in the names of their files, too.</summary>
    public int CurrentSet { get; private set; } = 1;

    /// <summary>
    /// Chooses the files of the levels. The developer panel may choose others than those of the running tournament.
    /// </summary>
    internal void PlayLevelsOf(int tier, int set) => (CurrentTier, CurrentSet) = (tier, set);

    /// <summary>
    /// Falls back to the last set that has levels, if the makers have named a later one. From then on reports name it,
    /// too.
    /// </summary>
    internal void KeepToSetWithLevels()
    {
        const int lastSet = 2;
        CurrentSet = Math.Min(CurrentSet, lastSet);
    }
}
