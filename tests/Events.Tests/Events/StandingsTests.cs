/*
 * Fills tournaments with made-up players and compares what the ranking windows show with the
 * expected places, and also checks the windows that tell of points at stake. Show sets the league
 * and the end time, lets Fill replace the players, and then opens the window or has the open one
 * take in the new list. Rows reads the visible rows back as short strings. List is looked up in
 * the current window on each use, so it needs a window with a standings list on top.
 */
using System.Diagnostics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>Lists of the best, and the windows around them.</summary>
public sealed class StandingsTests : WindowPlayTest
{
    private static BlastTournamentController Blasts => BlastTournamentController.Instance;

    private static StandingsList List => Window.GetAllBelow<StandingsList>()[0];

    /// <summary>Others have these points, the player the last ones.</summary>
    private void Show(string window, LeagueType league, ISlotTournament tournament, params int[] scores)
    {
        LeagueManager.Instance.MoveTo(league);
        LeagueManager.Instance.SetLeagueChangePercents("", "");
        tournament.EndClock.MoveEnd(TimeSpan.FromSeconds(5000));
        Fill(tournament, scores);
        // With the window already open, FinishList brings the new scores into it. That lets a test
        // check how existing rows change, which a fresh window would hide.
        if (Top != window)
            ScreenStack.Instance.OpenScreen(window);
        else
            tournament.FinishList();
        Stage.Run(1);
    }

    /// <summary>
    /// The last score is the player's, whatever its rank. The sort is stable, so equal scores keep
    /// the given order: with 9, 9, 3, 2 the two nines stay as given and the player comes last.
    /// </summary>
    private static void Fill(ISlotTournament tournament, params int[] scores)
    {
        tournament.Players.Clear();
        tournament.Players.AddRange(
            scores
                .Select(
                    (score, i) =>
                        new TournamentPlayer(
                            i == scores.Length - 1 ? UserProfile.PlayerId : $"other-{i}",
                            $"Player {i}",
                            score
                        )
                )
                .OrderByDescending(one => one.Score)
        );
    }

    /// <summary>Place, arrow, league and gift of each row, from the first place on.</summary>
    private static IEnumerable<string> Rows()
    {
        // A list without a podium yields only the scrolled rows. With one, places 1 to 3 come
        // first, then the active siblings of the player's row and that row itself.
        IEnumerable<SceneObject> podium =
            List.Podium == null ? [] : Enumerable.Range(1, 3).Select(n => List.Podium.Require($"place-{n}"));
        foreach (var row in podium.Concat(List.PlayerRow!.Parent!.Children).Where(row => row.ActiveSelf))
        {
            var status = row.Require("Status-Content");
            var league = status.Require("League-Content");
            // Reads as place, arrow, last character of the league sprite, gift and player. "4+4g"
            // is place 4, rising, league 4, with a gift; "45g!" is place 4 without an arrow,
            // league 5, a gift, and the player's row.
            yield return row.Require("badge/txt-badge").Require<TextView>().Text
                + (
                    league.Require("up_arrow").ActiveSelf ? "+"
                    : league.Require("down_arrow").ActiveSelf ? "-"
                    : ""
                )
                + (league.Find("img-league") is { } shield ? shield.Require<ImageView>().Sprite[^1..] : "")
                + (status.Require("currentGift").ActiveSelf ? "g" : "")
                + (row == List.PlayerRow ? "!" : "");
        }
    }

