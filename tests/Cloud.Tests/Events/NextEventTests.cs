using Pelloria.Engine;
using Pelloria.Platform;
using Xunit;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>An event comes when the one before it is over, whatever the clock says.</summary>
public sealed class NextEventTests : PublishedEventTest
{
    /// <summary>Stores when the tournament over levels of its own ends.</summary>
    private const string LevelsEndKey = "LevelTournamentStatus";

    /// <param name="hoursLeft">
    /// Until the last tournament is over, as it is stored. If that is longer than any event lasts, the clock stood wrong.
    /// </param>
    [Theory]
    [InlineData(SeasonPlans.MaxHours - 1, false)]
    [InlineData(SeasonPlans.MaxHours + 1, true)]
    [InlineData(-1, true)]
    public void A_new_tournament_comes_when_the_last_one_is_over_even_if_the_clock_stood_wrong(
        int hoursLeft,
        bool begins
    )
    {
        Start();
        Publish(Levels, LongEnough, OwnLevels(7));
        Settings.SetText(LevelsEndKey, WorldTime.Write(Time.UtcNow.AddHours(hoursLeft)));
        LookForEvents();
        Assert.Equal(begins, TimedEvents.Instance.IsLevelTournamentRunning());
    }

    /// <param name="hoursLeft">Until the last event is over, as it is stored.</param>
    [Theory]
    [InlineData(SeasonPlans.MaxHours - 1, false)]
    [InlineData(SeasonPlans.MaxHours + 1, true)]
    [InlineData(-1, true)]
    public void New_gifts_come_when_the_last_ones_are_over_even_if_the_clock_stood_wrong(int hoursLeft, bool begins)
    {
        Start();
        Publish(Gifts, LongEnough, GiftBoxes(5));
        Settings.SetText("GiftEventCompleteTime", WorldTime.Write(Time.UtcNow.AddHours(hoursLeft)));
        LookForEvents();
        Assert.Equal(begins ? "5" : "", Settings.GetText(GiftsIdKey));
    }

    [Fact]
    public void Gifts_that_last_for_weeks_come_once()
    {
        Start();
        Publish(Gifts, hoursLeft: 400, GiftBoxes(5));
        LookForEvents();
        Assert.True(StoredGiftEvent.HasBoxes);
        LevelGiftEventController.Instance.ClearEvent();
        LookForEvents();
        Assert.False(StoredGiftEvent.HasBoxes);
    }

    [Fact]
    public void A_tournament_that_has_ended_is_cleared_once_the_stored_events_have_resumed()
    {
        // The game looks for events before those that are stored have resumed.
        const string repeatsKey = "LevelTournament_RepeatModeStatus";
        new SceneObject("UserProfile").Add<UserProfile>();
        Stage.Step();
        Settings.SetInt(repeatsKey, 1);
        // Two searches come too early: both are put off.
        EventSearch.SearchAll();
        EventSearch.SearchAll();
        Assert.False(Profile.HaveEventsResumed);

        // The stored one still has five seconds.
        UserProfile.SetLastUnlockedLevel(60);
        Settings.SetText(LevelsEndKey, WorldTime.Write(Time.UtcNow.AddSeconds(5)));
        Stage.Run(3);
        Assert.True(Settings.Has(repeatsKey));

        Stage.Run(3);
        Online.Switches.FailuresLeft = 99;
        LookForEvents();
        Assert.False(Settings.Has(repeatsKey));
        Assert.Equal("", Settings.GetText(LevelsIdKey));
    }

    [Fact]
    public void Tournaments_over_five_and_over_ten_levels_come_all_year_and_each_has_a_treasure()
    {
        PlanAsInGame();
        Start();
        HashSet<TimedEventKind> kinds = [];
        var end = Time.UtcNow.AddYears(1);
        while (Time.UtcNow < end)
        {
            GoToNextEvent(Levels);
            LookForEvents();
            var running = LevelTournamentManager.Instance.CurrentTournament;
            var hasTreasure = running.Rewards.Count > 1;
            Assert.True(running.Exists && hasTreasure, $"{Time.UtcNow:O}");
            kinds.Add(running.Kind);
            LevelTournamentManager.Instance.End();
        }

        Assert.Equal(2, kinds.Count);
    }
}
