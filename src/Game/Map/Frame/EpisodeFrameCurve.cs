using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves the player's frame from one level button to another. A new way ends the old one.</summary>
public sealed class EpisodeFrameCurve : Component
{
    // It sets out when the window of the won level has gone.
    internal const float WalkTime = 1.5f, WalkDelay = 0.4f;

    /// <summary>How far the frame ends from its place beside the button.</summary>
    private static readonly Vector3 Rest = new(5, -17, 0);

    /// <summary>Start, two points between and end of the way.</summary>
    public Vector3 p0, p1, p2, p3;

    public float delay = WalkTime;
    public SceneObject? TargetlevelObj;

    /// <summary>The frame stands on the side where there is more room.</summary>
    public Vector3 left = new(-90, -82, 0), right = new(90, -82, 0);

    private TweenHandle? walk;

    /// <summary>Where the frame stands when it has come to a button of the road.</summary>
    public Vector3 PlaceBeside(SceneObject button) => EndBeside(button) + Rest;

    public void TransitObject(SceneObject TargetObj, bool skipAnimation)
    {
        walk?.Kill();
        if (EpisodeScreenManager.instance != null && EpisodeScreenManager.instance.isEventLevel)
        {
            TransitObject_worldpos(TargetObj);
            return;
        }

        TargetlevelObj = TargetObj;
        CalculatePathPoints(TargetObj);
        delay = skipAnimation ? 0 : WalkTime;
        walk = Object.DoValue(0, 1, delay, share =>
        {
            var hop = 1.5f * MathF.Sin(MathF.PI * share);
            Object.LocalPosition = Bezier(p0, p0, p3, p3, Math.Clamp(share, 0, 1)) + Rest + new Vector3(hop, hop, 0);
        }).SetDelay(skipAnimation ? 0 : WalkDelay).OnComplete(setPosition);
    }

    public void CalculatePathPoints(SceneObject target)
    {
        p0 = Object.LocalPosition - Rest;
        p3 = EndBeside(target);
        var way = p3 - p0;
        p1 = new Vector3(p0.X + way.X / 4, p0.Y + way.Y / 2 - 10, p3.Z);
        p2 = new Vector3(p3.X - way.X / 4, p3.Y + way.Y / 2 + 10, p3.Z);
    }

    /// <summary>The ground of an event may be scrolled meanwhile: the end follows the button.</summary>
    public void TransitObject_worldpos(SceneObject TargetObj)
    {
        walk?.Kill();
        TargetlevelObj = TargetObj;
        CalculatePathPoints_worldpos(TargetObj);
        walk = Object.DoValue(0, 1, WalkTime, share =>
        {
            if (TargetlevelObj != null) Object.Position = Bezier(p0, p1, p2, TargetlevelObj.Position, share);
        });
    }

    public void CalculatePathPoints_worldpos(SceneObject target)
    {
        p0 = p1 = p2 = Object.Position;
        p3 = target.Position;
    }

    public void setPosition()
    {
        var frame = Object.Get<EpisodeScreenFrameMove>();
        if (frame != null && frame.isLevelTournamentRunning()) frame.SetTransformPosition();
    }

    private Vector3 EndBeside(SceneObject button) => button.LocalPosition + (button.LocalPosition.X > 0 ? left : right);

    private static Vector3 Bezier(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        var u = 1 - t;
        return u * u * u * a + 3 * u * u * t * b + 3 * u * t * t * c + t * t * t * d;
    }
}
