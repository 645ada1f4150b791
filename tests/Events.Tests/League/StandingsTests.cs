using System.Diagnostics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// The lists of the best players of a tournament: their places, and what each place would bring. And the windows that
/// tell what a level has won for them.
/// </summary>
public sealed class StandingsTests : WindowPlayTest
{
    private static BlastTournamentController Blasts => BlastTournamentController.Instance;

    private static StandingsList List => Window.GetAllInChildren<StandingsList>()[0];

    [Fact]
    public void Places_arrows_leagues_and_gifts_follow_each_new_list()
    {
        OpenMap(30);

        // Of twelve players in the gold league the first five rise, and all others fall. Ten places win a gift.
        Show("Tournament", LeagueType.Gold, Blasts, 50, 50, 40, 30, 30, 10, 9, 8, 7, 6, 5, 4);
        Assert.Equal(
            [
                "1 up gift",
                "1 up gift",
                "3 up gift",
                "4 up league-4 gift",
                "4 up league-4 gift",
                "6 down league-2 gift",
                "7 down league-2 gift",
                "8 down league-2 gift",
                "9 down league-2 gift",
                "10 down league-2 gift",
                "11 down league-2",
                "12 down league-2 own",
            ],
            Rows()
        );
        var rows = List.Rows.ToArray();

        // The player comes up to place four. In the last league, Ruby, nobody rises, and place seven is the first to
        // fall.
        Show("Tournament", LeagueType.Ruby, Blasts, 50, 49, 48, 30, 29, 28, 27, 35);
        Assert.Equal(
            [
                "1 gift",
                "2 gift",
                "3 gift",
                "4 league-5 gift own",
                "5 league-5 gift",
                "6 league-5 gift",
                "7 down league-4 gift",
                "8 down league-4 gift",
            ],
            Rows()
        );
        Assert.Equal(rows, List.Rows);
        Assert.False(List.PinnedRow!.ActiveSelf);
    }

    [Fact]
    public void A_long_list_shows_the_players_row_below_until_it_is_scrolled_there()
    {
        OpenMap(30);
        ShowHundred();
        Assert.True(List.PinnedRow!.ActiveSelf);
        Assert.Equal("100", List.PinnedRow.Require("badge/txt-badge").Require<TextView>().Text);
        List.Object.GetAllInChildren<ScrollView>().Single().VerticalPosition = 0;
        Stage.Run(0.5f);
        Assert.False(List.PinnedRow.ActiveSelf);
    }

    /// <summary>Otherwise the game would stand still for a moment.</summary>
    [Fact]
    public void A_long_list_opens_at_once()
    {
        const int players = 100,
            onPodium = 3,
            mostMilliseconds = 100;
        OpenMap(30);
        ShowHundred();

        // The fastest of five tries tells what the machine can do when it has nothing else to do.
        var fastest = double.MaxValue;
        for (var tries = 0; tries < 5; tries++)
        {
            ScreenStack.Instance.RequestCloseTop();
            Stage.Run(1);
            var watch = Stopwatch.StartNew();
            ScreenStack.Instance.OpenScreen("Tournament");
            Stage.Step();
            fastest = Math.Min(fastest, watch.Elapsed.TotalMilliseconds);
            // The player's own row is none of these.
            Assert.Equal(players - onPodium - 1, List.Rows.Count(row => row.ActiveSelf));
        }

        Assert.True(fastest < mostMilliseconds, $"{fastest} ms");
    }

    /// <param name="points">Seven blasts and a part of one count as eight.</param>
    /// <param name="next">The window to which the button leads.</param>
    [Theory]
    [InlineData("TournamentRescueScreen", "btn-continue", 8, ScreenNames.RescueScreen)]
    [InlineData("TournamentRescueScreen", "btn-close", 8, ScreenNames.LevelFail)]
    [InlineData("StarTournamentRescueScreen", "btn-continue", StarCredits.PointsOfStar, ScreenNames.RescueScreen)]
    public void Points_at_stake_are_told_before_a_level_is_given_up(
        string window,
        string button,
        int points,
        string next
    )
    {
        OpenMap(30);
        // The level had one star before, and has two by now: one new star for the tournament.
        (Record.LevelScore, Record.LevelStar) = (500, 1);
        StartLevel();
        Play.EventCounts.BlastCount = 7.2f;
        Play.Set("StarsInLevel", 2);
        ScreenStack.Instance.OpenScreen(window);
        Assert.Equal($"{points}", Window.Require("Window/score/txt-score").Require<TextView>().Text);
        Stage.Run(1.5f);
        Tap(button);
        Until(() => Top.StartsWith(next, StringComparison.Ordinal), 8);
        Assert.StartsWith(next, Top);
    }

