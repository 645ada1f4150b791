/*
 * Plays levels and map visits on a staged game, and compares the labels the player sees with the
 * points, place and name held by the tournament or the cloud. A test puts the player in with Join,
 * or stops short of that with OfferEntry, then goes to the map and starts a level, because
 * PointsInBox reads the label on the level's screen. Several tests look once while something flies
 * or an answer is due, and again afterwards, so the lengths given to Stage.Run are part of what
 * they check.
 */
using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>What a level and the map show of the player's points and place in a tournament of the leagues.</summary>
public sealed class LeaguePointsTests : LeagueRoadTest
{
    /// <inheritdoc cref="StarCredits.PointsOfStar"/>
    private const int PointsOfStar = StarCredits.PointsOfStar;

    [Fact]
    public void A_star_of_the_level_flies_into_the_box_of_the_tournament_and_counts_once()
    {
        // A start other than zero shows that the box adds stars to the points the player already
        // has.
        const int before = 50;
        Join(before, isStar: true);
        ToMap();
        StartLevel();
        Assert.Equal(before, PointsInBox());

        // The points of the first star are added when it lands.
        Play.Set("StarsInLevel", 1);
        Play.NewStars.ShowLatest();
        // After 0.3 seconds the star must still be in the air, and after one more second it must
        // have landed. A change to the length of the flight has to keep both moments on their
        // sides of the landing.
        Stage.Run(0.3f);
        var star = Screen.TopPanel!.Require("star-league");
        Assert.True(star.ActiveSelf);
        Assert.Equal(before, PointsInBox());
        Stage.Run(1);
        Assert.False(star.ActiveSelf);
        Assert.Equal(before + PointsOfStar, PointsInBox());

        // The level is won while the next star still flies: the tournament has the points of both before it lands.
        Play.Set("StarsInLevel", 2);
        Play.NewStars.ShowLatest();
        // The score gets both stars at once, although the box has already counted the first. The
        // box must end at 50 plus two stars; adding the landing star to the new score would make
        // it three.
        Stars.AddScore(2 * PointsOfStar);
        Record.LevelStar = 2;
        Stage.Run(1.3f);
        Assert.Equal(before + 2 * PointsOfStar, PointsInBox());
    }

