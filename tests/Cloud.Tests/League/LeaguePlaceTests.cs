using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// The player's place in a tournament of the leagues comes once, counts all points, and is found again: with slow, lost
/// and doubled requests, too.
/// </summary>
public sealed class LeaguePlaceTests : LeagueTournamentTest
{
    /// <summary>Column of a tournament's row. Silver is the second league.</summary>
    private const string PlayersInSilver = "League2UserCount";

    /// <summary>The player's place in the tournament for blasts, as the cloud knows it.</summary>
    private static Row Place =>
        Load(
            "PL_Tournamentslot",
            new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = $"{Blasts.TournamentId}" }
        )!;

    [Fact]
    public void Without_a_connection_the_points_go_on_counting_and_the_reward_is_due_once()
    {
        Begin(Monday);
        Online.Switches.IsOffline = true;
        Win(EnoughToGetIn);
        Settings.SetInt(LeagueEntryGift.Key, GiftIsTaken);
        Win(10);
        Assert.True(League.Entry.IsOpen);
        Assert.Equal(GiftIsTaken, Settings.GetInt(LeagueEntryGift.Key));

        // With the connection the place comes, and no second gift.
        Online.Switches.IsOffline = false;
        Win(2);
        Assert.Equal((Phase.Running, EnoughToGetIn + 10 + 2), State);
        Assert.Equal(GiftIsTaken, Settings.GetInt(LeagueEntryGift.Key));
    }

    /// <summary>Of the requests with which a session begins each is lost in its turn.</summary>
    [Fact]
    public void Points_count_although_an_answer_was_lost_at_the_start()
    {
        Join();
        Stage.Run(1);

        // The first session loses none, and shows which there are.
        BeginSession();
        var requests = Online.Current.History.Select(line => line[..line.IndexOf(':')]).Distinct().ToArray();
        Assert.Equal((Phase.Running, EnoughToGetIn), State);

        List<string> faults = [];
        foreach (var lost in requests)
        {
            BeginSession($"fail 1 silent {lost}");
            if (State != (Phase.Running, EnoughToGetIn))
                faults.Add($"\"{lost}\" lost: {State}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void BeginSession(string fault = "")
        {
            Restart();
            Online.Switches.Read(fault);
            UserProfile.SetLastUnlockedLevel(60);
            ProfileSync.Begin();
            Stage.Run(12);
        }
    }

    [Fact]
    public void A_second_request_for_a_place_neither_counts_twice_nor_ends_the_first()
    {
        Begin(Monday);
        var playersBefore = Tournament.Number("UserCount");
        League.Entry.Points.Add(EnoughToGetIn);
        Blasts.JoinOrResume();
        LeagueJoining.JoinOrResume(0, LeagueTournamentType.Blast, _ => { });
        Stage.Run(1);
        Assert.Equal((Phase.Running, EnoughToGetIn), State);
        Assert.Equal(playersBefore + 1, Tournament.Number("UserCount"));
        Assert.Equal(PlayerCount, Tournament.Number(PlayersInSilver));
    }

    /// <summary>The computer sleeps while the request is on its way.</summary>
    [Fact]
    public void A_tournament_that_has_ended_when_the_place_comes_has_its_result_at_once()
    {
        Begin(Monday);
        Online.Switches.Delay = 2;
        League.Entry.Points.Add(EnoughToGetIn);
        Blasts.JoinOrResume();
        Online.Switches.Delay = 0;
        Time.Advance(AfterTheEnd);
        Stage.Run(10);
        Assert.Equal((Phase.Over, EnoughToGetIn), State);
        Assert.True(Blasts.HasEndedWithoutPrize);
    }

    [Fact]
    public void A_player_who_rises_while_joining_counts_in_the_league_of_their_place()
    {
        Begin(Monday, LeagueType.Silver);
        var place = new LeaguePlaceRow
        {
            PlayerId = UserProfile.PlayerId,
            TournamentId = Tournament.Text("Id"),
            TournamentName = "Blast",
            League = nameof(LeagueType.Silver),
            SlotTime = "1",
        };
        NewLeaguePlace.Insert(place, _ => { });
        League.PlayerLeague.MoveTo(LeagueType.Gold);
        Stage.Run(1);
        Assert.Equal(PlayerCount, Tournament.Number(PlayersInSilver));
    }

    [Fact]
    public void A_place_is_taken_up_at_any_moment_even_if_its_end_cannot_be_read()
    {
        Join();
        var row = RowMapper.FromRow<LeaguePlaceRow>(Place);
        // What can't be read counts as the earliest date there is. The way back to it, in rounded seconds, would at
        // some moments end before it: at a date that does not exist.
        for (var moment = 0; moment < 50; moment++, Time.Advance(0.1234567))
            Blasts.SetPlace(row, endTime: "soon");
        Assert.Equal(0, Blasts.EndClock.RemainingTime);
    }

    [Fact]
    public void A_place_of_an_older_form_is_found_again()
    {
        Join();
        // It has no slot number before the time, and nobody has looked for such a place yet.
        const string hasLookedKey = "SlotTimeSetManually",
            slotNumber = "1";
        var row = Place;
        row["SlotTime"] = row["StartTime"];
        Put("PL_Tournamentslot", row);
        Settings.SetInt(hasLookedKey, 0);
        StartAgain();
        Assert.Equal(slotNumber + row.Text("StartTime"), Place.Text("SlotTime"));
        Assert.Equal(EnoughToGetIn, Place.Number("Score"));
        Assert.Equal(1, Settings.GetInt(hasLookedKey));
    }

    [Fact]
    public void Postponed_places_are_told_apart_even_if_their_texts_end_alike()
    {
        const string due = "2020-05-01 10:00:00";
        const int noneLeft = 0;
        var places = new PostponedPlaces("Postponed");
        places.Add(tournamentId: 7, due);
        places.Add(tournamentId: 17, due);
        Assert.Equal([7, 17, noneLeft], Enumerable.Range(0, 3).Select(_ => places.RemoveFirstDue()));
    }
}
