using System.Numerics;

namespace Pelloria.Engine;

/// <summary>The pools of a stage by name, and what is to go back to them.</summary>
internal sealed class EffectService : StageService
{
    /// <summary>Sums of steps may fall short of a time by so much.</summary>
    private const double TimeTolerance = 1e-4;

    private readonly Dictionary<string, EffectPool> pools = [];

    /// <summary>
    /// What goes back by itself, by the game time at which it does. If its generation has changed by then, this return
    /// is void: the effect was given back earlier, or another time was set for it.
    /// </summary>
    private readonly PriorityQueue<(PooledEffect Item, int Generation), double> plannedReturns = new();

    /// <summary>Those that have ended are taken out at the next layout.</summary>
    private readonly List<PooledEffect> followers = [];

    /// <summary>Shared by all effects, as they are drawn one after the other.</summary>
    internal VisibleParticles Particles { get; } = new();

    private int seeds;

    /// <summary>
    /// The board that is shown now, which <see cref="EffectScale"/> sets and takes away; none where there is no board.
    /// </summary>
    internal EffectScale? Scale { get; set; }

    /// <summary>World size of a board unit.</summary>
    internal float Unit => Scale == null ? EffectScale.Default : MathF.Abs(Scale!.Object.WorldScale.X);

    /// <summary>A new one for the random values of each effect that starts.</summary>
    internal int NextSeed()
    {
        // Emitters add to the seed of their effect: effects that start one after the other must not look alike.
        const int apart = 31_337;
        return ++seeds * apart;
    }

    internal EffectPool? Find(string name) => pools.GetValueOrDefault(name);

    internal void Register(EffectPool pool) => pools[pool.PoolName] = pool;

    internal void ReturnLater(PooledEffect item, float delay) =>
        plannedReturns.Enqueue((item, item.Generation), Stage.Time + delay);

    internal void Follow(PooledEffect item, SceneObject followed, Vector3 offset)
    {
        item.Follow(followed, offset);
        if (!followers.Contains(item))
            followers.Add(item);
    }

    internal void StopFollowing(SceneObject followed)
    {
        foreach (var item in followers)
            if (item.Followed == followed)
                item.StopFollowing();
    }

    protected internal override void OnMotion()
    {
        while (plannedReturns.TryPeek(out var due, out var time) && time <= Stage.Time + TimeTolerance)
        {
            plannedReturns.Dequeue();
            var (item, generation) = due;
            if (!item.IsDestroyed && item.IsInUse && item.Generation == generation)
                item.Pool!.Store(item);
        }
    }

    /// <summary>Followers move last, once everything else has moved.</summary>
    protected internal override void OnLayout()
    {
        for (var i = followers.Count - 1; i >= 0; i--)
        {
            var item = followers[i];
            if (item.IsDestroyed || item.Followed == null || !item.Followed!.ActiveInTree)
                followers.RemoveAt(i);
            else
                item.Object.Position = item.Followed.Position + item.FollowOffset;
        }
    }
}
