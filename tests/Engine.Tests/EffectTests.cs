using System.Diagnostics;
using System.Numerics;
using Xunit;

namespace Pelloria.Engine.Tests;

/// <summary>
/// Effects are text files that say which particles fly where: "emit" begins a source, "along" leaves particles on the
/// way of others, and "after" puts them where others end. A pool keeps the objects that show them.
/// </summary>
public sealed class EffectTests : ContentTest
{
    public EffectTests()
    {
        Write(
            "art/palette.json",
            """{ "c": { "1": { "name": "blue", "mid": "#0000ff" }, "2": { "name": "red", "mid": "#ff0000" } } }"""
        );
        Write(
            "effects/burst_{c}.txt",
            """
            effect returns=1
            emit sprite=fx_shard burst=8 life=0.5 speed=2 even color={c.mid}
              along sprite=fx_dust rate=30 life=0.2
              after sprite=fx_pop life=0.3
            """
        );
        Write("effects/flash {c.name}.txt", "emit sprite=fx_flash");
        Write("effects/smoke.txt", "emit sprite=fx_smoke rate=10 life=1 speed=1 direction=90 fan=0");
        Write(
            "effects/rocket.txt",
            "emit sprite=fx_head life=30\n  along sprite=fx_spark rate=9\nemit world sprite=fx_smoke rate=10 life=1"
        );
        new SceneObject("units").Add<EffectScale>();
        Write("templates/Effects/Carrier.tpl", "Carrier\n  + TrailView\n");
    }

    private static EffectPool Pool => EffectPool.Named("ParticleSpawn");

    /// <summary>The particles that an object shows now.</summary>
    private static List<Particle> Look(SceneObject on)
    {
        List<Particle> seen = [];
        var view = on.Get<ParticleView>()!;
        view.RecordPosition();
        foreach (var particle in view.GatherParticles())
            seen.Add(particle);
        return seen;
    }

    private static int Count(List<Particle> seen, string sprite) => seen.Count(p => p.Sprite == sprite);

    [Fact]
    public void Where_particles_are_follows_from_the_time_since_the_start()
    {
        Assert.Equal(["burst_1", "burst_2", "flash blue", "flash red", "rocket", "smoke"], Effect.All);
        var burst = Pool.Spawn("burst_2", null, new Vector3(1, 2, -1))!;
        Stage.Run(0.25f);
        var seen = Look(burst);
        Assert.Equal(8, Count(seen, "fx_shard"));
        Assert.Equal(0, Count(seen, "fx_pop"));
        // Each of the eight shards leaves 30 a second, which last for 0.2 seconds: six at a time, 48 in all.
        Assert.InRange(Count(seen, "fx_dust"), 40, 56);
        Assert.Equal(new Color(1, 0, 0), seen[0].Color);
        // The first shard flies straight up, two cells a second. A cell has 100 points.
        Assert.Equal(0.25f * 2 * 100 * SpriteView.UnitsPerPoint, seen[0].Position.Y, 0.02f);
        // To look at particles does not move them.
        Assert.Equal(seen.Select(p => p.Position), Look(burst).Select(p => p.Position));

        // After half a second the eight shards have gone, and pop.
        Stage.Run(0.35f);
        seen = Look(burst);
        Assert.Equal(0, Count(seen, "fx_shard"));
        Assert.Equal(8, Count(seen, "fx_pop"));
        Stage.Run(0.3f);
        Assert.Empty(Look(burst));
        Assert.False(burst.Get<ParticleView>()!.IsPlaying);
    }

    [Fact]
    public void Effects_have_the_size_of_the_board_wherever_they_hang()
    {
        var board = new SceneObject("board") { LocalScale = new Vector3(0.5f) };
        board.Add<EffectScale>();
        var label = new SceneObject("label") { LocalScale = new Vector3(0.01f) };
        var views = new[] { Pool.Spawn("burst_1"), Pool.Spawn("burst_1", label), Pool.Spawn("burst_1", board) };
        views[2]!.LocalScale = new Vector3(2);
        Stage.Run(0.1f);
        var sizes = views.Select(v => Look(v!)[0].Scale.X * v!.WorldScale.X).ToArray();
        Assert.Equal([0.5f, 0.5f, 1], sizes.Select(s => MathF.Round(s, 4)));
        Assert.Equal(0.5f, Pool.Spawn("Carrier")!.WorldScale.X);
    }

    [Fact]
    public void A_steady_source_runs_until_stopped()
    {
        var smoke = Pool.Spawn("smoke")!;
        Stage.Run(30);
        Assert.InRange(Look(smoke).Count, 9, 11);
        smoke.Get<ParticleView>()!.Stop();
        Stage.Run(0.5f);
        Assert.InRange(Look(smoke).Count, 4, 6);
        Stage.Run(0.6f);
        Assert.Empty(Look(smoke));
    }

    [Fact]
    public void Smoke_that_a_rocket_has_left_on_its_way_outlives_the_rocket()
    {
        var rocket = Pool.Spawn("rocket")!;
        var view = rocket.Get<ParticleView>()!;
        Stage.Run(2);
        Assert.Equal(["fx_head", "fx_smoke", "fx_spark"], Look(rocket).Select(p => p.Sprite).Distinct().Order());
        view.Extinguish();
        Stage.Run(0.5f);
        Assert.Equal(["fx_smoke"], Look(rocket).Select(p => p.Sprite).Distinct());
        Stage.Run(0.6f);
        Assert.Empty(Look(rocket));
        view.Play();
        Stage.Step();
        Assert.Equal(1, Count(Look(rocket), "fx_head"));
    }

