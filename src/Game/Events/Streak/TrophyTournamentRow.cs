using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Announces an event for wins in a row, with a reward for each of its three crowns.</summary>
public sealed class TrophyTournamentRow : NumberedEventRow
{
    /// <summary>Players beyond this level of the road take no part; 0 for no limit.</summary>
    [Column("UptoLevels")]
    public int LastLevel;
}
