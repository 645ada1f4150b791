using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>A popsicle without ice comes nearer, stands up and flies to its goal.</summary>
public sealed class PopsicleFlight : BoardThing
{
    /// <summary>Seconds for which the figure has to stay on its cells.</summary>
    internal const float UntilCopyIsMade = 0.3f;

    /// <param name="figure">The popsicle on its cells. It is removed soon, so a copy flies.</param>
    internal IEnumerator<Wait> Send(SceneObject figure)
    {
        const float untilItGrows = 0.3f,
            timeToGrow = 0.5f,
            timeToStandUp = 0.35f,
            timeToFly = 0.6f;
        const float upright = 0;
        var popsicle = figure.Require("root/popsicle");
        if (IconOf(OrderId.Popsicle) is not { } icon)
            yield break;
        yield return Wait.Seconds(UntilCopyIsMade);

        // The figure may have been removed meanwhile.
        if (popsicle == null)
            yield break;
        var copy = popsicle.Copy(Object, active: true);
        var size = popsicle.LocalScale.X;
        copy.Position = popsicle.Position with { Z = -5 };
        copy.LocalScale = new Vector3(size);
        copy.SetLayer(FlightLayer, withChildren: true);
        PlaySound(GetSound("PopsicleSounds", "Popsicle_Free_Collect"), 0.2f);
        yield return Wait.Seconds(untilItGrows);

        copy.DoScale(size * 1.5f, timeToGrow).SetEase(Ease.OutBounce);
        yield return Wait.Seconds(timeToGrow);

        copy.DoRotate(upright, timeToStandUp).SetEase(Ease.Linear);
        copy.DoScale(0.25f, timeToFly);
        var end = icon.Position - new Vector3(0, 0, 1.5f);
        var way = new FlightPlan([copy.Position, end], timeToFly, Ease.InQuad);
        GoalFlights.SendToGoal(copy, icon, way, GoalArrivals.EndFlight);
    }
}
