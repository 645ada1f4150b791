using System.Globalization;
using Pelloria.Game;
using Pelloria.Platform;

namespace Pelloria.Tools.DeviceHistories;

/// <summary>How the player rises in the leagues, and takes part in tournaments.</summary>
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
        // Until the cloud has confirmed it, it may get lost.
        LeagueInCloud.Send(reached, sent: () => expected.RoseTo(reached));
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
                expected.Joined(number);
        });
    }

    /// <returns>Numbers of the tournaments in which the cloud knows the player.</returns>
    private static List<int> ReadTournaments()
    {
        var answer = Online.Current.Services.Tables.Query(
            "PL_Tournamentslot",
            null,
            new Row { ["Unique_Id"] = UserProfile.PlayerId }
        );
        return
        [
            .. answer
                .GetAwaiter()
                .GetResult()
                .Rows.Select(row => int.Parse(row.Text("Tournament_Id"), CultureInfo.InvariantCulture)),
        ];
    }
}
