using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's league the same on this device and in their row in the cloud. If two devices have changed it, the
/// higher league counts.
/// </summary>
internal static class LeagueInCloud
{
    internal const string Column = ProfileColumn.League;

    /// <summary>Settings key: the league that the player's row had when this device last read or wrote it.</summary>
    private const string LastSeenKey = "CurrentLeagueInCloud";

    /// <summary>The league that a row names; <see cref="PlayerLeague.None"/> if it names none.</summary>
    internal static LeagueType ReadFrom(Row row) => PlayerLeague.Parse(row.Text(Column));

    /// <summary>The player's league has changed on this device.</summary>
    /// <param name="sent">Called when the row has the league.</param>
    internal static void Send(LeagueType league, Action? sent = null)
    {
        var change = AddToPendingChanges(league);
        PendingUpload.Send(change, outcome =>
        {
            if (outcome == Outcome.Done)
                sent?.Invoke();
        });
    }

    private static PendingChange AddToPendingChanges(LeagueType league) =>
        PendingChanges.AddForPlayer(new Row { [Column] = league.ToString() });

    /// <summary>
    /// Takes over the league of the player's row. If that names none, it gets the one of this device.
    /// </summary>
    internal static void ApplyFromRow(string nameInRow)
    {
        var league = PlayerLeague.Parse(nameInRow);
        if (league == PlayerLeague.None)
        {
            league = PlayerLeague.Own;
            Send(league);
        }

        LeagueManager.Instance.PlayerLeague.SetOwnFromCloud(league);
    }

    /// <summary>
    /// To be called before pending changes are sent to the player's row. One of them may hold a lower league than the
    /// one which another device has written there since this one last looked: then the higher one is kept.
    /// </summary>
    /// <example>
    /// This device has seen Silver in the row, and the player has gone down to Bronze here. If the row still says
    /// Silver, it gets Bronze. If it says Gold by now, Gold stays.
    /// </example>
    /// <param name="stored">The row as it is now.</param>
    internal static void KeepHigher(Row stored)
    {
        var leagueInRow = ReadFrom(stored);
        var hasOtherDeviceWritten = Settings.GetInt(LastSeenKey) != (int)leagueInRow;
        var rowWithChanges = PendingChanges.ApplyTo(stored);
        var wouldGoDown = ReadFrom(rowWithChanges) < leagueInRow;
        if (hasOtherDeviceWritten && wouldGoDown)
            AddToPendingChanges(leagueInRow);
        StoreLastSeen(stored);
    }

    /// <summary>
    /// The player's row may have got a new league from this device. Without a note it would seem to come from another.
    /// </summary>
    internal static void OnChangeWritten(PendingChange change)
    {
        if (change.Table == AccountRow.Table)
            StoreLastSeen(RowJson.Read(change.Values));
    }

    /// <summary>This device has just read or written the player's row.</summary>
    private static void StoreLastSeen(Row row)
    {
        var league = ReadFrom(row);
        if (league != PlayerLeague.None)
            Settings.SetInt(LastSeenKey, (int)league);
    }
}
