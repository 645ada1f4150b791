using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends the result of a level to the player's account after it was played. What does not arrive is noted in
/// <see cref="UnsentProgress"/>, and <see cref="CatchUp"/> has it sent again.
/// </summary>
internal static class LevelUpload
{
    /// <summary>Tells the account that a level was played. A better result from another device stays there.</summary>
    internal static void Update(LevelRecord record)
    {
        CloudGateway.Instance.Note($"UpdateLevel {record.LevelNo}");
        Send();

        void Send()
        {
            if (!Internet.IsReachable)
                UnsentProgress.AddLevels(record.LevelNo);
            if (CloudAccess.IsAvailable && !CloudAccess.WaitsForUser(Send) && !PlayerIdentity.WaitsForId(Send))
                Save(record, looksFirst: true);
        }
    }

    /// <summary>
    /// Writes the row of a level that the cloud does not know yet. Only other editions of the game need this.
    /// </summary>
    internal static void Insert(LevelRecord record)
    {
        if (Internet.IsReachable && !CloudAccess.WaitsForUser(() => Insert(record)))
            Save(record, looksFirst: false);
    }

    /// <summary>Writes the row of a level, and notes it as unsent if that fails.</summary>
    /// <param name="record">Of this device.</param>
    /// <param name="looksFirst">Looks at the row that is there, and keeps its results where they are better.</param>
    /// <param name="retries">How often to ask again if no answer comes.</param>
    internal static void Save(LevelRecord record, bool looksFirst, int retries = 0)
    {
        if (ErasureRequest.IsDue)
            return;
        var key = LevelRow.KeyOf(UserProfile.PlayerId, record.LevelNo);
        var row = LevelRow.Of(record, UserProfile.PlayerId, typeIfMissing: CloudRow.MissingText);
        RepeatedRequest.Ask(
            "save level",
            async services =>
            {
                var stored = looksFirst ? await services.Tables.Load(LevelRow.Table, key).ConfigureAwait(false) : null;
                if (stored is null)
                {
                    LevelRow.FillOwnColumns(row);
                }
                else
                {
                    LevelRow.KeepBetterResults(row, stored);
                    LevelRow.KeepStoredSessions(row);
                }

                await services.Tables.Save(LevelRow.Table, row).ConfigureAwait(false);
                return true;
            },
            DeviceHandover.IfSamePlayer<Answer<bool>>(TakeAnswer),
            retries
        );

        void TakeAnswer(Answer<bool> answer)
        {
            if (!answer.IsDone)
                UnsentProgress.AddLevels(record.LevelNo);
            // The player may have done better while this result was on its way, and that one may not have arrived:
            // then the level stays noted.
            else if (!HasBetterResultThan(row, record.LevelNo))
                UnsentProgress.NoteLevelArrived(record.LevelNo);
        }
    }

    /// <summary>Whether this device knows a better result than the row that was sent.</summary>
    private static bool HasBetterResultThan(Row sent, int level) =>
        LevelRecords.Find(level) is { } latest && LevelRow.IsBetter(latest, sent);
}
