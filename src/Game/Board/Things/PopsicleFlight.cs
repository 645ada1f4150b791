/*
 * Popsicles.Collect starts this routine without waiting for it; the routine copies the figure's
 * picture, animates the copy in timed steps and hands it to GoalFlights for the way to the order's
 * icon.
 */
using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>A popsicle without ice comes nearer, stands up and flies to its goal.</summary>
public sealed class PopsicleFlight : ThingOnBoard
{
    /// <param name="figure">It is removed soon, so a copy flies.</param>
    internal IEnumerator<Wait> Send(SceneObject figure)
    {
        var popsicle = figure.Require("root/popsicle");
        if (IconOf(OrderId.Popsicle) is not { } icon)
            yield break;
        // Collect destroys the figure 0.5 seconds after it starts this routine, so the copy has to
        // be made before then.
        yield return Wait.Seconds(0.3f);

        if (popsicle == null)
            yield break;
        var copy = popsicle.Copy(Object, active: true);
        var size = popsicle.LocalScale.X;
        copy.Position = popsicle.Position with { Z = -5 };
        copy.LocalScale = new Vector3(size);
        copy.SetLayer(FlightLayer, withChildren: true);
        StartClip(GetSound("PopsicleSounds", "Popsicle_Free_Collect"), 0.2f);
        yield return Wait.Seconds(0.3f);

        copy.DoScale(size * 1.5f, 0.5f).SetEase(Ease.OutBounce);
        yield return Wait.Seconds(0.5f);

        const float flightTime = 0.6f;
        const float upright = 0;
        copy.DoRotate(upright, 0.35f).SetEase(Ease.Linear);
        // This scale is absolute, while the growth above is relative: a picture of size 0.5 grows
        // to 0.75, then shrinks to 0.25 in flight.
        copy.DoScale(0.25f, flightTime);
        var end = icon.Position + new Vector3(0, -0.2f, -1.5f);
        var way = new FlightWay([copy.Position, end], flightTime, Ease.InQuad);
        GoalFlights.SendToGoal(copy, icon, way, GoalArrivals.EndFlight);
    }
}
