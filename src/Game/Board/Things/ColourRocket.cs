using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A rocket whose wick burns down a little with each sweet of its colour that is collected. Then it flies away, and the
/// next one gets ready. For boards of other editions of the game; here the developer panel shows it in any level.
/// </summary>
public sealed class ColourRocket : Component
{
    /// <summary>Parts of its template: what flies away, and what burns down the wick.</summary>
    private const string Top = "top",
        Spark = "spark";

    private const float BurnTime = 0.5f,
        FlightTime = 1.5f,
        FlightLength = 15,
        ReloadDelay = 0.3f;

    /// <summary>The wick leads down beside the rocket, and then across to its foot.</summary>
    /// <param name="Upright">The share of the upright part that is left.</param>
    /// <param name="Across">The share of the other part.</param>
    /// <param name="End">Where it burns.</param>
    private sealed record Wick(float Upright, float Across, Vector2 End);

    /// <summary>By the count of sweets that the rocket still needs. With 1 it is ready to fly.</summary>
    private static readonly Dictionary<int, Wick> WicksByCount = new()
    {
        [5] = new(1, 1, new(-0.32f, 0.19f)),
        [4] = new(1, 1, new(-0.32f, 0.19f)),
        [3] = new(0.45f, 1, new(-0.28f, -0.1f)),
        [2] = new(0, 1, new(-0.23f, -0.32f)),
        [1] = new(0, 0, new(0.01f, -0.27f)),
    };

    private const int WholeCount = 5,
        ReadyCount = 1;

    private TweenHandle? burning;

    /// <summary>How many sweets it still needs.</summary>
    public int Count { get; private set; } = WholeCount;

    /// <summary>Shows the wick for a count at once.</summary>
    /// <param name="count">1 to 5.</param>
    public void ShowCount(int count)
    {
        burning?.Kill();
        Count = count;
        SetWick(WicksByCount[count]);
        Object.ShowPart(Spark, count is > ReadyCount and < WholeCount);
        Object.ShowPart(Top + "/flame", count == ReadyCount);
    }

    /// <summary>A sweet has been collected: the wick burns down to its length for the next lower count.</summary>
    public void Burn()
    {
        if (Count == ReadyCount)
            return;
        burning?.Kill();
        var (from, to) = (WicksByCount[Count], WicksByCount[Count - 1]);
        Count--;
        Object.ShowPart(Spark, true);
        burning = Object
            .DoValue(0, 1, BurnTime, share => SetWick(Between(from, to, share)))
            .SetEase(Ease.Linear)
            .OnComplete(() => ShowCount(Count));
    }

    private static Wick Between(Wick from, Wick to, float share) =>
        new(
            float.Lerp(from.Upright, to.Upright, share),
            float.Lerp(from.Across, to.Across, share),
            Vector2.Lerp(from.End, to.End, share)
        );

    private void SetWick(Wick wick)
    {
        Object.Require("upright").LocalScale = new Vector3(1, wick.Upright, 1);
        Object.Require("across").LocalScale = new Vector3(wick.Across, 1, 1);
        var spark = Object.Require(Spark);
        spark.LocalPosition = new Vector3(wick.End, spark.LocalPosition.Z);
    }

    /// <param name="direction">Of length 1.</param>
    /// <param name="nextCount">How many sweets the next rocket needs, from 1 to 5.</param>
    /// <param name="nextColour">The colour of the next rocket, from 1 to 7.</param>
    public void Launch(Vector2 direction, int nextCount, int nextColour)
    {
        if (Object.Find(Top) is not { } flying)
            return;
        burning?.Kill();
        // The next top gets the name.
        flying.Name = "flying";
        flying.ShowPart("trail", isShown: true);
        flying.DoMove(flying.Position + new Vector3(direction * FlightLength, 0), FlightTime).SetEase(Ease.Linear);
        Destroy(flying, FlightTime);
        StartRoutine(Reload(nextCount, nextColour));
    }

    private IEnumerator<Wait> Reload(int count, int colour)
    {
        yield return Wait.Seconds(ReloadDelay);
        if (Templates.Load($"GamePlay/color_rocket_top_{colour}") is { } template)
            template.Spawn(Object).Name = Top;
        ShowCount(count);
    }
}
