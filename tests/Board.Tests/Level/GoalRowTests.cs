using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>
/// The goals on the level's screen: icons swell when something reaches them, and a goal that was met gets a tick.
/// </summary>
public sealed class GoalRowTests : LevelPlayTest
{
    /// <summary>What a level's file says if it asks for nothing but its trays.</summary>
    private static readonly string OnlyTrays = Goals(Objective.Tray);

    [Fact]
    public void A_goal_that_swells_finishes_before_it_swells_again()
    {
        // Sweets land at the goal in fifteen frames: it swells for the first, and once more for all others.
        StartAndPlay();
        var icon = Icon(0);
        List<float> sizes = [1];
        for (var step = 0; step < 60; step++)
        {
            if (step < 15)
                Play.GoalArrivals.PulseGoalIcon(icon);
            Stage.Step();
            sizes.Add(icon.LocalScale.X);
            if (step == 15)
                Assert.Single(ParticleSpawner.ParticlePool.Object.Children, burst =>
                    burst.Name == GoalArrivals.ArrivalBurst && burst.Require<ParticleView>().IsPlaying
                );
        }

        var timesSwollen = Enumerable.Range(1, 59).Count(i => sizes[i] > sizes[i - 1] && sizes[i] >= sizes[i + 1]);
        Assert.Equal(2, timesSwollen);
        Assert.Equal(Vector3.One, icon.LocalScale);
    }

    [Fact]
    public void The_ice_of_a_tray_reaches_the_goal_of_the_trays()
    {
        // The level also asks for sweets of two colours.
        Start(
            SampleLevel("trays.xml")
                .Replace(OnlyTrays, Goals(Objective.Orders, Objective.Tray))
                .With("<Orders><No>0,1</No><Counts>50,50</Counts></Orders>")
        );
        Stage.Run(TimeToEnter);
        Play.StartRoutine(Play.Trays.Fill(Play.Trays.TraysToFill[0], missing: 0));
        List<string> swollen = [];
        for (var step = 0; step < 300; step++)
        {
            Stage.Step();
            swollen.AddRange(
                Screen
                    .ObjectiveRoot!.Children.Where(row => row.Require(ObjectiveRow.Icon).LocalScale != Vector3.One)
                    .Select(row => row.Name)
            );
        }

        Assert.Equal([ObjectiveRow.Trays], swollen.Distinct());
    }

    [Fact]
    public void The_icon_of_a_collected_cake_is_as_small_as_before()
    {
        Start(SampleLevel("locker-cake.xml"));
        Stage.Run(TimeToEnter);
        var icon = Icon(0);
        for (var hit = 0; hit < 2; hit++)
        {
            CaseActions.Start(Play, new CaseLine(0, "hit", ["0,3"]));
            Stage.Run(5);
            Assert.Equal(Vector3.One, icon.LocalScale);
        }
    }

    /// <summary>The goal gets its tick while the cake is still falling.</summary>
    [Fact]
    public void The_last_cake_falls_to_where_its_goal_has_room_for_the_tick()
    {
        StartAndPlay();
        Play.StartRoutine(Play.GoalArrivals.DropOntoGoal(new FlightArrival(null, Icon(0))));
        Stage.Run(0.1f);
        Play.GoalTicks.TickObjective(Order.All[OrderId.Sweet1].TallyOn(Play).Text);

        // The icon still slides to its new place, but the burst is there at once.
        Assert.NotEqual(0, Icon(0).LocalPosition.Y);
        var burst = ParticleSpawner
            .ParticlePool.Object.Children.Single(effect => effect.Name == "checkmark" && effect.ActiveSelf)
            .Position;
        Stage.Run(1);
        Assert.Equal(new Vector3(30, 0, 0), Icon(0).LocalPosition);
        Assert.InRange(Vector3.Distance(Icon(0).Require("img-status").Position with { Z = burst.Z }, burst), 0, 0.001f);
    }

    /// <summary>
    /// A finished goal gets a tick with a burst. The burst has a tick of its own, which must stand where the one that
    /// stays will be, and last until that is there.
    /// </summary>
    [Theory]
    [InlineData(640, 1136)]
    [InlineData(1136, 640)]
    public void The_tick_of_a_finished_goal_neither_jumps_nor_goes(int width, int height)
    {
        Stage.View.Resize(width, height);
        // A level with trays that also asks for its jelly, its stone and five sweets.
        Start(
            SampleLevel("trays.xml")
                .Replace(OnlyTrays, Goals(Objective.Jelly, Objective.Orders, Objective.Stone, Objective.Tray))
                .Replace(WithTray(CellCode.Plain, CellCode.Plain), WithTray(CellCode.Jelly, CellCode.FirstStone))
                .With("<Orders><No>0</No><Counts>5</Counts></Orders>")
        );
        Stage.Run(TimeToEnter);

        // All four goals are met at once.
        Play.Jelly.AddLayers(-Play.Jelly.LayersLeft);
        Play.Stones.AddHits(-Play.Stones.HitsLeft);
        Play.Goals.CountCollected(OrderId.Sweet1, 5);
        while (Play.Trays.TraysLeft > 0)
            Play.Trays.CountCollected();
        Play.StartRoutine(Play.ResolveCascadeStep(finishMove: false));
        List<SceneObject> ticks =
        [
            .. Screen
                .ObjectiveRoot!.Children.Where(row => row.ActiveSelf)
                .Select(row => row.Require(ObjectiveRow.Tick)),
        ];
        Assert.Equal(4, ticks.Count);
        while (ticks.Count > 0)
        {
            Stage.Step();
            foreach (var tick in ticks.FindAll(tick => tick.ActiveInTree))
            {
                ticks.Remove(tick);
                Assert.Contains(ParticleSpawner.ParticlePool.Object.Children, burst =>
                    burst.Name == "checkmark"
                    && burst.Require<ParticleView>().IsPlaying
                    && Vector2.Distance(
                        new Vector2(burst.Position.X, burst.Position.Y),
                        new Vector2(tick.Position.X, tick.Position.Y)
                    ) < 0.01f
                );
            }
        }
    }

    /// <summary>The row of a goal serves the next level, too. Some goals move its tick below their icon.</summary>
    [Fact]
    public void The_next_level_finds_the_tick_of_a_goal_in_its_own_place()
    {
        StartAndPlay();
        var tick = Screen.ObjectiveRoot!.Children[0].Require(ObjectiveRow.Tick);
        var place = tick.AnchoredPosition;
        Play.GoalTicks.TickObjective(Order.All[OrderId.Sweet1].TallyOn(Play).Text);
        Assert.NotEqual(place, tick.AnchoredPosition);
        Screen.Loss.GiveUp(delay: 0);
        WaitForScreen(ScreenNames.LevelFail);
        Assert.Equal(place, tick.AnchoredPosition);
    }

    /// <summary>The icon of a goal on the level's screen.</summary>
    private static SceneObject Icon(int row) => Screen.ObjectiveRoot!.Children[row].Require(ObjectiveRow.Icon);

    /// <summary>What a level's file says if it asks for these of its <see cref="Objective"/>s.</summary>
    private static string Goals(params int[] wanted) =>
        string.Join(',', Enumerable.Range(0, Objective.Tray + 1).Select(wanted.Contains));

    /// <summary>The beginning of the row with the tray, which stands in the fourth column.</summary>
    private static string WithTray(int first, int third) =>
        $"<BlockTag>{first},{CellCode.Plain},{third},{CellCode.TrayOrWeb}";
}
