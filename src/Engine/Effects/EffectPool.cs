using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Keeps used effects for the next time. Below its object lie the idle ones and those without another parent.
/// An effect is a template in "Effects/", or else a file in content/effects.
/// </summary>
public sealed class EffectPool : Component
{
    private readonly Dictionary<string, Stack<PooledEffect>> idle = [];

    /// <summary>The name under which game code finds it.</summary>
    public string Pool { get; set; } = "";

    /// <summary>The pool of a name; made at the top of the scene if there is none.</summary>
    public static EffectPool Named(string name)
    {
        var service = Stage.Current.Service<EffectService>();
        var pool = service.Find(name);
        if (pool != null) return pool!;
        var made = new SceneObject(name).Add<EffectPool>();
        made.Pool = name;
        service.Register(made);
        return made;
    }

    protected override void OnCreate()
    {
        if (Pool.Length > 0) Stage.Current.Service<EffectService>().Register(this);
    }

    /// <summary>
    /// An active instance in its default direction, otherwise as it was left; none if the effect is unknown.
    /// </summary>
    /// <param name="name">Name of the effect.</param>
    /// <param name="parent">None puts it below the pool.</param>
    /// <param name="position">World place; none leaves the local one.</param>
    /// <param name="angle">World angle in degrees.</param>
    public SceneObject? Spawn(string name, SceneObject? parent = null, Vector3? position = null, float angle = 0)
    {
        var item = Take(name) ?? Make(name);
        if (item is null) return null;
        var target = item.Object;
        if (parent == null) Fit();
        target.SetParent(parent == null ? Object : parent, false);
        target.LocalAngles = Vector3.Zero;
        if (item.IsPlain) target.LocalScale = Vector3.One;
        if (angle != 0) target.Angle = angle;
        if (position is { } place) target.Position = place;
        item.Hands++;
        item.IsOut = true;
        target.SetActive(true);
        if (item.ReturnsAfter > 0) Stage.Current.Service<EffectService>().ReturnLater(item, item.ReturnsAfter);
        return target;
    }

    /// <summary>
    /// An instance that goes wherever another object goes. It is no child of it: it is not hidden, scaled or destroyed with it, and
    /// ends where that one was last seen.
    /// </summary>
    /// <param name="offset">In the world.</param>
    public SceneObject? SpawnWith(SceneObject carrier, string name, Vector3 offset)
    {
        var made = Spawn(name, position: carrier.Position + offset);
        if (made is not null) Stage.Current.Service<EffectService>().Carry(made.Get<PooledEffect>()!, carrier, offset);
        return made;
    }

    /// <summary>What goes with an object stays where it is from now on, and plays to its end.</summary>
    public static void LeaveBehind(SceneObject carrier) => Stage.Current.Service<EffectService>().Drop(carrier);

    /// <summary>
    /// Gives an instance back, now or after game seconds. A delayed return is void once the instance has been returned
    /// otherwise, so it never takes it from its next user. What is not from a pool is destroyed.
    /// </summary>
    public void Despawn(SceneObject? target, float delay = 0)
    {
        if (target == null) return;
        var item = target!.Get<PooledEffect>();
        if (item == null || item!.Pool is null)
        {
            EngineObject.Destroy(target, delay);
            return;
        }

        if (!item.IsOut) return;
        if (delay > 0)
        {
            // Cancels the effect's own time of return: the caller's delay counts instead.
            item.Hands++;
            Stage.Current.Service<EffectService>().ReturnLater(item, delay);
        }
        else item.Pool.Store(item);
    }

    internal void Store(PooledEffect item)
    {
        item.IsOut = false;
        item.Carrier = null;
        item.Hands++;
        var target = item.Object;
        Tween.Stop(target, true);
        target.SetActive(false);
        if (Gone)
        {
            EngineObject.Destroy(target);
            return;
        }

        target.SetParent(Object, false);
        // Whoever takes it next may need it elsewhere.
        if (item.IsPlain) EngineObject.Destroy(target.Get<SortingGroup>());
        if (!idle.TryGetValue(item.Effect, out var stack)) idle[item.Effect] = stack = new Stack<PooledEffect>();
        stack.Push(item);
    }