    [Fact]
    public void A_delayed_return_never_takes_an_instance_from_its_next_user()
    {
        var first = Pool.Spawn("Carrier")!;
        Pool.Despawn(first, 1);
        Stage.Run(0.5f);
        first.DoMove(Vector3.One, 5);
        Pool.Despawn(first);
        Assert.False(Tween.IsRunning(first));
        Assert.False(first.ActiveSelf);

        // The next user gets the same object, and keeps it when the first delay is over.
        var second = Pool.Spawn("Carrier")!;
        Assert.True(second == first);
        Stage.Run(1);
        Assert.True(second.ActiveSelf);
        Pool.Despawn(second, 0.2f);
        Stage.Run(0.25f);
        Assert.False(second.ActiveSelf);
    }

    [Fact]
    public void Effects_go_back_by_themselves_unless_their_user_says_otherwise()
    {
        var first = Pool.Spawn("burst_1")!;
        var second = Pool.Spawn("burst_1")!;
        Pool.Despawn(second, 2);
        Stage.Run(1.1f);
        Assert.False(first.ActiveSelf);
        Assert.True(second.ActiveSelf);
        Stage.Run(1);
        Assert.False(second.ActiveSelf);
    }

    [Fact]
    public void An_effect_follows_an_object_but_is_neither_scaled_nor_hidden_with_it()
    {
        var followed = new SceneObject("carrier") { Position = new Vector3(1, 1, 0) };
        var light = Pool.SpawnFollowing(followed, "burst_1", new Vector3(0, 0, -1))!;
        Stage.Step();
        var size = Look(light)[0].Scale * light.WorldScale.X;
        followed.DoMove(new Vector3(1, -2, 0), 0.1f);
        followed.DoScale(3, 0.1f);
        for (var i = 0; i < 10; i++)
        {
            Stage.Step();
            Assert.Equal(followed.Position - Vector3.UnitZ, light.Position);
        }

        Assert.Equal(size, Look(light)[0].Scale * light.WorldScale.X);

        // When the object is hidden, the effect stays where it was.
        followed.SetActive(false);
        followed.Position = new Vector3(50, 50, 0);
        Stage.Step();
        Assert.True(light.ActiveInTree);
        Assert.Equal(new Vector3(1, -2, -1), light.Position);

        // Whoever gets the light next can place it freely, even if the object that it followed is in use again.
        followed.SetActive(true);
        Stage.Run(1);
        Assert.False(light.ActiveSelf);
        Assert.True(Pool.Spawn("burst_1", position: Vector3.Zero) == light);
        Stage.Step();
        Assert.Equal(Vector3.Zero, light.Position);
    }

    [Fact]
    public void Destroyed_instances_are_never_handed_out_and_unknown_effects_give_none()
    {
        var holder = new SceneObject("holder");
        var first = Pool.Spawn("Carrier", holder)!;
        first.LocalScale = new Vector3(2);
        Pool.Despawn(first);
        Assert.Equal(2, first.LocalScale.X);
        EngineObject.Destroy(first);
        var second = Pool.Spawn("Carrier", holder)!;
        Assert.False(second == first);
        EngineObject.Destroy(holder);
        Pool.Despawn(second);
        Assert.True(Pool.Spawn("Carrier") != null);

        var errors = Log.ErrorCount;
        Assert.Null(Pool.Spawn("nothing"));
        Assert.Null(Pool.Spawn("nothing"));
        Assert.Equal(errors + 1, Log.ErrorCount);
    }

    [Fact]
    public void Thousands_of_effects_cost_little_without_a_window()
    {
        const int effectsInStep = 20,
            stepsOfEffect = 60;
        // The machine may be busy with something else: the best of several runs tells what it costs.
        var best = Enumerable.Range(0, 5).Min(_ => Run());
        Assert.True(best < 300, $"{best} ms");
        // Objects are used again: there are hardly more than are needed at the same time.
        const int needed = effectsInStep * stepsOfEffect;
        Assert.InRange(Pool.Object.Children.Count, needed, needed + 100);

        long Run()
        {
            var watch = Stopwatch.StartNew();
            for (var i = 0; i < 200; i++)
            {
                for (var k = 0; k < effectsInStep; k++)
                    Pool.Spawn("burst_1", null, new Vector3(k, 0, 0));
                Stage.Step();
            }

            return watch.ElapsedMilliseconds;
        }
    }

    [Fact]
    public void Looking_at_particles_and_trails_allocates_nothing()
    {
        var comet = MakeComet();
        var trail = comet.Get<TrailView>()!;
        var view = comet.Add<ParticleView>();
        view.Effect = "burst_1";
        view.Play();

        // The first looks make room for what comes.
        const int firstLooks = 5;
        long used = 0;
        for (var frame = 0; frame < 20; frame++)
        {
            Stage.Step();
            if (frame == firstLooks)
                used = GC.GetAllocatedBytesForCurrentThread();
            view.RecordPosition();
            foreach (var particle in view.GatherParticles())
                _ = particle.Scale;
            _ = trail.GatherPoints();
        }

        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - used);
    }

    [Fact]
    public void A_trail_has_a_point_for_each_frame_and_ends_at_its_object()
    {
        const int frames = 20;
        var comet = MakeComet();
        var trail = comet.Get<TrailView>()!;
        for (var frame = 1; frame <= frames; frame++)
        {
            Stage.Step();
            var points = trail.GatherPoints();
            Assert.Equal(frame, points.Length);
            Assert.Equal(comet.Position.X, points[^1].Position.X);
        }

        trail.Clear();
        Assert.Equal(1, trail.GatherPoints().Length);
    }

    /// <summary>An object with a trail, on its way to the right.</summary>
    private static SceneObject MakeComet()
    {
        var comet = Pool.Spawn("Carrier")!;
        comet.DoMove(new Vector3(3, 0, 0), 0.5f).SetEase(Ease.Linear);
        return comet;
    }
}
