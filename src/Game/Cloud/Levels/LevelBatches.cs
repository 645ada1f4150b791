using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends the results of many levels to an account at once: those that a synchronisation finds missing there, or all of
/// a player who leaves this device.
/// </summary>
internal static class LevelBatches
{
    /// <summary>The cloud takes no more rows in one request.</summary>
    private const int RowsAtOnce = 25;

    /// <summary>
    /// Sends the listed levels, 25 at a time, each batch after the one before it has arrived. If one does not, the rest
    /// is noted as unsent.
    /// </summary>
    internal static void Upload(List<int> numbers, List<LevelRecord> records)
    {
        var byNumber = records.DistinctBy(one => one.LevelNo).ToDictionary(one => one.LevelNo);
        UploadNext([.. numbers.Distinct().Where(byNumber.ContainsKey).Select(number => byNumber[number])]);
    }

    private static void UploadNext(LevelRecord[] left)
    {
        if (left.Length == 0)
            return;
        var player = UserProfile.PlayerId;
        var rows = left.Take(RowsAtOnce).Select(record => MakeRow(record, player)).ToArray();
        Online.Ask(
            "save levels",
            services => services.Tables.Put(LevelRow.Table, rows),
            answer =>
            {
                if (player != UserProfile.PlayerId)
                    return;
                if (answer.IsDone)
                    UploadNext(left[rows.Length..]);
                else
                    UnsentProgress.AddLevels(left.Select(record => record.LevelNo));
            }
        );
    }

    /// <summary>
    /// Sends an account all levels in which these records are better than its own. Runs beside the game, after the
    /// player may have left this device.
    /// </summary>
    internal static async Task Give(ITables tables, string playerId, IReadOnlyList<LevelRecord> levels)
    {
        var stored = new Dictionary<int, Row>();
        foreach (var row in await TablePages.ReadAll(tables, LevelRow.Table, playerId).ConfigureAwait(false))
            stored[row.Number(nameof(LevelRecord.LevelNo))] = row;

        var rows = levels.Where(IsNews).DistinctBy(mine => mine.LevelNo).Select(MakeBestRow);
        foreach (var batch in rows.Chunk(RowsAtOnce))
            await tables.Put(LevelRow.Table, batch).ConfigureAwait(false);

        bool IsNews(LevelRecord mine) =>
            !stored.TryGetValue(mine.LevelNo, out var theirs) || LevelRow.IsBetter(mine, theirs);

        Row MakeBestRow(LevelRecord mine)
        {
            var row = MakeRow(mine, playerId);
            if (stored.TryGetValue(mine.LevelNo, out var theirs))
                LevelRow.KeepBetterResults(row, theirs);
            return row;
        }
    }

    /// <summary>
    /// Rows that come in batches have always said "0" where a level has no type, and single ones "NA".
    /// </summary>
    private static Row MakeRow(LevelRecord record, string playerId) =>
        LevelRow.Of(record, playerId, typeIfMissing: "0");
}
