namespace Pelloria.Game;

/// <summary>
/// Sends again what is noted in <see cref="UnsentProgress"/>, as it has not arrived in the cloud.
/// </summary>
internal static class UnsentUpload
{
    /// <summary>How many requests for single levels may be on their way together.</summary>
    private const int MostUnsentAtOnce = 25;

    /// <summary>Sends each level by itself, so that a lost request holds up only one.</summary>
    internal static void Send()
    {
        foreach (var level in UnsentProgress.Levels.Take(MostUnsentAtOnce).ToArray())
        {
            if (LevelRecords.Find(level) is { } record)
                LevelUpload.Save(record, retries: RetryingRequest.MaxRetries);
            else
                UnsentProgress.RemoveLevel(level);
        }

        if (UnsentProgress.IsProfileUnsent)
            ProfileUpload.Update();
    }
}