    /// <summary>The tournament's button shows the new place when the stars have landed.</summary>
    [Fact]
    public void The_stars_of_a_won_level_fly_to_the_tournament_on_the_map()
    {
        Join(EnoughToGetIn, isStar: true);
        ToMap();
        StartLevel();
        Win(stars: 3, score: 5000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        // The label is read before the stars land, so that the old place can be compared with the
        // one shown after the landing.
        var place = MapScreen
            .Instance!.LeagueButtons.StarButton!.GetAllInChildren<LeagueUserRank>()[0]
            .Object.Require<TextView>();
        var before = place.Text;
        // At 1.3 seconds the three stars of the win are on their way and the place is still the
        // old one; two seconds later they have landed and it has changed.
        Stage.Run(1.3f);
        Assert.Equal(before, place.Text);
        var map = MapController.Instance!;
        Assert.True(map.Ground!.ActiveInTree);
        Assert.Equal(
            3,
            map.Object.Children.Count(part =>
                part.Name.StartsWith("flying-star", StringComparison.Ordinal) && part.ActiveSelf
            )
        );
        Stage.Run(2);
        Assert.NotEqual(before, place.Text);
        Assert.Equal($"#{Stars.PlayerRank}", place.Text);
    }

    /// <summary>
    /// Runs once with blasts and once with stars. The level is won with seven blasts and three
    /// stars, so either tournament has something to send to its button.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_flies_to_the_league_when_the_next_level_begins_is_gone_afterwards(bool isStar)
    {
        Join(EnoughToGetIn, isStar);
        // A lesson about stars would keep the next level away.
        Settings.SetInt(StarTournamentController.HelpKey, 1);
        ToMap();
        StartLevel();
        Play.EventCounts.BlastCount = 7;
        Win(stars: 3, score: 5000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        var map = MapController.Instance!;
        var button = isStar
            ? MapScreen.Instance!.LeagueButtons.StarButton!
            : MapScreen.Instance!.LeagueButtons.BlastButton!;
        // Without something in the air here, the later counts of zero would prove nothing.
        Stage.Run(1.5f);
        Assert.NotEqual(0, Flying());

        // The button shakes when the first has landed. The next level begins while others still fly.
        Until(() => button.Require("img-bg/img-power").Require<StateAnimator>().CurrentState == "Shake", 3);
        Assert.NotEqual(0, Flying());
        StartLevel();
        Assert.Equal(0, Flying());
        Lose();
        ScreenStack.Instance.RequestCloseTop();
        Until(() => Top == ScreenNames.LevelFail);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        // Ten looks, half a second apart, also catch a flight that goes on only some time after
        // the return to the map.
        for (var time = 0f; time < 5; time += 0.5f)
        {
            Stage.Run(0.5f);
            Assert.Equal(0, Flying());
        }

        // Flying parts may hang below the button or below the map, so the children of both are
        // counted. Only the part's own switch is asked, so one left on beneath a hidden parent
        // still counts.
        int Flying() => button.Children.Concat(map.Object.Children).Count(part => part.ActiveSelf && Flies(part.Name));

        static bool Flies(string name) =>
            name.StartsWith("flying-star", StringComparison.Ordinal)
            || name.StartsWith("blast_collect_tour", StringComparison.Ordinal)
            || name == "basic_flash";
    }

    /// <summary>
    /// The treasure is reached in two ways: by a new start of the game, or by the map's return
    /// while the game stays open.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Points_of_the_five_levels_arrive_with_their_treasure(bool isClosedBefore)
    {
        Join(EnoughToGetIn);
        ToMap();
        BeginFiveLevels(50);
        LastTournamentLevel.RecordWin(5);
        // So many blasts have been won in them. They count once all five levels are won.
        const string wonKey = "BlastTournamentScore";
        const int won = 42;
        // The blasts are written straight into the settings, so only the win of the fifth level
        // has to be recorded. The 42 must be added to the score, and the key must be gone
        // afterwards.
        Settings.SetInt(wonKey, won);
        if (isClosedBefore)
            StartAgain();
        else
            MapController.Instance!.RestartReturn();
        WaitForWindow("LevelTournament_5_Complete");
        Until(() => Blasts.IsRunning);
        Assert.Equal(EnoughToGetIn + won, Blasts.PlayerScore);
        Assert.False(Settings.Has(wonKey));
    }

    [Fact]
    public void Before_the_player_has_got_in_a_level_shows_points_as_stars()
    {
        OfferEntry(StarDay);
        // Three points more than two full stars: the box has to show 2, leaving out the rest.
        LeagueManager.Instance.Entry.Points.Add(2 * PointsOfStar + 3);
        ToMap();
        StartLevel();
        Assert.Equal(2, PointsInBox());
    }

    [Fact]
    public void With_slow_answers_the_level_shows_the_points_that_the_player_has()
    {
        const int wonLater = 12;
        Join(EnoughToGetIn, isStar: true);
        // These points come after the entry, so a box that knew only the points of the entry would
        // be 12 short.
        Stars.AddScore(wonLater);
        StartAgain(() => Online.Switches.Delay = 10);
        Until(() => LeagueTournaments.Current is not null);
        ToMap();
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        // The tournament is known but does not run yet, which proves that the box is read while
        // the answers are still outstanding.
        Assert.False(LeagueTournaments.Current!.IsRunning);
        Assert.Equal(EnoughToGetIn + wonLater, PointsInBox());
    }

    /// <param name="isSlow">The answers of the cloud are slow; otherwise the first two for the list are lost.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void No_place_of_the_player_is_shown_before_the_list_of_players_has_come(bool isSlow)
    {
        Join(EnoughToGetIn);
        StartAgain(() =>
        {
            Time.Advance(50 * Hour);
            Online.Switches.Read(isSlow ? "delay 4" : "fail 2 silent look up PL_Tournamentslot");
        });
        var league = Blasts;
        Until(() => league.IsRunning);
        var onMap = MapScreen
            .Instance!.LeagueButtons.BlastButton!.Require("img-timer-bg/Container-LeagueStart/txt-rank")
            .Require<TextView>();
        Assert.True(onMap.Object.ActiveInTree);
        // The label is visible but empty: an unknown place must not appear as a number.
        Assert.Equal("", onMap.Text);
        ToMap();
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        var inLevel = Screen.LeagueProgressContainer!.Require("img-bg/img-rank-bg");
        // Checked only for lost answers. With slow ones the list may have come while the level was
        // being opened.
        if (!isSlow)
            Assert.False(inLevel.ActiveInTree);
        Until(() => inLevel.ActiveInTree);
        // A place behind the first shows that the list has other players ahead, so the number
        // compared next is a real place.
        Assert.True(league.PlayerRank > 1);
        Assert.Equal($"#{league.PlayerRank}", inLevel.Require("txt-rank").Require<TextView>().Text);
        Win(stars: 1, score: 100);
        Tap("btn-close");
        Until(() => onMap.Object.ActiveInTree);
        Assert.Equal($"#{league.PlayerRank}", onMap.Text);
    }

    /// <summary>
    /// The level starts without a network, so the box is decided before the tournament runs. When
    /// the search then succeeds with the level still open, the box must stay hidden, because level
    /// 20 is not the newest.
    /// </summary>
    [Fact]
    public void A_level_that_was_won_before_gets_no_box_when_the_cloud_answers()
    {
        Join(EnoughToGetIn);
        StartAgain(() => Online.Switches.IsOffline = true);
        UserProfile.SetCurrentLevel(20);
        StartLevel();
        Assert.False(Blasts.IsRunning);
        Online.Switches.IsOffline = false;
        EventSearch.SearchAll();
        Until(() => Blasts.IsRunning);
        Assert.False(Screen.LeagueProgressContainer!.ActiveSelf);
    }

    [Fact]
    public void Others_read_the_name_that_the_player_has_by_now()
    {
        Join(EnoughToGetIn);
        Assert.Equal("Ann", NameForOthers());
        PlayerName.SetFromCloud("Hannah");
        // The cloud's row is read again only after new points were added; the later changes of
        // name are followed by FetchPlayers instead.
        Blasts.AddScore(3);
        Stage.Run(1);
        Assert.Equal("Hannah", NameForOthers());

        // Among friends she is called otherwise.
        Online.Switches.ForcedLogin = new Person("", "Hanni", "neighbour-1");
        FacebookManager.Instance.Login();
        Stage.Run(1);
        Blasts.FetchPlayers();
        Stage.Run(1);
        Assert.Equal("Hanni", NameForOthers());
        // After the logout the name set before the login must be back, so the login may not
        // overwrite it.
        FacebookManager.Instance.Logout();
        Blasts.FetchPlayers();
        Stage.Run(1);
        Assert.Equal("Hannah", NameForOthers());
    }

    /// <summary>What the box on the level's screen shows: the player's points in the running tournament.</summary>
    private static int PointsInBox() =>
        int.Parse(
            Screen.LeagueProgressContainer!.Require("img-bg/txt-score").Require<TextView>().Text,
            CultureInfo.InvariantCulture
        );

    /// <summary>The player's name as the cloud has it in the running tournament.</summary>
    private string NameForOthers()
    {
        // Empty means that no answer has come yet. A row with an empty name would look the same,
        // and the wait below would not be met.
        var name = "";
        var key = new Row
        {
            ["Unique_Id"] = UserProfile.PlayerId,
            ["Tournament_Id"] = $"{LeagueTournaments.Current!.TournamentId}",
        };
        Online.Send(
            "read the name",
            services => services.Tables.Load("PL_Tournamentslot", key),
            answer => name = answer.Value!.Text("UserName")
        );
        Until(() => name.Length > 0);
        return name;
    }
}
