using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Moves the player's pin from one level button to another. A new way ends the old one.</summary>
public sealed class PinFlight : Component
{
    // It sets out when the window of the won level has gone.
    internal const float WalkTime = 1.5f, WalkDelay = 0.4f;

    /// <summary>How far the pin ends from its place beside the button.</summary>
    private static readonly Vector3 Rest = new(5, -17, 0);

    /// <summary>Start, two points between and end of the way.</summary>
    private Vector3 start, firstBend, secondBend, end;

    private SceneObject? targetButton;

    /// <summary>The pin stands on the side where there is more room.</summary>
    public Vector3 LeftPlace = new(-90, -82, 0), RightPlace = new(90, -82, 0);

    private TweenHandle? walk;

    /// <summary>Where the pin stands when it has come to a button of the road.</summary>
    public Vector3 PlaceBeside(SceneObject button) => EndBeside(button) + Rest;

    public void MoveTo(SceneObject target, bool skipAnimation)
    {
        walk?.Kill();
        if (MapController.Instance != null && MapController.Instance.ShowsTournament)
        {
            MoveOverEventMap(target);
            return;
        }

        targetButton = target;
        PlanWay(target);
        walk = Object.DoValue(0, 1, skipAnimation ? 0 : WalkTime, share =>
        {
            var hop = 1.5f * MathF.Sin(MathF.PI * share);
            Object.LocalPosition = Bezier(start, start, end, end, Math.Clamp(share, 0, 1)) + Rest + new Vector3(hop, hop, 0);
        }).SetDelay(skipAnimation ? 0 : WalkDelay).OnComplete(OnArrived);
    }

    public void PlanWay(SceneObject target)
    {
        start = Object.LocalPosition - Rest;
        end = EndBeside(target);
        var way = end - start;
        firstBend = new Vector3(start.X + way.X / 4, start.Y + way.Y / 2 - 10, end.Z);
        secondBend = new Vector3(end.X - way.X / 4, end.Y + way.Y / 2 + 10, end.Z);
    }

    /// <summary>The ground of an event may be scrolled meanwhile: the end follows the button.</summary>
    public void MoveOverEventMap(SceneObject target)
    {
        walk?.Kill();
        targetButton = target;
        PlanEventWay(target);
        walk = Object.DoValue(0, 1, WalkTime, share =>
        {
            if (targetButton != null) Object.Position = Bezier(start, firstBend, secondBend, targetButton.Position, share);
        });
    }

    public void PlanEventWay(SceneObject target)
    {
        start = firstBend = secondBend = Object.Position;
        end = target.Position;
    }

    public void OnArrived()
    {
        var pin = Object.Get<PlayerPin>();
        if (pin != null && pin.IsOnTournamentMap()) pin.FitScale();
    }

    private Vector3 EndBeside(SceneObject button) => button.LocalPosition + (button.LocalPosition.X > 0 ? LeftPlace : RightPlace);

    private static Vector3 Bezier(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        var u = 1 - t;
        return u * u * u * a + 3 * u * u * t * b + 3 * u * t * t * c + t * t * t * d;
    }
}
