using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A rocket whose wick burns down, a little with each sweet of its colour. At 1 it is lit. No level of this game has
/// one.
/// </summary>
public sealed class ColourRocket : Component
{
    private const float BurnTime = 0.5f,
        FlightTime = 1.5f,
        FlightLength = 15;

    /// <summary>By count: size of the standing and of the lying part of the wick, and where it burns.</summary>
    private static readonly Dictionary<string, (Vector2 Standing, Vector2 Lying, Vector2? Spark)> Wicks = new()
    {
        ["5"] = (new(0.12f, 0.55f), new(0.347f, 0.11f), null),
        ["4"] = (new(0.12f, 0.55f), new(0.347f, 0.11f), new Vector2(-0.32f, 0.19f)),
        ["3"] = (new(0.12f, 0.25f), new(0.347f, 0.11f), new Vector2(-0.28f, -0.1f)),
        ["2"] = (new(0.12f, 0), new(0.347f, 0.11f), new Vector2(-0.23f, -0.32f)),
        ["1"] = (new(0.12f, 0), new(0, 0.11f), null),
    };

    private static readonly Dictionary<string, Vector2> Ways = new()
    {
        ["1"] = Vector2.UnitY,
        ["2"] = Vector2.UnitX,
        ["3"] = -Vector2.UnitY,
        ["4"] = -Vector2.UnitX,
    };

    private SceneObject? Top => Object.Find("RocketTop");

    /// <param name="direct">The wick has the new length at once, and is not seen burning.</param>
    public void ShowCount(string counter, bool direct)
    {
        if (!Wicks.TryGetValue(counter, out var wick))
            return;
        var time = direct || counter is "5" or "4" ? 0 : BurnTime;
        Burn("wick1", wick.Standing, time);
        Burn("wick2", wick.Lying, time);
        Object.ShowPart("color_rocket_spark", wick.Spark is not null);
        if (wick.Spark is { } place && Object.Find("color_rocket_spark") is { } spark)
        {
            if (time > 0)
                spark.DoLocalMove(new Vector3(place, spark.LocalPosition.Z), time);
            else
                spark.LocalPosition = new Vector3(place, spark.LocalPosition.Z);
        }

        var top = Top;
        if (top == null)
            return;
        top.ShowPart("color rocket_ignition", counter == "1");
        top.ShowPart("color rocket_trail", false);
    }

    private void Burn(string part, Vector2 size, float time)
    {
        if (Object.Find(part) is not { } wick)
            return;
        var picture = wick.Require<SpriteView>();
        if (time <= 0)
            picture.Size = size;
        else
            wick.DoValue(0, 1, time, share => picture.Size = Vector2.Lerp(picture.Size ?? size, size, share))
                .SetEase(Ease.Linear);
    }

    /// <param name="dir">1 to 4: up, right, down, left.</param>
    public void Launch(string dir, string totalCount, string colour)
    {
        var top = Top;
        if (top == null || !Ways.TryGetValue(dir, out var way))
            return;
        top.ShowPart("color rocket_trail", true);
        top.Name = "flying";
        top.DoMove(top.Position + new Vector3(way * FlightLength, 0), FlightTime).SetEase(Ease.Linear);
        Destroy(top, FlightTime + 1);
        StartRoutine(Reload(totalCount, colour));
    }

    private IEnumerator<Wait> Reload(string count, string colour)
    {
        yield return Wait.Seconds(0.3f);
        var next = Templates.Load("GamePlay/color_rocket_top_" + colour)?.Spawn(Object);
        if (next == null)
            yield break;
        next.Name = "RocketTop";
        next.LocalScale = Vector3.One;
        ShowCount(count, true);
    }
}
