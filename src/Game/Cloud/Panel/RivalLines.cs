using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The part of <see cref="PeopleSection"/> about the league tournament that runs: it lists who competes in one of the
/// leagues, and a button leads to the next one.
/// </summary>
/// <param name="changed">Called when an answer has come.</param>
internal sealed class RivalLines(Action changed)
{
    private const string NoTournament = "none";

    private static readonly string[] Leagues = ["Bronze", "Silver", "Gold", "Emerald", "Ruby"];

    private IReadOnlyList<Row> rivals = [];
    private string nameOfTournament = NoTournament;

    /// <summary>Which of the <see cref="Leagues"/> is shown, as its place in that list.</summary>
    private int league;

    /// <summary>Looks for the tournament, and then for the players in it.</summary>
    internal void Refresh()
    {
        var now = WorldTime.Write(Clock.UtcNow);
        Test[] isRunning = [new("StartDate", Comparison.AtMost, now), new("EndDate", Comparison.Above, now)];
        Online.Send(
            "running league",
            services => services.Tables.Scan(TournamentTables.Leagues, from: null, isRunning),
            answer =>
            {
                if (answer.Value?.Rows is not [var row, ..])
                {
                    (nameOfTournament, rivals) = (NoTournament, []);
                    changed();
                    return;
                }

                nameOfTournament = row.Text("TournamentName");
                LookAtRivals(row.Text("StartDate"));
            }
        );
    }

    private void LookAtRivals(string startOfTournament)
    {
        // The players of a league are divided into slots. All rivals on this machine are in the first one.
        var key = new Row
        {
            ["SlotTime"] = TournamentTables.SlotTimeOf(slot: 1, startOfTournament),
            ["League"] = Leagues[league],
        };
        Online.Send(
            "rivals",
            services => services.Tables.Query(TournamentTables.LeaguePlaces, LeaguePlayers.SlotIndex, key),
            answer =>
            {
                rivals = answer.Value?.Rows ?? [];
                changed();
            }
        );
    }

    internal IEnumerable<DeveloperLine> Lines()
    {
        var title = $"{nameOfTournament}, {Leagues[league]} league, {rivals.Count} players";
        yield return new DeveloperLine(title, "next", ChooseNextLeague);
        foreach (var (index, row) in rivals.OrderByDescending(row => row.Number("Score")).Index())
            yield return new DeveloperLine($"   {index + 1}. {row.Text("UserName")}: {row.Number("Score")}");
    }

    /// <summary>
    /// The panel calls <see cref="Refresh"/> after each tap, which fetches the rivals of this league.
    /// </summary>
    private void ChooseNextLeague() => league = (league + 1) % Leagues.Length;
}
