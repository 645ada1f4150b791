using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Events;

/// <summary>The map of a tournament over levels of its own: what stands on it, whenever the player comes.</summary>
public sealed class RoundsMapTests : RoundsPlayTest
{
    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void A_won_level_gets_its_stars_one_after_the_other_and_a_burst_marks_the_next(int levels)
    {
        Announce(levels);
        EnterAndOpenFirstLevel();
        WinLevel();
        // Of five levels the next one would open. It waits until the stars have been seen.
        if (levels == 10)
        {
            WaitForWindow(WonWindow);
            Tap("btn-close");
        }

        // The third star comes after the first.
        Until(() => Top == ScreenNames.Map && SizeOf(1) > 0.5f);
        Assert.Equal(0, SizeOf(3));
        Until(() => SizeOf(3) > 0.99f, 2);

        var burst = Part("level_unlock_particle");
        Until(() => burst.ActiveInTree, 2);
        Assert.Equal(Part("Level-2").Position.Y, burst.Position.Y, 0.01f);
        Assert.Equal(
            MapController.Instance!.Object.Require<EventLevelPainter>().CurrentLevelPicture,
            Part("Level-2/enable").Require<ImageView>().Sprite
        );

        static float SizeOf(int star)
        {
            var shown = Part($"Level-1/enable/star/star_{star}");
            return shown.ActiveInTree ? shown.LocalScale.X : 0;
        }
    }

    [Fact]
    public void Won_levels_keep_their_stars_and_the_current_one_its_ring_when_the_player_returns()
    {
        Announce(10);
        EnterAndOpenFirstLevel();
        WinLevel();
        WaitForWindow(WonWindow);
        Tap("btn-close");
        Until(() => Top == ScreenNames.Map && MapController.Instance is { IsReturning: false });
        Stage.Run(3);
        AssertFirstLevelIsWonAndSecondHasRing();
        Turn(1136, 640);
        AssertRingLiesOnSecondLevel();

        // The player goes to the road and returns.
        Tap("btn-leave");
        WaitForRoad();
        Stage.Run(3);
        Tap(MapButton);
        WaitForMap();
        Stage.Run(2);
        AssertFirstLevelIsWonAndSecondHasRing();
        Turn(640, 1136);
        AssertRingLiesOnSecondLevel();

        static void AssertFirstLevelIsWonAndSecondHasRing()
        {
            Assert.True(Part("Level-1/enable/star/star_3").ActiveInTree);
            Assert.False(Part("Level-2/enable/star/star_1").ActiveInTree);
            Assert.True(Part("selected level").ActiveInTree);
            AssertRingLiesOnSecondLevel();
        }

        static void AssertRingLiesOnSecondLevel()
        {
            var (level, ring) = (Part("Level-2/enable").Position, Part("selected level").Position);
            Assert.Equal(level.X, ring.X, 0.01f);
            Assert.Equal(level.Y, ring.Y, 0.01f);
        }

        void Turn(int width, int height)
        {
            View = (width, height);
            Stage.View.Resize(width, height);
            Stage.Run(3);
        }
    }

    [Theory]
    [InlineData(5)]
    [InlineData(10)]
    public void The_road_of_all_levels_is_not_seen_again_on_the_way_in(int levels)
    {
        Announce(levels);
        Tap("btn-ok");
        var curtain = GameUIController.Instance.LoadingScreen!;
        Until(() => curtain.ActiveSelf);
        Until(() => curtain.Require<GroupAlpha>().Alpha < 1);
        Assert.Equal(levels, LevelsOnMap);
    }

    /// <summary>
    /// Won blasts fly to the button of their tournament. It stands on the road: here a copy of it appears, and grows
    /// for a moment.
    /// </summary>
    [Fact]
    public void The_button_that_gets_the_points_of_five_levels_answers()
    {
        Announce(5);
        Enter();
        LeagueTournaments.SetCurrent(LeagueTournamentType.Blast);
        BlastTournamentController.Instance.RunSample(score: 0);
        BlastTournamentClock.Instance.MoveEnd(TimeSpan.FromHours(1));
        var map = MapController.Instance!.Object;
        var buttons = map.Require("SafeArea/EventButtonsContainer").Children;
        var buttonsBefore = buttons.ToList();
        var points = map.Require<LevelTournamentPoints>();
        points.StartRoutine(points.PayOut());

        var largest = 0f;
        for (var time = 0f; time < 4; time += Clock.StepTime)
        {
            Stage.Step();
            largest = Math.Max(largest, SizeOfCopy());
        }

        Assert.InRange(largest, 1.1f, 1.5f);

        // 0 while there is none.
        float SizeOfCopy() => buttons.Except(buttonsBefore).FirstOrDefault()?.LocalScale.X ?? 0;
    }

    /// <summary>A part of the tournament's map.</summary>
    private static SceneObject Part(string name) => MapController.Instance!.LevelButtonRoot!.Require(name);
}
