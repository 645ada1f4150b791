using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Uploads the results of a player who leaves this device: all levels in which they are better than those of the
/// account. Runs beside the game, where somebody else may play by then.
/// </summary>
internal static class LeavingPlayerLevels
{
    /// <param name="playerId">Whose account gets them.</param>
    /// <param name="levels">All records of the player.</param>
    internal static async Task Upload(ITables tables, string playerId, IReadOnlyList<LevelRecord> levels)
    {
        var stored = new Dictionary<int, Row>();
        foreach (var row in await TablePages.ReadAll(tables, LevelRow.Table, playerId).ConfigureAwait(false))
            stored[row.Number(nameof(LevelRecord.LevelNo))] = row;

        // The cloud refuses a batch with two rows for one level.
        var news = levels.Where(level => IsImprovement(level, InAccount(level))).DistinctBy(level => level.LevelNo);
        var rows = news.Select(level => MakeRow(level, InAccount(level), playerId));
        foreach (var batch in rows.Chunk(LevelBatches.RowsAtOnce))
            await tables.ReplaceRows(LevelRow.Table, batch).ConfigureAwait(false);

        Row? InAccount(LevelRecord level) => stored.GetValueOrDefault(level.LevelNo);
    }

    private static bool IsImprovement(LevelRecord level, Row? inAccount) =>
        inAccount is null || LevelRow.IsBetter(level, inAccount);

    private static Row MakeRow(LevelRecord level, Row? inAccount, string playerId)
    {
        var row = LevelBatches.MakeRow(level, playerId);
        if (inAccount is not null)
            LevelRow.KeepBetterResults(row, inAccount);
        return row;
    }
}
