using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Flies from a won level to the button of its tournament, aside first and then into it.</summary>
public sealed class TournamentStarFlight : Component
{
    private const float FirstTime = 1, SecondTime = 1.25f, EndScale = 0.35f;

    /// <param name="number">1 flies to the left first, 3 to the right.</param>
    /// <param name="pulsesButton">Its arrival makes the button jump.</param>
    public void StartAnimation(Vector3 start, Vector3 end, float delay, float timeTravel, int number, bool pulsesButton)
    {
        var side = new Vector3(number switch { 1 => -0.5f, 3 => 0.5f, _ => 0 }, 0, 0);
        Object.DoScale(1, FirstTime).SetEase(Ease.InBack);
        Object.DoPath([start with { Z = 0 }, side], FirstTime).SetEase(Ease.InBack).OnComplete(() => Play(map => map.StarWhoosh));
        Object.DoScale(EndScale, SecondTime).SetDelay(FirstTime).SetEase(Ease.InBack);
        Object.DoPath([side + new Vector3(0.5f, -0.75f, 0), end], SecondTime).SetDelay(FirstTime).SetEase(Ease.InBack).OnComplete(() =>
        {
            if (pulsesButton && MapController.Instance != null) MapController.Instance.PulseStarButton();
            Play(map => map.StarHit);
            Destroy(Object);
        });
    }

    private static void Play(Func<MapController, string> sound)
    {
        if (MapController.Instance != null) MapController.Instance.Object.PlaySound(sound(MapController.Instance));
    }
}
