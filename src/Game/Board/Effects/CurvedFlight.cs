using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Flies its object along a bent path, fullest in the middle. Each kind of flight is a class of its own with its time, its
/// bend and what happens on arrival; see SlerpTests.cs.
/// </summary>
public abstract class CurvedFlight : Component
{
    private const float NoTurn = float.NaN;

    private Vector3 old;

    /// <summary>Seconds.</summary>
    public float timeToTravel = 1;

    protected Vector3 StartPos { get; private set; }

    protected Vector3 EndPos { get; private set; }

    /// <summary>Degrees between the direction of the flight and the picture; not a number for those that do not turn.</summary>
    protected virtual float Turn => NoTurn;

    /// <summary>Pooled objects go back without it.</summary>
    protected virtual bool LeavesWithObject => true;

    protected abstract Vector2 Bend { get; }

    protected void Fly(Vector3 from, Vector3 to)
    {
        (StartPos, EndPos, old) = (from, to, Object.Position);
        StartRoutine(MoveToPosition());
    }

    protected virtual IEnumerator<Wait> Arrive()
    {
        yield break;
    }

    protected override void OnDisable()
    {
        if (LeavesWithObject) Destroy(this);
    }

    protected override void OnFrame()
    {
        if (float.IsNaN(Turn)) return;
        var way = Object.Position - old;
        old = Object.Position;
        if (way != Vector3.Zero) Object.Angle = float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)) + Turn;
    }

    private IEnumerator<Wait> MoveToPosition()
    {
        yield return Wait.Frame;
        var bend = Bend;
        var begin = Clock.Now;
        while (Clock.Now < begin + timeToTravel)
        {
            var share = (Clock.Now - begin) / timeToTravel;
            Object.Position = Vector3.Lerp(StartPos, EndPos, share) + new Vector3(bend * MathF.Sin(share * MathF.PI), 0);
            yield return Wait.Frame;
        }

        Object.Position = EndPos;
        yield return StartRoutine(Arrive());
    }

    protected static float Draw(float from, float to) => Chance.Range(from, to);
}
