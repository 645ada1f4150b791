using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Matched objects fly into the cell where something is made of them. The grid does not change: callers clear the cells
/// afterwards, and the flight stands in for the effects of their destruction.
/// </summary>
public partial class GamePlay
{
    /// <summary>
    /// Flies a copy to its cell. There the new special shows itself while the copies still slow down, so they shrink away before it.
    /// </summary>
    internal static void Gather(SceneObject copy, BlockManager to, EffectPool pool)
    {
        copy.LocalScale = Vector3.One;
        copy.DoScale(0, 0.1f).SetDelay(0.2f).SetEase(Ease.Linear);
        Fly(copy, to._Block.Position, 0.5f, Ease.OutExpo, pool);
    }

    internal static void Fly(SceneObject item, Vector3 to, float time, Ease ease, EffectPool pool) =>
        item.DoMove(to, time).SetEase(ease).OnComplete(() => pool.Despawn(item));
}
