using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends the results of many levels to an account at once: those that a synchronisation finds missing there, or all of
/// a player who leaves this device.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>The cloud takes no more rows in one request.</summary>
    private const int RowsAtOnce = 25;

    /// <summary>
    /// Sends the listed levels, 25 at a time, each batch after the one before it has arrived. If one does not, the rest
    /// is noted as unsent.
    /// </summary>
    public void UploadLevels(List<int> numbers, List<LevelRecord> records)
    {
        var byNumber = records.DistinctBy(one => one.LevelNo).ToDictionary(one => one.LevelNo);
        UploadNextLevels([.. numbers.Distinct().Where(byNumber.ContainsKey).Select(number => byNumber[number])]);
    }

    private void UploadNextLevels(LevelRecord[] left)
    {
        if (left.Length == 0)
            return;
        var player = UserProfile.PlayerId;
        var rows = left.Take(RowsAtOnce)
            .Select(record => new Row(RowOf(record, typeIfMissing: "0"))
            {
                [IdColumn] = player,
                ["LevelNo"] = record.LevelNo,
            })
            .ToArray();
        Online.Ask(
            "save levels",
            services => services.Tables.Put(LevelTable, rows),
            answer =>
            {
                if (this == null || player != UserProfile.PlayerId)
                    return;
                if (answer.IsDone)
                    UploadNextLevels(left[rows.Length..]);
                else
                    unsent.AddLevels(left.Select(record => record.LevelNo));
            }
        );
    }

    /// <summary>Gives the row all levels in which these records are better. Runs beside the game.</summary>
    private static async Task GiveLevels(ITables tables, string id, IReadOnlyList<LevelRecord> levels)
    {
        var stored = new Dictionary<int, LevelRecord>();
        foreach (var row in await RowsOf(tables, LevelTable, id).ConfigureAwait(false))
            stored[row.Number("LevelNo")] = ReadLevel(row);

        var rows = levels
            .Where(IsBetter)
            .DistinctBy(mine => mine.LevelNo)
            .Select(mine => new Row(RowOf(mine, typeIfMissing: "0"))
            {
                [IdColumn] = id,
                ["LevelNo"] = mine.LevelNo,
                ["LevelScore"] = Math.Max(mine.LevelScore, stored.GetValueOrDefault(mine.LevelNo)?.LevelScore ?? 0),
                ["LevelStar"] = Math.Max(mine.LevelStar, stored.GetValueOrDefault(mine.LevelNo)?.LevelStar ?? 0),
            });
        foreach (var batch in rows.Chunk(RowsAtOnce))
            await tables.Put(LevelTable, batch).ConfigureAwait(false);

        bool IsBetter(LevelRecord mine) =>
            stored.GetValueOrDefault(mine.LevelNo) is not { } theirs
            || theirs.LevelScore < mine.LevelScore
            || theirs.LevelStar < mine.LevelStar;
    }
}
