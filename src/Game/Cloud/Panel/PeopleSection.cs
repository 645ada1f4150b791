using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Shows developers the player's friends and their levels, what friends have sent, and the rivals in the running league
/// tournament.
/// </summary>
public sealed class PeopleSection : DeveloperSection
{
    private static readonly string[] Leagues = ["Bronze", "Silver", "Gold", "Emerald", "Ruby"];

    private readonly Dictionary<string, int> levels = [];
    private IReadOnlyList<Person> friends = [];
    private IReadOnlyList<FriendRequest> requests = [];
    private IReadOnlyList<Row> rivals = [];

    private string nameOfTournament = "none";

    /// <summary>Which of the <see cref="Leagues"/> is shown, as its place in that list.</summary>
    private int league;

    public override string Title => "People";

    public override int Place => 3;

    public override void Look()
    {
        Online.Ask(
            "friends",
            services => services.Friends.Friends(),
            answer =>
            {
                friends = answer.Value ?? [];
                foreach (var friend in friends)
                    AskForLevel(friend);
                Changed();
            }
        );
        Online.Ask(
            "what friends sent",
            services => services.Friends.Requests(),
            answer => requests = answer.Value ?? []
        );
        LookAtLeague();
    }

    /// <summary>Looks for the league tournament that runs, and for the rivals in it.</summary>
    private void LookAtLeague()
    {
        var now = WorldTime.Write(Clock.Utc);
        Test[] isRunning = [new("StartDate", Comparison.AtMost, now), new("EndDate", Comparison.Above, now)];
        Online.Ask(
            "running league",
            services => services.Tables.Scan(TournamentTables.Leagues, from: null, isRunning),
            answer =>
            {
                if (answer.Value?.Rows is not [var row, ..])
                    return;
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
        Online.Ask(
            "rivals",
            services => services.Tables.Query(TournamentTables.LeaguePlaces, LeaguePlayers.SlotIndex, key),
            answer =>
            {
                rivals = answer.Value?.Rows ?? [];
                Changed();
            }
        );
    }

    public override IEnumerable<DeveloperLine> Lines()
    {
        var me = Online.Current.Services.Friends.Me;
        yield return me is null
            ? new DeveloperLine("Nobody is logged in", "log in", () => FacebookManager.Instance.Login())
            : new DeveloperLine($"{me.Name} is logged in", "log out", () => FacebookManager.Instance.Logout());
        foreach (var friend in friends)
            yield return new DeveloperLine($"   {friend.Name}: level {levels.GetValueOrDefault(friend.Id)}");
        foreach (var request in requests)
            yield return new DeveloperLine($"   {request.From.Name}: {request.Kind}", "take", () =>
                Online.Ask("take a request", services => services.Friends.Delete(request.Id))
            );
        yield return new DeveloperLine(
            $"{nameOfTournament}, {Leagues[league]} league, {rivals.Count} players",
            "next",
            ChooseNextLeague
        );
        var place = 0;
        foreach (var row in rivals.OrderByDescending(row => row.Number("Score")))
            yield return new DeveloperLine($"   {++place}. {row.Text("UserName")}: {row.Number("Score")}");
    }

    /// <summary>The panel calls <see cref="Look"/> after each tap, which fetches the rivals of this league.</summary>
    private void ChooseNextLeague() => league = (league + 1) % Leagues.Length;

    private void AskForLevel(Person friend)
    {
        var key = new Row { [ProfileColumn.SocialId] = friend.Id };
        Online.Ask(
            "a friend's level",
            services => services.Tables.Query(AccountRow.Table, AccountRow.SocialIndex, key),
            answer =>
            {
                if (answer.Value?.Rows is [var row, ..])
                    levels[friend.Id] = row.Number(ProfileColumn.LastUnlockedLevel);
            }
        );
    }
}
