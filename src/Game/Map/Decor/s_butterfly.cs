using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flutters along a way, again and again.</summary>
public sealed class s_butterfly : Component
{
    private const float Round = 25;

    public Vector3[] path_points = [];

    protected override void OnEnable()
    {
        Tween.Stop(Object);
        if (path_points.Length < 2) return;
        // Each round begins where this one does.
        Object.LocalPosition = path_points[0];
        Object.DoLocalPath(path_points, Round).SetEase(Ease.Linear).SetLoops(-1, LoopKind.Restart);
    }
}
