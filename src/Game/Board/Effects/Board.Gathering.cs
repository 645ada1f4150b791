using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Matched objects fly into the cell where something is made of them. The grid does not change: callers clear the cells
/// afterwards, and the flight stands in for the effects of their destruction.
/// </summary>
public partial class Board
{
    /// <summary>
    /// Flies a copy to its cell. There the new special shows itself while the copies still slow down, so they shrink away before it.
    /// One that falls on meanwhile takes them along.
    /// </summary>
    internal static void Gather(SceneObject copy, Cell to, EffectPool pool, Action? arrival = null)
    {
        var (start, end, carrier) = (copy.Position, to.Tile.Position, to.Piece);
        copy.LocalScale = Vector3.One;
        copy.DoScale(0, 0.1f).SetDelay(0.2f).SetEase(Ease.Linear);
        copy.DoValue(0, 1, 0.5f, Approach).SetEase(Ease.OutExpo).OnComplete(() =>
        {
            pool.Despawn(copy);
            arrival?.Invoke();
        });

        void Approach(float share)
        {
            // Any other object may be among the spares by now, or somewhere else on the board.
            if (carrier != null && Trait.Special.Has(carrier.Kind())) end = carrier.Position with { Z = end.Z };
            copy.Position = Vector3.Lerp(start, end, share);
        }
    }

    internal static void Fly(SceneObject item, Vector3 to, float time, Ease ease, EffectPool pool) =>
        item.DoMove(to, time).SetEase(ease).OnComplete(() => pool.Despawn(item));
}
