using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>
/// Points that a player wins for a tournament count once, up to its end. That holds whenever the network comes back,
/// and whatever ends before it does.
/// </summary>
public sealed class WonPointsTests : LeaguePlayTest
{
    /// <summary>The points that the player has at first, and those that a level brings.</summary>
    private const int Before = 100,
        Won = 60;

    /// <summary>
    /// The same for the tournament for stars: three stars bring five points each, and the nine moves that are left one
    /// for every three.
    /// </summary>
    private const int WonWithStars = 18;

    /// <summary>Points that the player wins on another device.</summary>
    private const int WonElsewhere = 33;

    /// <summary>The three tournaments that count what is won in levels.</summary>
    public enum Kind
    {
        Blasts,
        Stars,
        Ghosts,
    }

    private Kind kind;

    /// <summary>That of the tournament which the player has joined.</summary>
    private string id = "";

    private ISlotTournament Tournament =>
        kind switch
        {
            Kind.Blasts => BlastTournamentController.Instance,
            Kind.Stars => StarTournamentController.Instance,
            _ => GhostTournamentController.Instance,
        };

    private string Table => kind == Kind.Ghosts ? "PL_SeasontournamentSlots" : "PL_Tournamentslot";

    /// <summary>The player's place in the tournament, as the cloud has it.</summary>
    private Row Place =>
        Online
            .Current.Services.Tables.Load(
                Table,
                new Row { ["Unique_Id"] = UserProfile.PlayerId, ["Tournament_Id"] = id }
            )
            .GetAwaiter()
            .GetResult()!;

    /// <summary>Ann gets a place in the tournament, with the first points, and closes all windows about it.</summary>
    private void Join(Kind joined)
    {
        kind = joined;
        OfferEntry(
            kind == Kind.Stars ? StarDay : 0,
            NewcomerWindows.IntroKey,
            NewcomerWindows.WelcomeKey,
            LeagueEntryGift.Key
        );
        PlayerName.TakeFromCloud("Ann");
        if (kind == Kind.Ghosts)
        {
            new GhostSection().Lines().First().Press!();
            Until(() => Tournament.IsRunning);
            GhostTournamentController.Instance.AddScore(Before);
        }
        else
        {
            LeagueManager.Instance.Entry.Points.Add(Before);
            Until(() => Tournament.IsRunning);
        }

        Stage.Run(1);
        id = Tournament.TournamentId.ToString(CultureInfo.InvariantCulture);
        ToMap();
    }

    /// <summary>The game is started without a network.</summary>
    private void StartOffline()
    {
        StartAgain(() => Online.Switches.Offline = true);
        Stage.Run(2);
        ToMap();
    }

    /// <summary>The network is there, and the tournament goes on or is over.</summary>
    private void Connect()
    {
        Online.Switches.Offline = false;
        Until(() => Tournament.IsRunning || Tournament.IsOver);
        Stage.Run(3);
    }

    private void WinElsewhere() =>
        Online.Current.Services.Tables.Put(Table, [new Row(Place) { ["Score"] = Before + WonElsewhere }]).Wait();

