using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>The game tells the cloud what the player has finished, and counts in its rows.</summary>
public sealed class EventReportTests : PublishedEventTest
{
    private static Row Me => new() { ["Unique_Id"] = UserProfile.PlayerId };

    /// <summary>The first report is lost. Until the second one has arrived, no new tournament begins.</summary>
    [Fact]
    public void A_won_tournament_is_reported_until_that_arrives()
    {
        const int tournament = 7;
        Start();
        Publish(Levels, LongEnough, OwnLevels(tournament));
        LearnId();
        NoteWin(tournament);
        Online.Switches.Read("fail 1 count");
        LookForEvents();
        Assert.True(LevelTournamentCounts.IsWinUnreported);
        Assert.False(TimedEvents.Instance.IsLevelTournamentRunning());

        LookForEvents();
        Assert.False(LevelTournamentCounts.IsWinUnreported);
        Assert.Equal(1, Load(Levels, new Row { ["Id"] = tournament })!.Number("Total_Completed"));
        Assert.True(TimedEvents.Instance.IsLevelTournamentRunning());
    }

    /// <summary>How often the player has tried levels again: in this tournament, and in all.</summary>
    [Fact]
    public void A_won_tournament_adds_its_retries_to_those_of_the_player()
    {
        const string retriesKey = "TournamentRetries",
            ofLast = "Level_5_Tournament_Retries",
            ofAll = "Level_5_Tournament_Total_Retries";
        const int before = 10,
            added = 4;
        Start();
        Publish(Levels, LongEnough, OwnLevels(7));
        LearnId();
        Put("PL_UserProfile", new Row(Me) { [ofAll] = before });
        Settings.SetInt(retriesKey, added);
        NoteWin(7);
        LookForEvents();
        var player = Load("PL_UserProfile", Me)!;
        Assert.Equal(added, player.Number(ofLast));
        Assert.Equal(before + added, player.Number(ofAll));
        Assert.Equal(0, Settings.GetInt(retriesKey));
    }

    /// <summary>Its number is below 0 then, and no row of the cloud has ever had such a one.</summary>
    [Fact]
    public void A_tournament_won_while_the_clock_stood_before_2024_is_not_reported()
    {
        Start();
        LearnId();
        NoteWin(-35000);
        LookForEvents();
        Assert.False(LevelTournamentCounts.IsWinUnreported);
    }

    [Fact]
    public void Opened_gift_boxes_are_reported_until_that_arrives()
    {
        const int boxes = 3;
        Start();
        Publish(Gifts, LongEnough, new Row { ["Id"] = 5 });
        LearnId();
        StoredGiftEvent.UnreportedCount = boxes;
        Settings.SetText(GiftsIdKey, "5");
        Online.Switches.Read("fail 1 count");
        LookForEvents();
        Assert.Equal(boxes, StoredGiftEvent.UnreportedCount);

        LookForEvents();
        Assert.Equal(0, StoredGiftEvent.UnreportedCount);
        Assert.Equal(1, Load(Gifts, new Row { ["Id"] = 5 })!.Number("Gifts_3_Completed"));
    }

    [Fact]
    public void Counters_never_make_a_row()
    {
        Start();
        LearnId();
        PlayerCounters.CountStartedEvent("Gift_Tournament");
        LeagueInCloud.Send(LeagueType.Gold);
        TrophyTournamentSearch.CountPlayer(99);
        Stage.Run(0.2f);

        Assert.Null(Load("PL_UserProfile", Me));
        Assert.Null(Load(Trophies, new Row { ["Id"] = 99 }));

        // With a row they count, and leave the rest of it alone.
        Put("PL_UserProfile", new Row(Me) { ["Gold"] = 5 });
        PlayerCounters.CountStartedEvent("Gift_Tournament");
        LeagueInCloud.Send(LeagueType.Gold);
        Stage.Run(0.2f);
        var row = Load("PL_UserProfile", Me)!;
        Assert.Equal(1, row.Number("Gift_Tournament"));
        Assert.Equal("Gold", row.Text("CurrentLeague"));
        Assert.Equal(5, row.Number("Gold"));
    }

    /// <summary>
    /// The player has won a tournament over levels of its own, and the cloud has not heard of it yet.
    /// </summary>
    private static void NoteWin(int tournament)
    {
        const string hasWonKey = "LevelTournamentCompleted";
        Settings.SetInt(hasWonKey, 1);
        Settings.SetText(LevelsIdKey, $"{tournament}");
    }
}
