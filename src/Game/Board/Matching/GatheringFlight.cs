using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Flies copies of matched pieces into the cell where their match becomes a special or a doll, or is collected.
/// </summary>
internal static class GatheringFlight
{
    /// <summary>
    /// A copy slows down towards the end of its flight, when the special is seen already. So it shrinks away before.
    /// </summary>
    private const float FlightTime = 0.5f,
        ShrinkTime = 0.1f;

    /// <summary>Seconds until a copy has come so near that the special may appear.</summary>
    internal const float TimeInFullSize = FlightTime * 0.4f;

    /// <param name="pool">Gets the copy back when it has landed.</param>
    internal static void Start(SceneObject copy, Cell to, EffectPool pool, Action? landed = null)
    {
        var (start, end) = (copy.Position, to.Tile.Position);
        var special = to.Piece;
        copy.LocalScale = Vector3.One;
        copy.DoScale(0, ShrinkTime).SetDelay(TimeInFullSize).SetEase(Ease.Linear);
        copy.DoValue(0, 1, FlightTime, Approach)
            .SetEase(Ease.OutExpo)
            .OnComplete(() =>
            {
                pool.Despawn(copy);
                landed?.Invoke();
            });

        void Approach(float share)
        {
            // The special may fall on meanwhile. If it is none any more, it may be among the spares by now.
            if (special != null && Trait.Special.Has(special.Kind()))
                end = special.Position with { Z = end.Z };
            copy.Position = Vector3.Lerp(start, end, share);
        }
    }
}
