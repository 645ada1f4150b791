using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A butterfly on the map, which flutters along the same way again and again.</summary>
public sealed class MapButterfly : Component
{
    /// <summary>Seconds of one round.</summary>
    private const float RoundTime = 25;

    public Vector3[] PathPoints = [];

    protected override void OnEnable()
    {
        Tween.Stop(Object);
        if (PathPoints.Length < 2)
            return;
        // A tween that loops begins each round where the first one has begun.
        Object.LocalPosition = PathPoints[0];
        Object.DoLocalPath(PathPoints, RoundTime).SetEase(Ease.Linear).LoopForever(LoopKind.Restart);
    }
}