    /// <summary>Has the scale of the board, so that a copy of a sweet is as large as the sweet.</summary>
    private void Fit()
    {
        var above = Object.Parent is { } holder ? MathF.Abs(holder.WorldScale.X) : 1;
        var scale = above > 0 ? Stage.Current.Service<EffectService>().Unit / above : 1;
        if (Object.LocalScale.X != scale) Object.LocalScale = new Vector3(scale, scale, 1);
    }

    private PooledEffect? Take(string name)
    {
        if (!idle.TryGetValue(name, out var stack)) return null;
        // Game code may have destroyed some of them, or their parents.
        while (stack.TryPop(out var item))
            if (!item.Gone) return item;
        return null;
    }

    private PooledEffect? Make(string name)
    {
        var path = "Effects/" + name;
        SceneObject made;
        var returns = -1f;
        var plain = !Templates.Exists(path);
        if (!plain) made = Templates.Load(path)!.Spawn(Object, active: false);
        else if (Effect.Exists(name))
        {
            var effect = Effect.Load(name)!;
            returns = effect.Returns;
            made = new SceneObject(name, Object);
            made.SetActive(false);
            made.Add<ParticleView>().Effect = name;
        }
        else
        {
            Log.ErrorOnce($"No effect \"{name}\" for the pool \"{Pool}\"");
            return null;
        }

        made.Name = name;
        var item = made.Add<PooledEffect>();
        (item.Effect, item.Pool, item.ReturnsAfter, item.IsPlain) = (name, this, returns, plain);
        return item;
    }
}

/// <summary>Marks an instance of a pool and counts how often it has changed hands.</summary>
internal sealed class PooledEffect : Component
{
    internal string Effect { get; set; } = "";

    internal EffectPool? Pool { get; set; }

    internal float ReturnsAfter { get; set; }

    /// <summary>Particles only: nobody expects a scale from the last use.</summary>
    internal bool IsPlain { get; set; }

    internal int Hands { get; set; }

    internal bool IsOut { get; set; }

    /// <summary>It goes where this one goes.</summary>
    internal SceneObject? Carrier { get; set; }

    internal Vector3 FromCarrier { get; set; }
}

/// <summary>The pools of a stage by name, and what is to go back to them.</summary>
internal sealed class EffectService : StageService
{
    private readonly Dictionary<string, EffectPool> pools = [];
    private readonly PriorityQueue<(PooledEffect Item, int Hands), double> returns = new();
    private readonly List<PooledEffect> carried = [];
    private int seeds;

    internal EffectScale? Measure { get; set; }

    /// <summary>World size of a board unit.</summary>
    internal float Unit => Measure == null ? EffectScale.Usual : MathF.Abs(Measure!.Object.WorldScale.X);

    internal int NextSeed() => ++seeds * 31_337;

    internal EffectPool? Find(string name) => pools.GetValueOrDefault(name);

    internal void Register(EffectPool pool) => pools[pool.Pool] = pool;

    internal void ReturnLater(PooledEffect item, float delay) => returns.Enqueue((item, item.Hands), Stage.Time + delay);

    internal void Carry(PooledEffect item, SceneObject carrier, Vector3 offset)
    {
        (item.Carrier, item.FromCarrier) = (carrier, offset);
        if (!carried.Contains(item)) carried.Add(item);
    }

    internal void Drop(SceneObject carrier)
    {
        foreach (var item in carried)
            if (item.Carrier == carrier) item.Carrier = null;
    }

    protected internal override void OnMotion()
    {
        while (returns.TryPeek(out var due, out var time) && time <= Stage.Time + 1e-4)
        {
            returns.Dequeue();
            var (item, hands) = due;
            if (!item.Gone && item.IsOut && item.Hands == hands) item.Pool!.Store(item);
        }
    }

    /// <summary>By now everything has moved.</summary>
    protected internal override void OnLayout()
    {
        for (var i = carried.Count - 1; i >= 0; i--)
        {
            var item = carried[i];
            if (item.Gone || item.Carrier == null || !item.Carrier!.ActiveInTree) carried.RemoveAt(i);
            else item.Object.Position = item.Carrier.Position + item.FromCarrier;
        }
    }
}
