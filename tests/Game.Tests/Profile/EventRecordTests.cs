using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Profile;

/// <summary>The levels of events have records of their own, beside those of the map.</summary>
public sealed class EventRecordTests : ProfileTest
{
    [Fact]
    public void A_missing_record_of_an_event_is_made_once()
    {
        Start();
        LevelRecords.Update(
            new LevelRecord
            {
                LevelNo = 3,
                LevelScore = 10,
                Theme = Seasons.Current,
            },
            Seasons.Current
        );

        // The first start makes the records that are missing, and the second one none.
        Restart();
        Restart();
        Assert.NotNull(LevelRecords.Find(2, Seasons.Current));
        var rows = UserProfile.Instance.Files.EventLevels.File.Root!.Elements("level");
        Assert.Single(rows, row => row.Attribute("LevelNo")!.Value == "2");
    }

    [Fact]
    public void Tournament_levels_have_records_of_their_own()
    {
        const string eventName = "Level_5";
        Start();
        EventLevels.Load(eventName);
        Assert.Equal((1, 1), (EventLevels.LastUnlocked, EventLevels.FindNewestOpen(eventName)));

        for (var level = 2; level <= 7; level++)
            LevelRecords.Update(new LevelRecord { LevelNo = level, Theme = eventName }, eventName);
        EventLevels.StartEvent(eventName, levelCount: 5);
        // None beyond the fifth is open, although seven have been played.
        Assert.Equal((5, 7), (EventLevels.LastUnlocked, EventLevels.FindNewestOpen(eventName)));

        Assert.Equal([1], LevelRecords.Road.Select(r => r.LevelNo));

        Settings.SetInt("StarTournamentScore_" + eventName, 3);
        Assert.Equal(7, CountRows());

        // The player has lost one of the five levels, and begins the tournament anew.
        LevelTournamentProgress.LoseFiveLevels();
        Assert.Equal(0, CountRows());
        Assert.False(Settings.Has("StarTournamentScore_" + eventName));

        int CountRows() =>
            Read("Theme_LevelData.xml")
                .Root!.Elements("level")
                .Count(row => row.Attribute("Theme")!.Value == eventName);
    }

    [Fact]
    public void When_a_level_tournament_ends_another_one_goes_on()
    {
        Start();
        TimedEvents.Instance.Activate(TimedEventKind.Level_10);
        TimedEvents.Instance.Activate(TimedEventKind.Level_5);
        TimedEvents.Instance.DeactivateLevelTournament();
        Assert.Equal([TimedEventKind.Level_10], TimedEvents.Instance.RunningEvents);
    }
}
