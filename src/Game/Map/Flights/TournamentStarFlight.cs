using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets an icon, such as a star, fly to the button of the tournament in which it counts: aside first, and then into the
/// button.
/// </summary>
public sealed class TournamentStarFlight : Component
{
    private const float AsideTime = 1,
        HomeTime = 1.25f,
        EndScale = 0.35f;

    /// <summary>How far the first and the third icon go aside, in units of the scene from its middle.</summary>
    private const float AsideWidth = 0.5f;

    /// <summary>
    /// The way to the button bends: it leads over the point that lies here, seen from the turning point.
    /// </summary>
    private static readonly Vector3 Bend = new(0.5f, -0.75f, 0);

    private bool pulsesButton;

    /// <param name="start">Where the icon is.</param>
    /// <param name="end">The button's place.</param>
    /// <param name="number">Three icons fly together: 1 goes to the left first, 3 to the right.</param>
    /// <param name="pulsesButton">Its arrival makes the button jump.</param>
    public void StartAnimation(Vector3 start, Vector3 end, int number, bool pulsesButton)
    {
        this.pulsesButton = pulsesButton;
        var aside = number switch
        {
            1 => -AsideWidth,
            3 => AsideWidth,
            _ => 0,
        };
        var turningPoint = new Vector3(aside, 0, 0);

        Object.DoScale(1, AsideTime).SetEase(Ease.InBack);
        Object
            .DoPath([start with { Z = 0 }, turningPoint], AsideTime)
            .SetEase(Ease.InBack)
            .OnComplete(() => Play(map => map.StarWhoosh));

        Object.DoScale(EndScale, HomeTime).SetDelay(AsideTime).SetEase(Ease.InBack);
        Object.DoPath([turningPoint + Bend, end], HomeTime).SetDelay(AsideTime).SetEase(Ease.InBack).OnComplete(Arrive);
    }

    private void Arrive()
    {
        if (pulsesButton && MapController.Instance != null)
            MapController.Instance.PulseStarButton();
        Play(map => map.StarHit);
        Destroy(Object);
    }

    private static void Play(Func<MapController, string> sound)
    {
        if (MapController.Instance != null)
            MapController.Instance.Object.PlaySound(sound(MapController.Instance));
    }
}
