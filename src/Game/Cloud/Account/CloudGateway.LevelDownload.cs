using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The second half of a synchronisation: fetches the player's levels from the cloud. <c>CloudGateway.Levels</c> then
/// compares them with those on this device.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>
    /// Fetches all of the player's levels, and compares them. Before that come the levels of rows that have ended in
    /// favour of the player's, one after the other.
    /// </summary>
    public void SyncLevels()
    {
        if (WaitsForUser(SyncLevels) || !Internet.IsReachable)
            return;
        if (KnownRows.Current.Ended is [var ended, ..])
        {
            InheritFrom(ended, done: SyncLevels);
            return;
        }

        var player = UserProfile.PlayerId;
        FetchLevels(player, levels =>
        {
            if (player != UserProfile.PlayerId)
                return;
            if (UserProfile.LastUnlockedLevel > 0)
            {
                CompareLevels(levels);
                return;
            }

            ShowSyncSuccess();
            IsSyncPending = false;
        });
    }

    /// <summary>
    /// All levels of a row. Far players have many pages, so only the one that does not come is asked for again.
    /// </summary>
    private void FetchLevels(string id, Action<List<LevelRecord>> done)
    {
        List<LevelRecord> levels = [];
        FetchPage(from: null);

        void FetchPage(Row? from, int retries = 0) =>
            Online.Ask(
                "load levels",
                async services =>
                {
                    var page = await services
                        .Tables.Query(LevelRow.Table, null, new Row { [IdColumn] = id }, from)
                        .ConfigureAwait(false);
                    return (Levels: page.Rows.Select(LevelRow.Read).ToArray(), page.Next);
                },
                answer =>
                {
                    if (this == null)
                        return;
                    if (answer.IsDone)
                        TakePage(answer.Value.Levels, answer.Value.Next);
                    else if (retries < MaxRetries && Internet.IsReachable)
                        FetchPage(from, retries + 1);
                    else
                        EndWait(LoginWait);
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
