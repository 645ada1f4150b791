using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// The values that a tween goes through. They are written to a property of an object, whose present value is the start
/// or the end; or they are plain numbers for a method of the game, and both ends are given.
/// </summary>
internal sealed class TweenValues
{
    private readonly EngineObject? owner;

    /// <summary>What changes on the owner; none if each value goes to <see cref="write"/> instead.</summary>
    private readonly TweenProperty? property;
    private readonly Action<Vector4>? write;

    /// <summary>
    /// The value that was asked for: where the tween ends, or by how much it changes if it is relative.
    /// </summary>
    private readonly Vector4 wanted;

    /// <summary>The values at both ends, once <see cref="AreKnown"/> is set.</summary>
    private Vector4 start;
    private Vector4 end;

    /// <summary>The way through the points of <see cref="Path"/>; none without points.</summary>
    private Spline? spline;

    internal TweenValues(EngineObject? owner, TweenProperty property, Vector4 wanted)
    {
        this.owner = owner;
        this.property = property;
        this.wanted = wanted;
    }

    /// <summary>Plain numbers, for a method of the game.</summary>
    internal TweenValues(EngineObject? owner, float from, float to, Action<Vector4> write)
    {
        this.owner = owner;
        this.write = write;
        start = new Vector4(from);
        end = new Vector4(to);
        AreKnown = true;
    }

    /// <summary>
    /// Start and end are known: from the beginning for plain numbers, else after <see cref="Find"/> or
    /// <see cref="Reverse"/>.
    /// </summary>
    internal bool AreKnown { get; private set; }

    internal bool ArePlain => property is null;

    internal TweenChannel Channel => property?.Channel ?? TweenChannel.Value;

    internal TweenAxes Axes { get; set; } = TweenAxes.All;

    /// <summary>Angles go through the whole difference instead of the shortest way.</summary>
    internal bool WholeTurn { get; set; }

    internal IReadOnlyList<Vector3>? Path { get; set; }

    /// <summary>The value that was asked for is a difference from that at the start.</summary>
    internal bool IsRelative { get; set; }

    /// <summary>From the start to the end, in units or degrees.</summary>
    internal float Distance => spline?.Length ?? Vector4.Distance(start, end);

    /// <summary>Starts where the object is now, and works out where that leads. Not for plain numbers.</summary>
    internal void Find()
    {
        AreKnown = true;
        start = property!.Read(owner!);
        if (Path is not null)
        {
            var first = new Vector3(start.X, start.Y, start.Z);
            spline = new Spline([first, .. IsRelative ? Path.Select(point => point + first) : Path]);
        }
        else if (IsRelative)
            end = start + OnAxes(wanted, others: default);
        else
            end = OnAxes(wanted, start);

        var takesShortestTurn = Channel == TweenChannel.Rotation && !WholeTurn && !IsRelative && Path is null;
        if (takesShortestTurn)
            end = start + ShortestTurn(start, end);
    }

    /// <summary>Goes from the value that was asked for to the present one. Not for plain numbers.</summary>
    internal void Reverse()
    {
        AreKnown = true;
        end = property!.Read(owner!);
        start = IsRelative ? end + wanted : OnAxes(wanted, end);
    }

    internal void WriteStart() => Write(start);

    /// <param name="share">Of the way, 0 to 1 and sometimes beyond.</param>
    /// <param name="rounds">Whole ways that have been gone before, if each begins where the last one ended.</param>
    internal void WriteAt(float share, int rounds)
    {
        if (spline is not null)
        {
            Write(new Vector4(spline.At(share), 0));
            return;
        }

        // Ends exactly on the value that was asked for.
        var value = share == 1 ? end : start + (end - start) * share;
        Write(rounds == 0 ? value : value + (end - start) * rounds);
    }

    private void Write(Vector4 value)
    {
        if (property is not null)
        {
            property.Write(owner!, Axes == TweenAxes.All ? value : OnAxes(value, property.Read(owner!)));
            return;
        }

        try
        {
            write!(value);
        }
        catch (Exception e)
        {
            // The tween goes on, and calls back at its end.
            Log.Fault(e, $"Tween value on {(owner as SceneObject)?.Path}");
        }
    }

    private static Vector4 ShortestTurn(Vector4 from, Vector4 to) =>
        new(Angles.Shortest(from.X, to.X), Angles.Shortest(from.Y, to.Y), Angles.Shortest(from.Z, to.Z), 0);

    /// <summary>A value on the axes of the tween, and another one on those that it leaves alone.</summary>
    private Vector4 OnAxes(Vector4 value, Vector4 others) =>
        Axes == TweenAxes.All
            ? value
            : new Vector4(
                Moves(TweenAxes.X) ? value.X : others.X,
                Moves(TweenAxes.Y) ? value.Y : others.Y,
                Moves(TweenAxes.Z) ? value.Z : others.Z,
                Moves(TweenAxes.W) ? value.W : others.W
            );

    /// <summary>Asked in every frame. HasFlag would allocate there as long as the code runs unoptimised.</summary>
    private bool Moves(TweenAxes axis) => (Axes & axis) != 0;
}
