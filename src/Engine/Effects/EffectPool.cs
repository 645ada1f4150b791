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
    public string PoolName { get; set; } = "";

    /// <summary>The pool of a name; made at the top of the scene if there is none.</summary>
    public static EffectPool Named(string name)
    {
        var service = Stage.Current.Service<EffectService>();
        if (service.Find(name) is { IsDestroyed: false } pool)
            return pool;
        var made = new SceneObject(name).Add<EffectPool>();
        made.PoolName = name;
        service.Register(made);
        return made;
    }

    protected override void OnCreate()
    {
        if (PoolName.Length > 0)
            Stage.Current.Service<EffectService>().Register(this);
    }

    /// <summary>
    /// An active instance in its default direction; none if the effect is unknown. One that is made of particles alone
    /// has its usual size, and one from a template is as it was left.
    /// </summary>
    /// <param name="name">Name of the effect.</param>
    /// <param name="parent">None puts it below the pool.</param>
    /// <param name="position">World place; none leaves it at the local place that its last use gave it.</param>
    /// <param name="angle">World angle in degrees; 0 leaves it turned like its parent.</param>
    public SceneObject? Spawn(string name, SceneObject? parent = null, Vector3? position = null, float angle = 0)
    {
        var item = TakeIdle(name) ?? Make(name);
        if (item is null)
            return null;
        var target = item.Object;
        Place(target, parent, position, angle, resetScale: item.IsParticlesOnly);
        // Its particles start when it is shown: by then it must be in its place.
        item.BeginUse();
        target.SetActive(true);
        if (item.ReturnsAfter > 0)
            Stage.Current.Service<EffectService>().ReturnLater(item, item.ReturnsAfter);
        return target;
    }

    private void Place(SceneObject target, SceneObject? parent, Vector3? position, float angle, bool resetScale)
    {
        if (parent == null)
            MatchBoardScale();
        target.SetParent(parent == null ? Object : parent, keepWorldTransform: false);
        target.LocalAngles = Vector3.Zero;
        if (resetScale)
            target.LocalScale = Vector3.One;
        if (angle != 0)
            target.Angle = angle;
        if (position is { } place)
            target.Position = place;
    }

    /// <summary>
    /// An instance that follows another object without being its child. So it is not hidden, scaled or destroyed with
    /// that object, and plays to its end where it was last seen.
    /// </summary>
    /// <param name="offset">From the followed object, in world units.</param>
    public SceneObject? SpawnFollowing(SceneObject followed, string name, Vector3 offset)
    {
        var made = Spawn(name, position: followed.Position + offset);
        if (made is not null)
            Stage.Current.Service<EffectService>().Follow(made.Get<PooledEffect>()!, followed, offset);
        return made;
    }

    /// <summary>Effects that follow this object stay where they are from now on, and play to their end.</summary>
    public static void StopFollowing(SceneObject followed) =>
        Stage.Current.Service<EffectService>().StopFollowing(followed);

    /// <summary>
    /// Gives an instance back, now or after game seconds. A delayed return is void once the instance has been returned
    /// otherwise, so it never takes it from its next user. It goes back to the pool that has made it, which may be
    /// another than this one. What is not from a pool is destroyed.
    /// </summary>
    public void Despawn(SceneObject? target, float delay = 0)
    {
        if (target is null or { IsDestroyed: true })
            return;
        if (target.Get<PooledEffect>() is not { IsDestroyed: false, Pool: { } pool } item)
        {
            EngineObject.Destroy(target, delay);
            return;
        }

        if (!item.IsInUse)
            return;
        if (delay > 0)
        {
            // The caller's delay counts instead of the effect's own time of return.
            item.CancelReturn();
            Stage.Current.Service<EffectService>().ReturnLater(item, delay);
        }
        else
            pool.Store(item);
    }

    internal void Store(PooledEffect item)
    {
        item.EndUse();
        var target = item.Object;
        Tween.Stop(target, withChildren: true);
        target.SetActive(false);
        if (IsDestroyed)
        {
            EngineObject.Destroy(target);
            return;
        }

        target.SetParent(Object, keepWorldTransform: false);
        // Somebody may have drawn it within a group of their own. Whoever takes it next may need it elsewhere.
        if (item.IsParticlesOnly)
            EngineObject.Destroy(target.Get<SortingGroup>());
        if (!idle.TryGetValue(item.Effect, out var stack))
            idle[item.Effect] = stack = new Stack<PooledEffect>();
        stack.Push(item);
    }

    /// <summary>Gives the pool the scale of the board, so that a copy of a sweet is as large as the sweet.</summary>
    private void MatchBoardScale()
    {
        var above = Object.Parent is { } holder ? MathF.Abs(holder.WorldScale.X) : 1;
        var scale = above > 0 ? Stage.Current.Service<EffectService>().Unit / above : 1;
        if (Object.LocalScale.X != scale)
            Object.LocalScale = new Vector3(scale, scale, 1);
    }

    private PooledEffect? TakeIdle(string name)
    {
        if (!idle.TryGetValue(name, out var stack))
            return null;
        // Game code may have destroyed some of them, or their parents.
        while (stack.TryPop(out var item))
            if (!item.IsDestroyed)
                return item;
        return null;
    }

    private PooledEffect? Make(string name)
    {
        var path = "Effects/" + name;
        if (Templates.Exists(path))
        {
            var made = Templates.Load(path)!.Spawn(Object, active: false);
            return MakePooled(made, name, Effect.ManualReturn, isParticlesOnly: false);
        }

        if (Effect.Exists(name) && Effect.Load(name) is { } effect)
        {
            var made = new SceneObject(name, Object);
            made.SetActive(false);
            made.Add<ParticleView>().Effect = name;
            return MakePooled(made, name, effect.Returns, isParticlesOnly: true);
        }

        Log.ErrorOnce($"No effect \"{name}\" for the pool \"{PoolName}\"");
        return null;
    }

    private PooledEffect MakePooled(SceneObject made, string name, float returnsAfter, bool isParticlesOnly)
    {
        made.Name = name;
        var item = made.Add<PooledEffect>();
        item.Initialise(this, name, returnsAfter, isParticlesOnly);
        return item;
    }
}
