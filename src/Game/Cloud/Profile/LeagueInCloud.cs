using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's league the same on this device and in their row in the cloud. Two devices may have changed it.
/// </summary>
internal static class LeagueInCloud
{
    internal const string Column = ProfileColumn.League;

    /// <summary>Settings key: the league that the player's row had when it was last heard of.</summary>
    private const string KnownKey = "CurrentLeagueInCloud";

    /// <param name="type">The player's league from now on.</param>
    /// <param name="callback">Hears of success only.</param>
    internal static void Send(LeagueType type, Action<RequestStatus>? callback = null) =>
        PendingUpload.Send(PendingChanges.AddForPlayer(new Row { [Column] = type.ToString() }), outcome =>
        {
            if (outcome == Outcome.Done)
                callback?.Invoke(RequestStatus.Success);
        });

    /// <summary>The row's league counts if it is one; otherwise the row will learn this device's.</summary>
    internal static void Take(string name)
    {
        var league = PlayerLeague.Parse(name);
        if (league == 0)
        {
            league = PlayerLeague.Own;
            Send(league);
        }

        LeagueManager.Instance.PlayerLeague.SetOwn(league);
    }

    /// <summary>
    /// If another device has changed the player's league since this one last heard of it, the higher league counts: the
    /// change that waits here may be old.
    /// </summary>
    internal static void KeepHigher(Row stored)
    {
        var (own, cloud) = (Of(PendingChanges.ApplyTo(stored)), Of(stored));
        var hasChangedElsewhere = Settings.GetInt(KnownKey) != (int)cloud;
        if (hasChangedElsewhere && cloud > own)
            PendingChanges.AddForPlayer(new Row { [Column] = cloud.ToString() });
        NoteKnown(stored);
    }

    /// <returns>0 if the row names no league.</returns>
    internal static LeagueType Of(Row row) => PlayerLeague.Parse(row.Text(Column));

    /// <summary>Notes the league that the player's row has, if it names one.</summary>
    internal static void NoteKnown(Row row)
    {
        var league = Of(row);
        if (league != 0)
            Settings.SetInt(KnownKey, (int)league);
    }
}
