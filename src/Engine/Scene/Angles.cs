namespace Pelloria.Engine;

/// <summary>Angles in degrees.</summary>
public static class Angles
{
    public const float ToRadians = MathF.PI / 180;

    /// <summary>The same direction, from 0 to 360.</summary>
    public static float Wrap(float angle)
    {
        if (angle is >= 0 and < 360)
            return angle;
        angle %= 360;
        return angle < 0 ? angle + 360 : angle;
    }

    /// <summary>The shortest turn that leads from one angle to another, from -180 to 180.</summary>
    public static float Shortest(float from, float to)
    {
        var turn = Wrap(to - from);
        return turn > 180 ? turn - 360 : turn;
    }
}
