using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// The maps of events, which have levels of their own: how they fit the window, what the player finds there after a
/// win, a loss and the end, and that the map never stays shut.
/// </summary>
public sealed class EventMapTests : WindowPlayTest
{
    private static MapController Map => MapController.Instance!;

    private static SceneObject Button(int level) => Map.LevelButtonRoot!.Require($"Level-{level}");

    /// <summary>Begins a tournament on a map of its own, with levels that the player has won already.</summary>
    /// <param name="reached">The newest level there.</param>
    /// <param name="isWon">That level is won, too, and with it the tournament.</param>
    /// <param name="timeLeft">Seconds until the tournament ends.</param>
    /// <param name="levels">5 or 10.</param>
    private void ShowEvent(int reached, bool isWon = false, double timeLeft = 3600, int levels = 5)
    {
        var type = levels == 5 ? TimedEventKind.Level_5 : TimedEventKind.Level_10;
        var name = type.ToString();
        OpenMap(level: 15);

        TimedEvents.Instance.EnterTournament();
        LevelTournamentManager.Instance.MakeCurrent(
            new LevelTournament { Kind = type, LevelSetId = "1_1" },
            TimeSpan.FromHours(1)
        );

        if (isWon)
            LastTournamentLevel.RecordWin(levels);
        LevelTournamentClock.Instance.MoveEnd(TimeSpan.FromSeconds(timeLeft));

        // A level without points is not won yet.
        var wonLevels = isWon ? reached : reached - 1;
        for (var level = 1; level <= reached; level++)
        {
            var record = new LevelRecord
            {
                LevelNo = level,
                LevelStar = 2,
                LevelScore = level <= wonLevels ? 100 : 0,
                Theme = name,
            };
            LevelRecords.Update(record, name);
        }

        EventLevels.StartEvent(name, levels);
    }

    /// <summary>
    /// The map does what it has to do when the player comes back, up to a window in which they can tap.
    /// </summary>
    private void ReturnTo(string window)
    {
        Map.RestartReturn();
        Until(() => Top == window, 20);
        Assert.Equal(window, Top);
        Until(() => InputController.IsInputEnabled, 3);
        Assert.True(InputController.IsInputEnabled);
    }

    [Fact]
    public void A_won_tournament_leads_to_its_treasure()
    {
        ShowEvent(reached: 5, isWon: true);
        ReturnTo("LevelTournament_5_Complete");
        Assert.True(Button(5).Require("enable/star/star_2").ActiveSelf);
    }

    /// <summary>
    /// The ground reaches both edges of the window, which is then turned. The pin with the player's face stands whole
    /// between them, and covers neither its level nor the next one.
    /// </summary>
    [Theory]
    [InlineData(10, 1, 500, 1300)]
    [InlineData(5, 4, 500, 1300)]
    [InlineData(10, 7, 500, 1300)]
    [InlineData(10, 4, 1800, 850)]
    public void The_map_of_an_event_fits_the_window(int levels, int reached, int width, int height)
    {
        View = (width, height);
        ShowEvent(reached, levels: levels);
        Map.RestartReturn();
        Stage.Run(8);
        Check();
        Stage.View.Resize(height, width);
        Stage.Run(2);
        Check();

        void Check()
        {
            var edge = Stage.View.HalfHeight * Stage.View.Aspect;
            var ground = Edges(Map.Ground!.Require("container"));
            Assert.True(ground.Left < -edge + 0.01f && ground.Right > edge - 0.01f, $"the ground {ground} in {edge}");
            CheckPin();
            var pin = Map.PlayerPin!.Object.Require("Content");
            Assert.DoesNotContain(Enumerable.Range(reached, 2), level => Covers(pin, Button(level)));
        }

        static bool Covers(SceneObject pin, SceneObject button)
        {
            var place = pin.ToLocal(button.Position);
            return pin.Rect!.Contains(new(place.X, place.Y));
        }
    }

    private static (float Left, float Right) Edges(SceneObject part) =>
        (part.ToWorld(new(part.Rect!.Min, 0)).X, part.ToWorld(new(part.Rect.Max, 0)).X);

