namespace Pelloria.Engine;

/// <summary>How a movement spreads over its time. "Out" slows down towards the end.</summary>
public enum Ease
{
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
}

public static class Eases
{
    private const float Overshoot = 1.70158f;

    /// <summary>Share of the way, 0 to 1 and sometimes beyond, at a share of the time.</summary>
    public static float At(Ease ease, float t)
    {
        if (t <= 0)
            return 0;
        if (t >= 1)
            return 1;
        if (ease == Ease.Linear)
            return t;
        // Three of each family in the order in, out, in-out; "out" is "in" run backwards.
        var index = (int)ease - 1;
        var family = index / 3;
        return (index % 3) switch
        {
            0 => In(family, t),
            1 => 1 - In(family, 1 - t),
            _ => t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2,
        };
    }

    /// <summary>Reads "InBack", "easeInBack" or "linear", whatever the case.</summary>
    public static bool TryParse(string text, out Ease ease)
    {
        if (text.StartsWith("ease", StringComparison.OrdinalIgnoreCase))
            text = text[4..];
        return Enum.TryParse(text, true, out ease) && Enum.IsDefined(ease);
    }

    private static float In(int family, float t) =>
        family switch
        {
            0 => 1 - MathF.Cos(t * MathF.PI / 2),
            1 => t * t,
            2 => t * t * t,
            3 => t * t * t * t,
            4 => t * t * t * t * t,
            5 => MathF.Pow(2, 10 * (t - 1)) - 0.0009765625f * (1 - t),
            6 => 1 - MathF.Sqrt(1 - t * t),
            7 => t * t * ((Overshoot + 1) * t - Overshoot),
            8 => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * 2 * MathF.PI / 0.3f),
            9 => 1 - Bounce(1 - t),
            _ => t,
        };

    private static float Bounce(float t)
    {
        const float n = 7.5625f;
        const float d = 2.75f;
        if (t < 1 / d)
            return n * t * t;
        if (t < 2 / d)
            return n * (t -= 1.5f / d) * t + 0.75f;
        if (t < 2.5f / d)
            return n * (t -= 2.25f / d) * t + 0.9375f;
        return n * (t -= 2.625f / d) * t + 0.984375f;
    }
}
