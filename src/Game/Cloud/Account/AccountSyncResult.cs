using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>What a device learns of its player's rows in the cloud, once it has told them what it knows.</summary>
/// <param name="Row">The player's present row, as it stands now.</param>
/// <param name="FormerRow">
/// The row that was the player's until now, as it was last read from the cloud. It has ended, and
/// <paramref name="Row"/> is its heir. Null if the player keeps their row.
/// </param>
/// <param name="MergedRow">
/// Another row of the player, which was merged into the one of this device, and has ended. Null if none was.
/// </param>
internal sealed record AccountSyncResult(Row Row, Row? FormerRow = null, Row? MergedRow = null)
{
    internal string Id => Row.Text(ProfileColumn.PlayerId);

    /// <summary>The player has another row than this device knew: that one has ended, and this is its heir.</summary>
    internal bool HasMovedToHeir => FormerRow is not null;

    /// <summary>Coins that the makers granted, and that have just been added. Below 0 if they took some back.</summary>
    internal int GrantedCoinCount { get; init; }
}
