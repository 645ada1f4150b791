namespace Pelloria.Engine;

/// <summary>Works out movements by their <see cref="Ease"/>.</summary>
public static class Eases
{
    /// <summary>Share of the way, 0 to 1 and sometimes beyond, at a share of the time.</summary>
    public static float At(Ease ease, float t)
    {
        if (t <= 0)
            return 0;
        if (t >= 1)
            return 1;
        if (ease == Ease.Linear)
            return t;
        // Behind the linear one they come in threes: in, out and in-out. All follow from "in".
        var form = ((int)ease - (int)Ease.InSine) % 3;
        var slowStart = ease - form;
        if (form == 0)
            return In(slowStart, t);
        // "Out" is "in" run backwards.
        if (form == 1)
            return 1 - In(slowStart, 1 - t);
        return t < 0.5f ? In(slowStart, t * 2) / 2 : 1 - In(slowStart, 2 - t * 2) / 2;
    }

    /// <summary>Reads "InBack", "easeInBack" or "linear", whatever the case.</summary>
    public static bool TryParse(string text, out Ease ease)
    {
        const string prefix = "ease";
        if (text.StartsWith(prefix, StringComparison.OrdinalIgnoreCase))
            text = text[prefix.Length..];
        return Enum.TryParse(text, ignoreCase: true, out ease) && Enum.IsDefined(ease);
    }

    private static float In(Ease ease, float t) =>
        ease switch
        {
            Ease.InSine => 1 - MathF.Cos(t * MathF.PI / 2),
            Ease.InQuad => t * t,
            Ease.InCubic => t * t * t,
            Ease.InQuart => t * t * t * t,
            Ease.InQuint => t * t * t * t * t,
            // The second part takes it down to 0 at the start: 2 to the power of -10 is left there.
            Ease.InExpo => MathF.Pow(2, 10 * (t - 1)) - 0.0009765625f * (1 - t),
            Ease.InCirc => 1 - MathF.Sqrt(1 - t * t),
            Ease.InBack => Back(t),
            Ease.InElastic => Elastic(t),
            Ease.InBounce => 1 - Bounce(1 - t),
            _ => t,
        };

    /// <summary>First goes back by a tenth of the way.</summary>
    private static float Back(float t)
    {
        const float overshoot = 1.70158f;
        return t * t * ((overshoot + 1) * t - overshoot);
    }

    private static float Elastic(float t)
    {
        const float swing = 0.3f;
        // The sine is 0 at 1.075, a quarter of a swing after the end. So it is -1 at the end, and the movement arrives
        // at 1.
        return -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * 2 * MathF.PI / swing);
    }

    /// <summary>A ball that falls to 1 and bounces three times, each time lower.</summary>
    private static float Bounce(float t)
    {
        const float unit = 2.75f;
        if (t < 1 / unit)
            return Fall(t, 0);
        if (t < 2 / unit)
            return Fall(t - 1.5f / unit, 0.75f);
        if (t < 2.5f / unit)
            return Fall(t - 2.25f / unit, 0.9375f);
        return Fall(t - 2.625f / unit, 0.984375f);

        static float Fall(float sinceTop, float top) => unit * unit * sinceTop * sinceTop + top;
    }
}
