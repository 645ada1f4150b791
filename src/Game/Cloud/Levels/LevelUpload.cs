using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Sends the record of a level to the player's account, after it was played or has opened. What does not arrive is
/// noted in <see cref="UnsentProgress"/>, and <see cref="CatchUp"/> has it sent again.
/// </summary>
internal static class LevelUpload
{
    /// <summary>
    /// Tells the account that a level was played, or has opened. A better result from another device stays there.
    /// </summary>
    internal static void Update(LevelRecord record)
    {
        CloudGateway.Instance.RecordCall($"UpdateLevel {record.LevelNo}");
        Send();

        void Send()
        {
            if (!Internet.IsReachable)
            {
                UnsentProgress.AddLevels(record.LevelNo);
                return;
            }

            if (!GameSwitches.IsCloudEnabled)
                return;
            // Both make this call again later. If no id can be had now, the first synchronisation sends the level.
            if (CloudAccess.DeferUntilSessionOpens(Send) || PlayerIdentity.DeferUntilIdKnown(Send))
                return;
            Save(record);
        }
    }

    /// <summary>Writes the row of a level, and notes it as unsent if that fails.</summary>
    /// <param name="record">Of this device.</param>
    /// <param name="retries">How often to ask again if no answer comes.</param>
    internal static void Save(LevelRecord record, int retries = 0)
    {
        // Once a player's data is to be erased, nothing more is sent.
        if (ErasureRequest.IsDue)
            return;

        var key = LevelRow.KeyOf(UserProfile.PlayerId, record.LevelNo);
        var row = LevelRow.FromRecord(record, UserProfile.PlayerId);
        RetryingRequest.Send(
            "save level",
            async services =>
            {
                await MergeAndWrite(services.Tables, key, row).ConfigureAwait(false);
                return true;
            },
            DeviceHandover.OnlyForSamePlayer<Answer<bool>>(TakeAnswer),
            retries
        );

        void TakeAnswer(Answer<bool> answer)
        {
            if (!answer.IsDone)
                UnsentProgress.AddLevels(record.LevelNo);
            // The player may have done better while this result was on its way, and that one may not have arrived:
            // then the level stays noted.
            else if (!HasBetterResultThan(row, record.LevelNo))
                UnsentProgress.MarkLevelSent(record.LevelNo);
        }
    }

    /// <summary>Writes a row over the one that is stored, if there is one, and keeps what is better there.</summary>
    private static async Task MergeAndWrite(ITables tables, Row key, Row row)
    {
        var stored = await tables.Load(LevelRow.Table, key).ConfigureAwait(false);
        if (stored is null)
        {
            LevelRow.AddDeviceColumns(row);
        }
        else
        {
            LevelRow.KeepBetterResults(row, stored);
            LevelRow.LeaveOutSessions(row);
        }

        await tables.Save(LevelRow.Table, row).ConfigureAwait(false);
    }

    /// <summary>Whether this device knows a better result than the row that was sent.</summary>
    private static bool HasBetterResultThan(Row sent, int level) =>
        LevelRecords.Find(level) is { } latest && LevelRow.IsBetter(latest, sent);
}
