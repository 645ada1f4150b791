using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Marks an instance of a pool: which effect it is, whether somebody has it, and what it follows.</summary>
internal sealed class PooledEffect : Component
{
    internal string Effect { get; private set; } = "";

    /// <summary>
    /// Where it goes back to. A copy that game code has made of it has none, and is destroyed instead.
    /// </summary>
    internal EffectPool? Pool { get; private set; }

    /// <summary>Seconds after which it goes back by itself; 0 or less leaves that to whoever took it.</summary>
    internal float ReturnsAfter { get; private set; }

    /// <summary>
    /// It is made of particles alone, without a template. Then it gets its usual size again for each use, where those
    /// with a template stay as they were left.
    /// </summary>
    internal bool IsParticlesOnly { get; private set; }

    internal bool IsInUse { get; private set; }

    /// <summary>
    /// A return that was planned is void once this number has changed: by then somebody else may have the instance.
    /// </summary>
    internal int Generation { get; private set; }

    /// <summary>The object that it follows; none if it stays where it is.</summary>
    internal SceneObject? Followed { get; private set; }

    /// <summary>From the followed object, in world units.</summary>
    internal Vector3 FollowOffset { get; private set; }

    /// <summary>
    /// How large somebody wants a part of an effect: its own scale, times those of the parts above it up to the whole
    /// effect. What the effect hangs below doesn't count.
    /// </summary>
    internal static Vector3 ScaleOf(SceneObject part)
    {
        var scale = part.LocalScale;
        if (part.GetInParents<PooledEffect>() is not { } pooled)
            return scale;
        for (var item = part; !ReferenceEquals(item, pooled.Object) && item.Parent is { } parent; item = parent)
            scale *= parent.LocalScale;
        return scale;
    }

    internal void Initialise(EffectPool pool, string effect, float returnsAfter, bool isParticlesOnly) =>
        (Pool, Effect, ReturnsAfter, IsParticlesOnly) = (pool, effect, returnsAfter, isParticlesOnly);

    internal void BeginUse()
    {
        CancelReturn();
        IsInUse = true;
    }

    internal void EndUse()
    {
        CancelReturn();
        IsInUse = false;
        Followed = null;
    }

    internal void CancelReturn() => Generation++;

    internal void Follow(SceneObject followed, Vector3 offset) => (Followed, FollowOffset) = (followed, offset);

    internal void StopFollowing() => Followed = null;
}
