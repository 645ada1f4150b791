using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Fetches all levels of a player's row from the cloud, a page after the other. Players who have come far have many
/// pages, so only a page that does not come is asked for again.
/// </summary>
internal sealed class LevelPages
{
    private readonly string playerId;
    private readonly Action<List<LevelRecord>> done;
    private readonly Action<Outcome> failed;
    private readonly List<LevelRecord> levels = [];

    private LevelPages(string playerId, Action<List<LevelRecord>> done, Action<Outcome> failed) =>
        (this.playerId, this.done, this.failed) = (playerId, done, failed);

    /// <param name="playerId">The row's id.</param>
    /// <param name="done">Gets the levels. Neither this nor the next is called once somebody else plays.</param>
    /// <param name="failed">Called instead if a page never comes; hears why.</param>
    internal static void Fetch(string playerId, Action<List<LevelRecord>> done, Action<Outcome> failed) =>
        new LevelPages(playerId, done, failed).FetchPage(from: null);

    /// <param name="from">Where the page before it has ended; null for the first one.</param>
    private void FetchPage(Row? from, int retries = RetryingRequest.MaxRetries) =>
        Online.Send(
            "load levels",
            services => LoadPage(services.Tables, from),
            DeviceHandover.OnlyForSamePlayer<Answer<(LevelRecord[] Levels, Row? Next)>>(answer =>
            {
                if (answer.IsDone)
                    TakePage(answer.Value.Levels, answer.Value.Next);
                else if (retries > 0 && Internet.IsReachable)
                    FetchPage(from, retries - 1);
                else
                    failed(answer.Outcome);
            })
        );

    /// <summary>Runs beside the game.</summary>
    private async Task<(LevelRecord[] Levels, Row? Next)> LoadPage(ITables tables, Row? from)
    {
        var key = new Row { [CloudRow.IdColumn] = playerId };
        var page = await tables.Query(LevelRow.Table, index: null, key, from).ConfigureAwait(false);
        return ([.. page.Rows.Select(LevelRow.ToRecord)], page.Next);
    }

    private void TakePage(LevelRecord[] page, Row? next)
    {
        levels.AddRange(page);
        if (next is not null)
            FetchPage(next);
        else
            done(levels);
    }
}
