using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flies copies of pieces over the board, and gives them back to their pool.</summary>
public partial class Board
{
    /// <summary>
    /// Flies a copy into the cell where a match becomes a special. The special is seen while the copies still slow
    /// down, so they shrink away before it. If it falls on meanwhile, they follow it.
    /// </summary>
    internal static void Gather(SceneObject copy, Cell to, EffectPool pool, Action? arrival = null)
    {
        const float flightTime = 0.5f,
            timeInFullSize = 0.2f,
            shrinkTime = 0.1f;
        var (start, end) = (copy.Position, to.Tile.Position);
        var special = to.Piece;
        copy.LocalScale = Vector3.One;
        copy.DoScale(0, shrinkTime).SetDelay(timeInFullSize).SetEase(Ease.Linear);
        copy.DoValue(0, 1, flightTime, Approach)
            .SetEase(Ease.OutExpo)
            .OnComplete(() =>
            {
                pool.Despawn(copy);
                arrival?.Invoke();
            });

        void Approach(float share)
        {
            // If it is no special any more, it may be among the spares by now, or somewhere else on the board.
            if (special != null && Trait.Special.Has(special.Kind()))
                end = special.Position with { Z = end.Z };
            copy.Position = Vector3.Lerp(start, end, share);
        }
    }

    internal static void Fly(SceneObject item, Vector3 to, float time, Ease ease, EffectPool pool) =>
        item.DoMove(to, time).SetEase(ease).OnComplete(() => pool.Despawn(item));
}
