using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends the results of many levels at once, which a synchronisation has found missing in the account.
/// </summary>
internal static class LevelBatches
{
    /// <summary>The cloud takes no more rows in one request.</summary>
    internal const int RowsAtOnce = CheckedTables.MaxRows;

    /// <summary>
    /// Sends the listed levels in batches, each batch after the one before it has arrived. If one does not, the rest
    /// is noted as unsent.
    /// </summary>
    /// <param name="numbers">Levels without a record are left out.</param>
    internal static void Upload(List<int> numbers, List<LevelRecord> records)
    {
        var byNumber = records.DistinctBy(one => one.LevelNo).ToDictionary(one => one.LevelNo);
        var known = numbers.Distinct().Where(byNumber.ContainsKey);
        UploadNext([.. known.Select(number => byNumber[number])]);
    }

    private static void UploadNext(LevelRecord[] left)
    {
        if (left.Length == 0)
            return;
        var player = UserProfile.PlayerId;
        var rows = left.Take(RowsAtOnce).Select(record => MakeRow(record, player)).ToArray();
        Online.Send(
            "save levels",
            services => services.Tables.ReplaceRows(LevelRow.Table, rows),
            answer =>
            {
                // A player who leaves has all levels sent, and one who gets a new id has all compared anew.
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
    /// Rows that come in batches have always said "0" where a level has no type, and single ones "NA".
    /// </summary>
    internal static Row MakeRow(LevelRecord record, string playerId) =>
        LevelRow.FromRecord(record, playerId, typeIfMissing: "0");
}