    private void CheckPin()
    {
        var edge = Stage.View.HalfHeight * Stage.View.Aspect;
        var pin = Edges(Map.PlayerPin!.Object.Require("Content"));
        Assert.True(pin.Left >= -edge && pin.Right <= edge, $"the pin {pin} in {edge}");
        Assert.InRange(Map.PlayerPin.Object.Position.Y, -Stage.View.HalfHeight, Stage.View.HalfHeight);
    }

    [Fact]
    public void The_first_level_stays_in_view_when_a_wide_window_grows()
    {
        View = (1100, 1000);
        ShowEvent(reached: 1);
        Map.RestartReturn();
        Stage.Run(8);
        Stage.View.Resize(1900, 1000);
        Stage.Run(2);
        Assert.InRange(Button(1).Position.Y, -Stage.View.HalfHeight, 0);
    }

    /// <summary>Without that, what bursts over a new level would be smaller than the level in a wide window.</summary>
    [Theory]
    [InlineData(640, 1136, 1f)]
    [InlineData(1136, 640, 1.775f)]
    public void Effects_on_the_map_of_a_tournament_grow_with_its_ground(int width, int height, float expected)
    {
        View = (width, height);
        ShowEvent(reached: 2);
        Map.RestartReturn();
        Stage.Run(3);
        var burst = Map.LevelButtonRoot!.Require("level_unlock_particle");
        Assert.All([burst, burst.Require("burst")], part => Assert.Equal(expected, part.LocalScale.X, 0.001f));
    }

    /// <summary>The map of an event does not show the button.</summary>
    [Fact]
    public void An_offer_that_begins_has_its_button_on_the_road_alone()
    {
        ShowEvent(reached: 3);
        Map.RestartReturn();
        Stage.Run(5);

        OfferController.Instance.MarkAsOnSale();
        Assert.False(MapScreen.Instance!.Object.Require<PersonalOfferButton>().Container!.ActiveSelf);
        ScreenStack.Instance.RequestCloseTop();
        Until(() => MapScreen.Instance!.Object.Require<PersonalOfferButton>().Container!.ActiveInTree, 10);
        Assert.True(MapScreen.Instance!.Object.Require<PersonalOfferButton>().Container!.ActiveInTree);
    }

    [Fact]
    public void A_tournament_whose_time_is_over_says_so()
    {
        ShowEvent(reached: 3, timeLeft: 0);
        ReturnTo("LevelTournament_Closed");
    }

    [Fact]
    public void After_a_lost_level_the_pin_goes_back_to_the_first_one_and_is_seen_all_the_way()
    {
        View = (500, 1300);
        ShowEvent(reached: 4);
        Map.RestartReturn();
        Stage.Run(4);
        Assert.True(Button(3).Require("enable").ActiveSelf);
        Assert.False(Button(5).Require("enable").ActiveSelf);

        LevelTournamentProgress.LoseFiveLevels();
        EventLevels.Load(UserProfile.PlayedEventName);
        WatchPinGoBack(lostLevel: 4);
        Until(() => Top == "LevelTournament_5_Boost" && InputController.IsInputEnabled, 20);
        Assert.Equal("LevelTournament_5_Boost", Top);
        Assert.True(InputController.IsInputEnabled);
        Assert.Equal((0, 1), (Map.TournamentWalk.StartsOverFrom, UserProfile.CurrentLevel));
        Assert.True(Button(1).Require("enable").ActiveSelf);
        Assert.All([2, 3, 4], level => Assert.False(Button(level).Require("enable").ActiveSelf));
        var beside = Map.PlayerPin!.Object.Position - Button(1).Position;
        Assert.InRange(beside.Length(), 0, 0.2f);
    }

    [Fact]
    public void In_a_wide_window_the_map_follows_the_pin_back()
    {
        View = (1280, 800);
        ShowEvent(reached: 5);
        Map.RestartReturn();
        Stage.Run(4);
        // The game was closed during the last level, so the map still shows the others as won.
        LevelTournamentProgress.LoseFiveLevels();
        WatchPinGoBack(lostLevel: 5);
    }

    /// <summary>The player begins with the first level again. Until the pin is there, it never leaves the window.</summary>
    private void WatchPinGoBack(int lostLevel)
    {
        Map.OnLevelEnded(new FinishedLevel { StartsOverFrom = lostLevel });
        Map.RestartReturn();
        for (var time = 0f; time <= lostLevel; time += Clock.StepTime)
        {
            Stage.Step();
            CheckPin();
        }
    }
}
