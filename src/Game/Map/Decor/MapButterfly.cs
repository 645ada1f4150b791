using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flutters along a way, again and again.</summary>
public sealed class MapButterfly : Component
{
    private const float Round = 25;

    public Vector3[] PathPoints = [];

    protected override void OnEnable()
    {
        Tween.Stop(Object);
        if (PathPoints.Length < 2) return;
        // Each round begins where this one does.
        Object.LocalPosition = PathPoints[0];
        Object.DoLocalPath(PathPoints, Round).SetEase(Ease.Linear).SetLoops(-1, LoopKind.Restart);
    }
}