    [Fact]
    public void A_plain_list_of_places_goes_when_its_tournament_is_forgotten()
    {
        OpenMap(30);
        Show("StarTournamentRankingScreen", LeagueType.Gold, StarTournamentController.Instance, 9, 9, 3, 2);
        Assert.Equal(
            ["1", "1", "3", "4"],
            List.Rows.Append(List.PlayerRow!).Select(row => row.Require("badge/txt-badge").Require<TextView>().Text)
        );
        StarTournamentController.Instance.ResetTournament();
        Stage.Run(1);
        Assert.Equal(ScreenNames.Map, Top);
    }

    /// <summary>A window that asks the cloud a second time waits as long for that answer.</summary>
    [Fact]
    public void The_sign_for_a_long_answer_counts_from_the_last_question()
    {
        OpenMap(30);
        var sign = new SceneObject("sign").Add<LoadingSign>();
        sign.Show();
        Stage.Run(6);
        sign.Show();
        Stage.Run(6);
        Assert.True(sign.Object.ActiveSelf);
        Stage.Run(5);
        Assert.False(sign.Object.ActiveSelf);
    }

    /// <summary>Opens the list of a tournament, or fills it again.</summary>
    /// <param name="window">The one with the list.</param>
    /// <param name="league">That of the player.</param>
    /// <param name="tournament">Its players are replaced.</param>
    /// <param name="scores">The points of all players. The last ones are the player's own.</param>
    private void Show(string window, LeagueType league, ISlotTournament tournament, params int[] scores)
    {
        LeagueManager.Instance.PlayerLeague.MoveTo(league);
        LeagueManager.Instance.Rules.SetPercents("", "");
        tournament.EndClock.MoveEnd(TimeSpan.FromSeconds(5000));
        tournament.EndClock.StartCountdown();
        Fill(tournament, scores);
        if (Top != window)
            ScreenStack.Instance.OpenScreen(window);
        else
            tournament.FinishList();
        Stage.Run(1);
    }

    private static void Fill(ISlotTournament tournament, params int[] scores)
    {
        List<TournamentPlayer> players = [];
        foreach (var score in scores)
        {
            var number = players.Count;
            var id = number == scores.Length - 1 ? UserProfile.PlayerId : $"other-{number}";
            players.Add(new TournamentPlayer(id, $"Player {number}", score));
        }

        tournament.Players.Clear();
        tournament.Players.AddRange(players.OrderByDescending(one => one.Score));
    }

    /// <summary>
    /// What the rows show, from the first place on, such as "4 up league-4 gift": this place leads up into league 4
    /// (Emerald), and wins a gift. Leagues have the numbers 1 to 5. The player's own row ends with "own".
    /// </summary>
    private static List<string> Rows()
    {
        IEnumerable<SceneObject> podium =
            List.Podium == null ? [] : Enumerable.Range(1, 3).Select(place => List.Podium.Require($"place-{place}"));
        var rows = podium.Concat(List.PlayerRow!.Parent!.Children).Where(row => row.ActiveSelf);
        return [.. rows.Select(Describe)];
    }

    private static string Describe(SceneObject row)
    {
        var status = row.Require("Status-Content");
        var league = status.Require("League-Content");
        List<string> parts = [row.Require("badge/txt-badge").Require<TextView>().Text];
        if (league.Require("up_arrow").ActiveSelf)
            parts.Add("up");
        else if (league.Require("down_arrow").ActiveSelf)
            parts.Add("down");
        // The podium has no room for the shield of the league.
        if (league.Find("img-league") is { } shield)
            parts.Add($"league-{shield.Require<ImageView>().Sprite[^1..]}");
        if (status.Require("currentGift").ActiveSelf)
            parts.Add("gift");
        if (row == List.PlayerRow)
            parts.Add("own");
        return string.Join(' ', parts);
    }

    /// <summary>A hundred players, of whom the player of this game is the last one.</summary>
    private void ShowHundred() =>
        Show("Tournament", LeagueType.Gold, Blasts, [.. Enumerable.Range(0, 100).Select(place => 1000 - place)]);
}
