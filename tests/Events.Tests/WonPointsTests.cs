/*
 * Checks that points won offline, or before a place is granted, reach both the player's score in
 * the game and the row in the cloud, once each. A test joins a tournament through the base class,
 * breaks the network, clock or answer time at a chosen moment, wins levels, and then compares the
 * totals. Joining comes first, because the tournament's number noted there is needed to find the
 * row, even after the end.
 */
using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>Points won in levels count whenever the network comes back, and whatever ends before it does.</summary>
public sealed class WonPointsTests : WonPointsTest
{
    /// <summary>Points that the player wins on another device.</summary>
    private const int WonElsewhere = 33;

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
        // The cloud's row moves on to 133 while this game still holds its own unsent points, so a
        // plain overwrite from either side would lose some.
        if (hasOther)
            WinElsewhere();
        // For blasts with another device: 100 + 2 * 60 + 33 = 253.
        var expected = Before + 2 * each + (hasOther ? WonElsewhere : 0);
        Connect();
        Assert.Equal(expected, Tournament.PlayerScore);
        Assert.Equal(expected, Place.Number("Score"));
        // A second start and connection must leave the sum as it is; points sent again would show
        // here.
        StartAgain();
        Connect();
        Assert.Equal(expected, Tournament.PlayerScore);
    }

    [Theory]
    [InlineData(Kind.Blasts, Won)]
    [InlineData(Kind.Stars, WonWithStars)]
    [InlineData(Kind.Ghosts, Won)]
    public void What_is_won_without_a_network_just_before_the_end_is_known_to_the_others(Kind joined, int each)
    {
        Join(joined);
        Online.Switches.IsOffline = true;
        WinLevel();
        Online.Switches.IsOffline = false;
        // No frame is run between the network's return and this jump, so the end has passed by a
        // second before the game can send anything.
        Time.Advance(Tournament.EndClock.RemainingTime + 1);
        Until(() => Tournament.HasWonPrize || Tournament.HasEndedWithoutPrize);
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
        // This stops about 0.1 seconds before the end. With answers taking 0.3, the network then
        // fails around the end itself, and stays away for the first seconds after it.
        Stage.Run(0.9f);
        Online.Switches.IsOffline = true;
        Stage.Run(4);
        Online.Switches.IsOffline = false;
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
        Online.Switches.IsOffline = true;
        WinLevel();
        var now = Time.UtcNow;
        StartAgain(() => Time.SetDeviceTime(now.AddDays(-2)));
        Stage.Run(2);
        // On that day the tournament has not begun. The player's place is put aside for it.
        Assert.Equal(0, Tournament.TournamentId);
        // A minute after the win, the date is right again and the tournament still runs.
        StartAgain(() => Time.SetDeviceTime(now.AddMinutes(1)));
        Connect();
        Assert.Equal(Before + Won, Tournament.PlayerScore);
        Assert.Equal(Before + Won, Place.Number("Score"));
    }

    /// <summary>The cloud answers so slowly that the next level has begun before the player has the place.</summary>
    [Theory]
    [InlineData(Kind.Blasts, Won, false)]
    [InlineData(Kind.Blasts, Won, true)]
    [InlineData(Kind.Stars, WonWithStars, false)]
    public void What_is_won_while_the_place_is_on_its_way_counts(Kind joined, int each, bool isClosed)
    {
        const int tooFewToGetIn = 5;
        Choose(joined);
        OfferEntry(joined == Kind.Stars ? StarDay : 0, NewcomerWindows.IntroKey);
        ToMap();
        // Five points alone bring no place; the first win lifts them to 65 for blasts, which is
        // enough.
        LeagueManager.Instance.Entry.Points.Add(tooFewToGetIn);
        Online.Switches.Delay = 8;
        WinLevel();
        Assert.False(Tournament.IsRunning);
        WinLevel();
        if (isClosed)
            StartAgain();
        Online.Switches.Delay = 0;
        Until(() => Tournament.IsRunning);
        Stage.Run(10);
        // Only a running tournament has the number that Place needs, so this waits for the entry.
        NotePlace();
        Assert.Equal(tooFewToGetIn + 2 * each, Tournament.PlayerScore);
        Assert.Equal(tooFewToGetIn + 2 * each, Place.Number("Score"));
    }

    /// <summary>
    /// Sets the score to 133 outright, which is right only while the cloud still has the first 100.
    /// The row is built from the present one to keep its key and other columns.
    /// </summary>
    private void WinElsewhere() =>
        Online
            .Current.Services.Tables.ReplaceRows(Table, [new Row(Place) { ["Score"] = Before + WonElsewhere }])
            .Wait();
}
