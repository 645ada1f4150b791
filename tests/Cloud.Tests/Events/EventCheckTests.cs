using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The game looks into the cloud for events, and begins those that are for this player.</summary>
public sealed class EventCheckTests : PublishedEventTest
{
    /// <summary>Hours with which an event just begins, or does not begin any more.</summary>
    private static readonly double Enough = EventTime.MinTimeLeft.TotalHours + 0.01,
        TooFew = EventTime.MinTimeLeft.TotalHours - 0.01;

    /// <summary>The first levels on which events are open.</summary>
    private static readonly int FirstOfTrophies = new RemoteConfig().LastLevelBeforeTrophies + 1,
        FirstOfGifts = new RemoteConfig().LastLevelBeforeGifts + 1,
        FirstOfLevels = new RemoteConfig().LastLevelBeforeLevelTournaments + 1;

    /// <summary>
    /// The table of an event, hours until it ends, the player's level, versions of the game that ignore the event, and
    /// whether it begins.
    /// </summary>
    public static TheoryData<string, double, int, string, bool> Events => new()
    {
        { Trophies, Enough, 40, "", true },
        { Trophies, TooFew, 40, "", false },
        { Levels, TooFew, FirstOfLevels, "", false },
        { Gifts, Enough, FirstOfGifts, "", true },
        { Gifts, TooFew, FirstOfGifts, "", false },
        // The event for wins in a row (Trophies) ends with level 40: its row in the table says so.
        { Trophies, LongEnough, FirstOfTrophies - 1, "", false },
        { Trophies, LongEnough, FirstOfTrophies, "", true },
        { Trophies, LongEnough, 41, "", false },
        { Levels, LongEnough, FirstOfLevels - 1, "", false },
        // Versions that ignore the event. "own" stands for the one that is tested.
        { Levels, LongEnough, FirstOfLevels, "0.2,0.1", true },
        { Trophies, LongEnough, 40, "own0", false },
    };

    [Theory]
    [MemberData(nameof(Events))]
    public void A_running_event_begins_if_it_is_for_this_player(
        string table,
        double hoursLeft,
        int level,
        string excludedVersions,
        bool begins
    )
    {
        Start();
        var forLaterVersions = new Row
        {
            ["Id"] = 8,
            ["GoogleExcludeVersions"] = BuildInfo.Version,
            ["EventType"] = "Level_10",
        };
        // Each table takes from it what it needs.
        var tested = new Row(GiftBoxes(7))
        {
            ["UptoLevels"] = 40,
            ["EventType"] = "Level_5",
            ["GoogleExcludeVersions"] = excludedVersions.Replace("own", BuildInfo.Version),
        };
        Publish(table, hoursLeft, forLaterVersions, tested);
        LookForEvents(level);
        var running = TimedEvents.Instance.RunningEvents;
        Assert.Equal(
            begins,
            table switch
            {
                Gifts => StoredGiftEvent.HasBoxes && Settings.GetText(GiftsIdKey) == "7",
                Levels => running.Contains(TimedEventKind.Level_5),
                _ => running.Contains(TimedEventKind.TrophyTournament),
            }
        );
    }

    [Fact]
    public void Whoever_has_no_place_in_a_tournament_keeps_no_note_of_one()
    {
        Start();
        LookForEvents(level: 4);
        Assert.False(Settings.Has("CandyTournamentId"));
    }

    [Fact]
    public void Two_running_rows_are_none_and_a_finished_tournament_does_not_begin_again()
    {
        Start();
        Publish(Levels, LongEnough, new Row { ["Id"] = 7, ["EventType"] = "Random" }, OwnLevels(8));
        LookForEvents();
        Assert.Equal("", Settings.GetText(LevelsIdKey));

        // The player has finished one of them: the other one begins.
        Settings.SetInt(LevelTournamentSearch.FinishedKey, 8);
        LookForEvents();
        Assert.Equal("7", Settings.GetText(LevelsIdKey));
    }

    /// <summary>
    /// A row's number may have been typed as 0, or as a date. Whoever has won such levels before is free again.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(20270301060000)]
    public void An_event_without_a_number_does_not_begin(long number)
    {
        Start();
        Settings.SetInt(LeaguesClearedUpKey, 1);
        const string hasWonKey = "LevelTournamentCompleted";
        Settings.SetInt(hasWonKey, 1);
        Settings.SetText(LevelsIdKey, "0");
        Publish(Levels, LongEnough, OwnLevels(number));
        Publish(Leagues, LongEnough, new Row(League("Blast")) { ["Id"] = $"{number}" });
        LookForEvents();
        Assert.False(TimedEvents.Instance.IsLevelTournamentRunning());
        Assert.False(LeagueManager.Instance.Entry.IsOpen);

        // The makers put the numbers right.
        Publish(Levels, LongEnough, OwnLevels(7));
        Publish(Leagues, LongEnough, League("Blast"));
        LookForEvents();
        Assert.True(TimedEvents.Instance.IsLevelTournamentRunning());
        Assert.True(LeagueManager.Instance.Entry.IsOpen);
    }

    /// <summary>Whoever had begun it would get nothing, also after the row was mended.</summary>
    /// <param name="typed">"Rainbow_1,Coin_25" was meant, or a part of it.</param>
    [Theory]
    [InlineData("Coins_25")]
    [InlineData("Rainbow_1,Coin_2S")]
    [InlineData("Rainbow_1, Coin_25")]
    [InlineData("Rainbow_1,coin_25")]
    [InlineData("Rainbow_1,Coin")]
    public void An_event_begins_when_its_rewards_can_be_read(string typed)
    {
        Start();
        Publish(Levels, LongEnough, new Row(OwnLevels(7)) { ["Rewards"] = typed });
        LookForEvents();
        Assert.False(TimedEvents.Instance.IsLevelTournamentRunning());

        // A prize that only later versions give takes nothing away.
        Publish(Levels, LongEnough, new Row(OwnLevels(7)) { ["Rewards"] = "Coin_25,Snowball_1" });
        LookForEvents();
        Assert.Equal(25, LevelTournamentManager.Instance.CurrentTournament.Rewards.Single().Amount);
    }
}
