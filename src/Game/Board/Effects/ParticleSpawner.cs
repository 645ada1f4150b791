using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Gives access to the pool of effects that the whole game uses: trails, splashes and the flying copies of sweets.
/// </summary>
public static class ParticleSpawner
{
    public static EffectPool ParticlePool => EffectPool.Named("ParticleSpawn");

    /// <summary>Where effects belong that were put under another parent and are done.</summary>
    public static SceneObject ParticlePoolRoot => ParticlePool.Object;

    /// <summary>The sorting order of effects in a window: higher than anything that a window has itself.</summary>
    private const int OrderInWindow = 1000;

    /// <summary>
    /// Shows an effect in front of a part of a window, and lets it go with the window. Without these two methods,
    /// effects lie below all windows.
    /// </summary>
    public static void SpawnInFrontOf(SceneObject part, string effect, float size = 1) =>
        SpawnInWindow(part, effect, size);

    /// <summary>Shows a burst around a part of a window, between the window and the part.</summary>
    public static void SpawnBehind(SceneObject part, string effect, float size)
    {
        part.GetOrAdd<SortingGroup>().SortingOrder = OrderInWindow + 1;
        SpawnInWindow(part, effect, size);
    }

    private static void SpawnInWindow(SceneObject part, string effect, float size)
    {
        const float depth = -5;
        if (ParticlePool.Spawn(effect, part.Parent, part.Position with { Z = depth }) is not { } shown)
            return;
        shown.LocalScale = new Vector3(size);
        shown.GetOrAdd<SortingGroup>().SortingOrder = OrderInWindow;
    }
}
