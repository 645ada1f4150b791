using System.Globalization;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>
/// Steps of a random test, in which the player rises in the leagues and takes part in tournaments. When the cloud has
/// confirmed a step, it is noted in <see cref="expectedAtEnd"/>: from then on it must not get lost.
/// </summary>
public sealed partial class OnePlayerHistory
{
    private void Compete(Random chance)
    {
        if (UserProfile.PlayerId.Length == 0)
            return;
        if (chance.Next(3) == 0 && LeagueManager.Instance.League < LeagueType.Ruby)
            RiseInLeagues();
        else
            JoinTournament(chance.Next(1, 1000));
    }

    private void RiseInLeagues()
    {
        var leagues = LeagueManager.Instance;
        var reached = leagues.League + 1;
        Story.Add($"rises to {reached}");
        leagues.PlayerLeague.MoveTo(reached);
        LeagueInCloud.Send(reached, sent: () => expectedAtEnd.RoseTo(reached));
    }

    private void JoinTournament(int number)
    {
        Story.Add($"takes part in tournament {number}");
        var place = new LeaguePlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = number.ToString(CultureInfo.InvariantCulture),
            TournamentName = "Blast",
            League = LeagueManager.Instance.League.ToString(),
            StartTime = "2026-01-05 06:00:00",
            EndTime = "2036-01-05 06:00:00",
            SlotTime = "1",
            Slot = 1,
        };
        NewLeaguePlace.Insert(place, outcome =>
        {
            if (outcome == Outcome.Done)
                expectedAtEnd.Joined(number);
        });
    }

    /// <returns>Numbers of the tournaments in which the cloud knows the player.</returns>
    private static List<int> ReadTournaments()
    {
        var player = new Row { ["Unique_Id"] = UserProfile.PlayerId };
        var request = Online.Current.Services.Tables.Query("PL_Tournamentslot", index: null, player);
        var rows = request.GetAwaiter().GetResult().Rows;
        return [.. rows.Select(row => int.Parse(row.Text("Tournament_Id"), CultureInfo.InvariantCulture))];
    }
}