    /// <summary>Wins the newest level, which brings its points to the tournament that runs.</summary>
    private void WinLevel()
    {
        UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
        StartLevel();
        CountPoints();
        Win(stars: 3, score: 1000);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map);
        ToMap();
    }

    /// <summary>The player matches so many blasts or ghosts in the level. Stars come with the win.</summary>
    private static void CountPoints()
    {
        if (Play.EventCounts.CountsBlasts)
            Play.EventCounts.BlastCount = Won;
        if (Play.GhostCounts.IsOn)
            Play.EventCounts.GhostCount = Won;
    }

    [Theory]
    [InlineData(Kind.Blasts, false, Won)]
    [InlineData(Kind.Blasts, true, Won)]
    [InlineData(Kind.Stars, false, WonWithStars)]
    [InlineData(Kind.Stars, true, WonWithStars)]
    [InlineData(Kind.Ghosts, false, Won)]
    [InlineData(Kind.Ghosts, true, Won)]
    public void What_is_won_before_there_is_a_network_counts_beside_what_another_device_wins(
        Kind joined,
        bool hasOther,
        int each
    )
    {
        Join(joined);
        StartOffline();
        WinLevel();
        WinLevel();
        if (hasOther)
            WinElsewhere();
        var expected = Before + 2 * each + (hasOther ? WonElsewhere : 0);
        Connect();
        Assert.Equal(expected, Tournament.OwnScore);
        Assert.Equal(expected, Place.Number("Score"));
        StartAgain();
        Connect();
        Assert.Equal(expected, Tournament.OwnScore);
    }

    [Theory]
    [InlineData(Kind.Blasts, Won)]
    [InlineData(Kind.Stars, WonWithStars)]
    [InlineData(Kind.Ghosts, Won)]
    public void What_is_won_without_a_network_just_before_the_end_is_known_to_the_others(Kind joined, int each)
    {
        Join(joined);
        Online.Switches.Offline = true;
        WinLevel();
        Online.Switches.Offline = false;
        Time.Advance(Tournament.EndClock.RemainingTime + 1);
        Until(() => Tournament.ShouldShowRewardScreen || Tournament.ShouldShowCloseScreen);
        Stage.Run(2);
        Assert.Equal(Before + each, Place.Number("Score"));
    }

    [Theory]
    [InlineData(Kind.Blasts, "TournamentClosedScreen")]
    [InlineData(Kind.Stars, "StarTournamentClosedScreen")]
    [InlineData(Kind.Ghosts, "CandyTournament_Winner")]
    public void The_end_is_told_though_the_network_fails_just_then(Kind joined, string window)
    {
        Join(joined);
        Online.Switches.Delay = 0.3;
        Time.Advance(Tournament.EndClock.RemainingTime - 1);
        Stage.Run(0.9f);
        Online.Switches.Offline = true;
        Stage.Run(4);
        Online.Switches.Offline = false;
        Assert.Contains(window, Watch(30));
    }

    /// <summary>After a power cut, an old computer may start with a date in the past.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_won_without_a_network_outlasts_a_clock_that_falls_back(bool isStartedOffline)
    {
        Join(Kind.Blasts);
        if (isStartedOffline)
            StartOffline();
        Online.Switches.Offline = true;
        WinLevel();
        var now = Time.UtcNow;
        StartAgain(() => Time.SetDevice(now.AddDays(-2)));
        Stage.Run(2);
        Assert.Equal(0, Tournament.TournamentId);
        StartAgain(() => Time.SetDevice(now.AddMinutes(1)));
        Connect();
        Assert.Equal(Before + Won, Tournament.OwnScore);
        Assert.Equal(Before + Won, Place.Number("Score"));
    }

    /// <summary>The cloud answers so slowly that the next level has begun before the player has the place.</summary>
    [Theory]
    [InlineData(Kind.Blasts, Won, false)]
    [InlineData(Kind.Blasts, Won, true)]
    [InlineData(Kind.Stars, WonWithStars, false)]
    public void What_is_won_while_the_place_is_on_its_way_counts(Kind joined, int each, bool isClosed)
    {
        kind = joined;
        OfferEntry(kind == Kind.Stars ? StarDay : 0, NewcomerWindows.IntroKey);
        ToMap();
        LeagueManager.Instance.Entry.Points.Add(5);
        Online.Switches.Delay = 8;
        WinLevel();
        Assert.False(Tournament.IsRunning);
        WinLevel();
        if (isClosed)
            StartAgain();
        Online.Switches.Delay = 0;
        Until(() => Tournament.IsRunning);
        Stage.Run(10);
        id = Tournament.TournamentId.ToString(CultureInfo.InvariantCulture);
        Assert.Equal(5 + 2 * each, Tournament.OwnScore);
        Assert.Equal(5 + 2 * each, Place.Number("Score"));
    }

    // ---- The five levels ----

    /// <summary>How the event over five levels ends. Its points count for the other tournament only then.</summary>
    public enum End
    {
        Won,

        /// <summary>All five are won, and the other tournament ends while that is celebrated.</summary>
        TournamentOver,

        /// <summary>Four are won when the time for the five is over.</summary>
        OutOfTime,
        OutOfTimeWhileClosed,
    }

    [Theory]
    [InlineData(Kind.Blasts, End.TournamentOver, false)]
    [InlineData(Kind.Blasts, End.Won, false)]
    [InlineData(Kind.Blasts, End.Won, true)]
    [InlineData(Kind.Blasts, End.OutOfTime, false)]
    [InlineData(Kind.Blasts, End.OutOfTime, true)]
    [InlineData(Kind.Blasts, End.OutOfTimeWhileClosed, false)]
    [InlineData(Kind.Ghosts, End.TournamentOver, false)]
    [InlineData(Kind.Ghosts, End.Won, true)]
    [InlineData(Kind.Ghosts, End.OutOfTime, true)]
    [InlineData(Kind.Ghosts, End.OutOfTimeWhileClosed, true)]
    public void What_the_five_levels_bring_counts_as_soon_as_they_are_won_or_over(Kind joined, End end, bool isOffline)
    {
        Join(joined);
        BeginFiveLevels(20);
        Stage.Run(1);
        if (isOffline)
            StartOffline();
        ToMap();
        var isWon = end is End.Won or End.TournamentOver;
        EnterAfterThree();
        PlayRound(4);
        if (isWon)
            PlayRound(5, end == End.TournamentOver);

        switch (end)
        {
            case End.OutOfTime:
                Time.Advance(21 * Hour);
                Stage.Run(8);
                break;
            case End.OutOfTimeWhileClosed:
                StartAgain(() => Time.Advance(21 * Hour));
                break;
        }

        Connect();
        Stage.Run(10);
        Assert.Equal(Before + (isWon ? 2 : 1) * Won, Tournament.OwnScore);
    }

    /// <summary>The player has won three of the five levels, and goes to their map.</summary>
    private static void EnterAfterThree()
    {
        WonLevels.StoreRecords("Level_5", reached: 4, won: 3);
        LastTournamentLevel.NoteWin(3);
        LevelTournamentManager.Instance.EnterTournament();
    }

    /// <summary>Wins one of the five levels.</summary>
    /// <param name="isLastMoment">The other tournament ends two seconds later.</param>
    private void PlayRound(int level, bool isLastMoment = false)
    {
        UserProfile.SetCurrentLevel(level);
        if (LevelRecords.Find(level, "Level_5") is null)
            LevelRecords.Update(NewLevelRecord.WithStock(level, "Level_5"), true, "Level_5");
        StartLevel();
        CountPoints();
        if (isLastMoment)
            Time.Advance(Tournament.EndClock.RemainingTime - 2);
        SettleWin(stars: 3, score: 4200);
        Until(() => Top != ScreenNames.Level);
    }
}
