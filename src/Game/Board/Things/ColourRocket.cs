using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A rocket whose wick burns down a little with each sweet of its colour that is collected. Then it flies away, and the
/// next one gets ready. Nothing on the board uses it yet. Look at it with --template GamePlay/colorRocket.
/// </summary>
public sealed class ColourRocket : Component
{
    /// <summary>
    /// The template has a wick for each count: "wick5" is whole, and with "wick1" the rocket can fly.
    /// </summary>
    private const int WholeWick = 5;

    private const string Top = "top";

    private const float FlightTime = 1.5f,
        FlightLength = 15,
        ReloadDelay = 0.3f;

    /// <param name="count">How many sweets it still needs.</param>
    public void ShowCount(int count)
    {
        for (var wick = 1; wick <= WholeWick; wick++)
            Object.ShowPart($"wick{wick}", isShown: wick == count);
    }

    /// <param name="direction">Of length 1.</param>
    /// <param name="nextColour">The colour of the next rocket, from 1 to 7.</param>
    public void Launch(Vector2 direction, int nextColour)
    {
        if (Object.Find(Top) is not { } flying)
            return;
        // The next top gets the name.
        flying.Name = "flying";
        flying.ShowPart("trail", isShown: true);
        flying.DoMove(flying.Position + new Vector3(direction * FlightLength, 0), FlightTime).SetEase(Ease.Linear);
        Destroy(flying, FlightTime);
        StartRoutine(Reload(nextColour));
    }

    private IEnumerator<Wait> Reload(int colour)
    {
        yield return Wait.Seconds(ReloadDelay);
        if (Templates.Load($"GamePlay/color_rocket_top_{colour}") is { } template)
            template.Spawn(Object).Name = Top;
        ShowCount(WholeWick);
    }
}
