using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A rocket whose wick burns down a little with each sweet of its colour. When the count is 1, it is ready to fly. No
/// level of this edition has one.
/// </summary>
public sealed class ColourRocket : Component
{
    private const float BurnTime = 0.5f,
        FlightTime = 1.5f,
        FlightLength = 15,
        ReloadDelay = 0.3f;

    /// <summary>Parts of the rocket's template.</summary>
    private const string TopPart = "RocketTop",
        Trail = "color rocket_trail",
        Ignition = "color rocket_ignition",
        Spark = "color_rocket_spark";

    /// <summary>The wick goes up the rocket's side and then lies across its top.</summary>
    /// <param name="SparkPlace">Where the wick burns; none before it is lit, and when it has burnt down.</param>
    private sealed record Wick(float StandingLength, float LyingLength, Vector2? SparkPlace);

    private const float StandingWidth = 0.12f,
        LyingWidth = 0.11f;

    private static readonly Dictionary<int, Wick> WicksByCount = new()
    {
        [5] = new(0.55f, 0.347f, SparkPlace: null),
        [4] = new(0.55f, 0.347f, new(-0.32f, 0.19f)),
        [3] = new(0.25f, 0.347f, new(-0.28f, -0.1f)),
        [2] = new(0, 0.347f, new(-0.23f, -0.32f)),
        [1] = new(0, 0, SparkPlace: null),
    };

    /// <summary>By the numbers that levels give them.</summary>
    private static readonly Dictionary<int, Vector2> Directions = new()
    {
        [1] = Vector2.UnitY,
        [2] = Vector2.UnitX,
        [3] = -Vector2.UnitY,
        [4] = -Vector2.UnitX,
    };

    private SceneObject? Top => Object.Find(TopPart);

    /// <param name="isAnimated">The wick is seen burning down to its new length.</param>
    public void ShowCount(int count, bool isAnimated)
    {
        if (!WicksByCount.TryGetValue(count, out var wick))
            return;

        // When it is lit, the wick is still as long as before.
        const int countWhenLit = 4;
        var time = isAnimated && count < countWhenLit ? BurnTime : 0;
        ShowWick("wick1", new Vector2(StandingWidth, wick.StandingLength), time);
        ShowWick("wick2", new Vector2(wick.LyingLength, LyingWidth), time);
        ShowSpark(wick.SparkPlace, time);

        var top = Top;
        if (top == null)
            return;
        top.ShowPart(Ignition, count == 1);
        top.ShowPart(Trail, isShown: false);
    }

    private void ShowWick(string part, Vector2 size, float time)
    {
        if (Object.Find(part) is not { } wick)
            return;
        var picture = wick.Require<SpriteView>();
        if (time <= 0)
        {
            picture.Size = size;
            return;
        }

        wick.DoValue(0, 1, time, share => picture.Size = Vector2.Lerp(picture.Size ?? size, size, share))
            .SetEase(Ease.Linear);
    }

    private void ShowSpark(Vector2? place, float time)
    {
        Object.ShowPart(Spark, place is not null);
        if (place is null || Object.Find(Spark) is not { } spark)
            return;
        var target = new Vector3(place.Value, spark.LocalPosition.Z);
        if (time > 0)
            spark.DoLocalMove(target, time);
        else
            spark.LocalPosition = target;
    }

    /// <summary>The top flies away, and the next rocket gets ready.</summary>
    /// <param name="direction">1 to 4: up, right, down, left.</param>
    public void Launch(int direction, int nextCount, string nextColour)
    {
        var top = Top;
        if (top == null || !Directions.TryGetValue(direction, out var way))
            return;
        top.ShowPart(Trail, isShown: true);
        top.Name = "flying";
        top.DoMove(top.Position + new Vector3(way * FlightLength, 0), FlightTime).SetEase(Ease.Linear);
        Destroy(top, FlightTime + 1);
        StartRoutine(Reload(nextCount, nextColour));
    }

    private IEnumerator<Wait> Reload(int count, string colour)
    {
        yield return Wait.Seconds(ReloadDelay);
        var next = Templates.Load("GamePlay/color_rocket_top_" + colour)?.Spawn(Object);
        if (next == null)
            yield break;
        next.Name = TopPart;
        next.LocalScale = Vector3.One;
        ShowCount(count, isAnimated: false);
    }
}
