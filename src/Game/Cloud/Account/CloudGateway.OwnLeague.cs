using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Keeps the player's league the same on this device and in their row in the cloud. Two devices may have changed it.
/// </summary>
public sealed partial class CloudGateway
{
    private const string LeagueColumn = "CurrentLeague";

    /// <summary>Settings key: the league that the player's row had when it was last heard of.</summary>
    private const string LeagueInCloudKey = "CurrentLeagueInCloud";

    /// <summary>The row's league counts if it is one; otherwise the row will learn this device's.</summary>
    private void TakeLeague(string name)
    {
        var league = LeagueManager.ParseLeague(name);
        if (league == 0)
        {
            league = LeagueManager.OwnLeague;
            SendLeague(league);
        }

        LeagueManager.Instance.SetOwnLeague(league);
    }

    /// <summary>
    /// If another device has changed the player's league since this one last heard of it, the higher league counts: the
    /// change that waits here may be old.
    /// </summary>
    private static void KeepHigherLeague(Row stored)
    {
        var (own, cloud) = (LeagueIn(WithPendingChanges(stored)), LeagueIn(stored));
        var hasChangedElsewhere = Settings.GetInt(LeagueInCloudKey) != (int)cloud;
        if (hasChangedElsewhere && cloud > own)
            AddPlayerChange(new Row { [LeagueColumn] = cloud.ToString() });
        NoteLeagueInCloud(stored);
    }

    /// <returns>0 if the row names no league.</returns>
    private static LeagueType LeagueIn(Row row) => LeagueManager.ParseLeague(row.Text(LeagueColumn));

    /// <summary>Notes the league that the player's row has, if it names one.</summary>
    private static void NoteLeagueInCloud(Row row)
    {
        var league = LeagueIn(row);
        if (league != 0)
            Settings.SetInt(LeagueInCloudKey, (int)league);
    }
}