    [Fact]
    public void Places_arrows_leagues_and_gifts_follow_each_new_list()
    {
        OpenMap(30);
        // In gold, of a small slot the first five rise, and from place three on they would fall.
        Show("Tournament", LeagueType.Gold, Blasts, 50, 50, 40, 30, 30, 10, 9, 8, 7, 6, 5, 4);
        // Equal scores share a place and the next place is skipped: 50, 50, 40 give 1, 1, 3. The
        // first three rows are cut to place and arrow before comparing.
        Assert.Equal(
            ["1+", "1+", "3+", "4+4g", "4+4g", "6-2g", "7-2g", "8-2g", "9-2g", "10-2g", "11-2", "12-2!"],
            Rows().Select((row, i) => i < 3 ? row[..2] : row)
        );
        // A copy of the rows, to prove below that the second list uses the same ones. It has 8
        // players instead of 12, so the spare rows must be hidden.
        var rows = List.Rows.ToArray();

        // The player comes up to place four; there is nothing above the last league.
        Show("Tournament", LeagueType.Ruby, Blasts, 50, 49, 48, 30, 29, 28, 27, 35);
        Assert.Equal(["1g", "2g", "3g", "45g!", "55g", "65g", "7-4g", "8-4g"], Rows());
        Assert.Equal(rows, List.Rows);
        Assert.False(List.PinnedRow!.ActiveSelf);
    }

    [Fact]
    public void A_list_of_a_hundred_opens_at_once_and_shows_the_players_row_below()
    {
        OpenMap(30);
        // The scores run from 1000 down to 901, and the last one makes the player number 100.
        Show("Tournament", LeagueType.Gold, Blasts, [.. Enumerable.Range(0, 100).Select(i => 1000 - i)]);
        Assert.True(List.PinnedRow!.ActiveSelf);
        Assert.Equal("100", List.PinnedRow.Require("badge/txt-badge").Require<TextView>().Text);
        // Position 0 is the bottom of the list. There the player's own row is in view and the
        // pinned copy has to go.
        List.Object.GetAllBelow<ScrollView>().Single().VerticalPosition = 0;
        Stage.Run(0.5f);
        Assert.False(List.PinnedRow.ActiveSelf);

        // The best of five tries counts, so a single slow run of the machine does not fail the
        // test. Closing the window and letting it settle stay outside the measured time.
        var fastest = double.MaxValue;
        for (var tries = 0; tries < 5; tries++)
        {
            ScreenStack.Instance.GoBack();
            Stage.Run(1);
            var watch = Stopwatch.StartNew();
            ScreenStack.Instance.OpenScreen("Tournament");
            Stage.Step();
            fastest = Math.Min(fastest, watch.Elapsed.TotalMilliseconds);
            // Three of the hundred stand on the podium. The other 97 are 96 active rows and the
            // player's row, which Rows does not contain.
            Assert.Equal(97, List.Rows.Count(row => row.ActiveSelf) + 1);
        }

        Assert.True(fastest < 100, $"{fastest} ms");
    }

    [Theory]
    [InlineData("TournamentRescueScreen", "btn-continue", "8", ScreenNames.RescueScreen)]
    [InlineData("TournamentRescueScreen", "btn-close", "8", ScreenNames.LevelFail)]
    [InlineData("StarTournamentRescueScreen", "btn-continue", "5", ScreenNames.RescueScreen)]
    public void Points_at_stake_are_told_before_a_level_is_given_up(
        string window,
        string button,
        string points,
        string next
    )
    {
        OpenMap(30);
        (Record.LevelScore, Record.LevelStar) = (500, 1);
        StartLevel();
        // The count has a fraction, and 7.2 must appear as 8; cutting it down to 7 would fail.
        Play.EventCounts.BlastCount = 7.2f;
        Play.Set("starsInLevel", 2);
        ScreenStack.Instance.OpenScreen(window);
        Assert.Equal(points, Window.Require("Window/score/txt-score").Require<TextView>().Text);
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
        // The player's row is appended at the end, which matches the order on screen only because
        // 2 is the lowest score.
        Assert.Equal(
            ["1", "1", "3", "4"],
            List.Rows.Append(List.PlayerRow!).Select(row => row.Require("badge/txt-badge").Require<TextView>().Text)
        );
        // The reset happens while the window is open. It must close without a tap and leave the
        // map on top.
        StarTournamentController.Instance.ResetTournament();
        Stage.Run(1);
        Assert.Equal(ScreenNames.Map, Top);
    }
}
