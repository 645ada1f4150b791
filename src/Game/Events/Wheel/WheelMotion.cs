using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Turns a wheel of eight sectors: it speeds up, and comes to rest in a given sector. Sector 1 lies under the pointer
/// at the angle 0. As the wheel turns clockwise, its angle falls.
/// </summary>
internal sealed class WheelMotion(SceneObject wheel)
{
    private const int Sectors = 8;

    /// <summary>1 to 8.</summary>
    public static IEnumerable<int> AllSectors => Enumerable.Range(1, Sectors);

    /// <summary>Seconds until the wheel has its full speed.</summary>
    public const float SpeedUpTime = 1.5f;

    /// <summary>Degrees.</summary>
    private const float SectorAngle = 360f / Sectors;

    /// <summary>Degrees a second.</summary>
    private const float FullSpeed = 180;

    private float speed;

    /// <summary>Turns the wheel on by one frame.</summary>
    public void Turn()
    {
        speed = Math.Min(speed + FullSpeed / SpeedUpTime * Clock.StepTime, FullSpeed);
        wheel.LocalAngle -= speed * Clock.StepTime;
    }

    /// <summary>
    /// Slows the wheel down smoothly from its full speed, until it stands in the sector; somewhere in it, not always in
    /// its middle.
    /// </summary>
    /// <param name="sector">1 to 8.</param>
    public IEnumerator<Wait> StopIn(int sector)
    {
        const float wholeTurn = 360,
            farthestFromMiddle = 15;
        var start = wheel.LocalAngle;
        var middle = -SectorAngle * (sector - 1);
        var end = middle + Chance.Range(-farthestFromMiddle, farthestFromMiddle);
        // From -90 to -135 degrees it is 360 + 45.
        var way = wholeTurn + Normalize(start - end);

        // The first quarter of a sine: it begins with the full speed, and ends with none.
        const float quarter = MathF.PI / 2;
        var time = way * quarter / FullSpeed;
        for (var passed = 0f; passed < time; passed += Clock.StepTime)
        {
            wheel.LocalAngle = start - way * MathF.Sin(passed / time * quarter);
            yield return Wait.Frame;
        }

        wheel.LocalAngle = start - way;
    }

    /// <summary>The sector that lies under the pointer at an angle of the wheel, from 1 to 8.</summary>
    public static int SectorAt(float angle) => (int)MathF.Round(Normalize(-angle) / SectorAngle) % Sectors + 1;

    /// <summary>The same angle, from 0 to 360 degrees.</summary>
    private static float Normalize(float angle) => (angle % 360 + 360) % 360;
}
