using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The second half of a synchronisation: fetches the player's levels from the cloud. <see cref="LevelComparison"/> then
/// compares them with those on this device.
/// </summary>
internal static class LevelDownload
{
    /// <summary>
    /// Fetches all of the player's levels, and has them compared. If other rows of the player have ended, their levels
    /// are brought along before that, one row after the other.
    /// </summary>
    internal static void Sync()
    {
        if (CloudAccess.WaitsForSession(Sync) || !Internet.IsReachable)
            return;
        if (KnownRows.Current.ToInherit is [var ended, ..])
        {
            EndedRowProgress.BringAlong(ended, done: Sync);
            return;
        }

        var player = UserProfile.PlayerId;
        Fetch(player, levels =>
        {
            if (player != UserProfile.PlayerId)
                return;
            if (UserProfile.LastUnlockedLevel > 0)
            {
                LevelComparison.Compare(levels);
                return;
            }

            // The player has no progress on this device yet, so there is nothing to compare.
            SyncSigns.Instance.ShowSuccess();
            SyncState.Skip();
        });
    }

    /// <summary>
    /// Fetches all levels of a row. Far players have many pages, so only a page that does not come is asked for again.
    /// If one never comes, nothing is done: <see cref="CatchUp"/> begins the synchronisation anew.
    /// </summary>
    internal static void Fetch(string id, Action<List<LevelRecord>> done)
    {
        List<LevelRecord> levels = [];
        FetchPage(from: null);

        void FetchPage(Row? from, int retries = 0) =>
            Online.Ask(
                "load levels",
                async services =>
                {
                    var page = await services
                        .Tables.Query(LevelRow.Table, index: null, new Row { [CloudRow.IdColumn] = id }, from)
                        .ConfigureAwait(false);
                    return (Levels: page.Rows.Select(LevelRow.Read).ToArray(), page.Next);
                },
                answer =>
                {
                    if (answer.IsDone)
                        TakePage(answer.Value.Levels, answer.Value.Next);
                    else if (retries < RepeatedRequest.MaxRetries && Internet.IsReachable)
                        FetchPage(from, retries + 1);
                    else
                        // Somebody who has just logged in waits for their levels behind a sign.
                        CloudWait.Instance.End(CloudWait.Login);
                }
            );

        void TakePage(LevelRecord[] page, Row? next)
        {
            levels.AddRange(page);
            if (next is not null)
                FetchPage(next);
            else
                done(levels);
        }
    }
}
