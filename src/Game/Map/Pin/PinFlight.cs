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
    public Vector3 Start, FirstBend, SecondBend, End;

    public float CurrentWalkTime = WalkTime;
    public SceneObject? TargetButton;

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

        TargetButton = target;
        PlanWay(target);
        CurrentWalkTime = skipAnimation ? 0 : WalkTime;
        walk = Object.DoValue(0, 1, CurrentWalkTime, share =>
        {
            var hop = 1.5f * MathF.Sin(MathF.PI * share);
            Object.LocalPosition = Bezier(Start, Start, End, End, Math.Clamp(share, 0, 1)) + Rest + new Vector3(hop, hop, 0);
        }).SetDelay(skipAnimation ? 0 : WalkDelay).OnComplete(OnArrived);
    }

    public void PlanWay(SceneObject target)
    {
        Start = Object.LocalPosition - Rest;
        End = EndBeside(target);
        var way = End - Start;
        FirstBend = new Vector3(Start.X + way.X / 4, Start.Y + way.Y / 2 - 10, End.Z);
        SecondBend = new Vector3(End.X - way.X / 4, End.Y + way.Y / 2 + 10, End.Z);
    }

    /// <summary>The ground of an event may be scrolled meanwhile: the end follows the button.</summary>
    public void MoveOverEventMap(SceneObject target)
    {
        walk?.Kill();
        TargetButton = target;
        PlanEventWay(target);
        walk = Object.DoValue(0, 1, WalkTime, share =>
        {
            if (TargetButton != null) Object.Position = Bezier(Start, FirstBend, SecondBend, TargetButton.Position, share);
        });
    }

    public void PlanEventWay(SceneObject target)
    {
        Start = FirstBend = SecondBend = Object.Position;
        End = target.Position;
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
