using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets an icon, such as a star, fly over the map to the button of the tournament in which it counts: aside first, and
/// then into the button.
/// </summary>
internal static class TournamentIconFlight
{
    private const float AsideTime = 1,
        HomeTime = 1.25f,
        EndScale = 0.35f;

    /// <summary>Seconds until the icon has arrived.</summary>
    internal const float WholeTime = AsideTime + HomeTime;

    /// <summary>How far the outer two of three icons go aside, in units of the scene from its middle.</summary>
    private const float AsideWidth = 0.5f;

    /// <summary>
    /// On its way to the button the icon passes a point that lies this far from the turning point. So the way bends.
    /// </summary>
    private static readonly Vector3 Bend = new(0.5f, -0.75f, 0);

    /// <param name="button">The button's place.</param>
    /// <param name="fromMiddle">Three icons fly together: -1 goes to the left first, 1 to the right.</param>
    internal static void Start(SceneObject icon, Vector3 button, int fromMiddle, Action onTurn, Action onArrival)
    {
        var turningPoint = new Vector3(fromMiddle * AsideWidth, 0, 0);
        icon.DoScale(1, AsideTime).SetEase(Ease.InBack);
        icon.DoPath([icon.Position with { Z = 0 }, turningPoint], AsideTime).SetEase(Ease.InBack).OnComplete(onTurn);

        icon.DoScale(EndScale, HomeTime).SetDelay(AsideTime).SetEase(Ease.InBack);
        icon.DoPath([turningPoint + Bend, button], HomeTime)
            .SetDelay(AsideTime)
            .SetEase(Ease.InBack)
            .OnComplete(onArrival);
    }
}
