using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// The values of an object's property, such as its position. A tween leads from the present value to the one that was
/// asked for, or the other way round. How it goes there has to be set before <see cref="FindEnds"/> or
/// <see cref="Reverse"/> works out both ends.
/// </summary>
/// <param name="owner">None if the object was missing: then the tween never begins.</param>
/// <param name="wanted">
/// The value that was asked for: where the tween ends, or by how much it changes if it is relative.
/// </param>
internal sealed class PropertyValues(EngineObject? owner, TweenProperty property, Vector4 wanted) : TweenValues
{
    private bool areEndsKnown;

    /// <summary>The way through the points of <see cref="Path"/>; none without points.</summary>
    private Spline? spline;

    internal override TweenChannel Channel => property.Channel;

    internal TweenAxes Axes { get; set; } = TweenAxes.All;

    /// <summary>Angles go through the whole difference instead of the shortest way.</summary>
    internal bool WholeTurn { get; set; }

    /// <summary>Points to pass on a smooth way that begins at the present place.</summary>
    internal IReadOnlyList<Vector3>? Path { get; set; }

    /// <summary>The value that was asked for is a difference from the present one.</summary>
    internal bool IsRelative { get; set; }

    internal override float Distance => spline?.Length ?? base.Distance;

    /// <summary>Once they are, they stay as they are when the tween is started again.</summary>
    internal override bool AreEndsKnown => areEndsKnown;

    internal override void FindEnds()
    {
        areEndsKnown = true;
        Start = property.Read(owner!);
        if (Path is not null)
            spline = MakeSpline(Path);
        else if (IsRelative)
            End = Start + OnAxes(wanted, others: default);
        else
            End = FindTarget();
    }

    private Spline MakeSpline(IReadOnlyList<Vector3> points)
    {
        var first = new Vector3(Start.X, Start.Y, Start.Z);
        return new Spline([first, .. IsRelative ? points.Select(point => point + first) : points]);
    }

    private Vector4 FindTarget()
    {
        var target = OnAxes(wanted, Start);
        var takesShortestTurn = Channel == TweenChannel.Rotation && !WholeTurn;
        return takesShortestTurn ? Start + ShortestTurn(Start, target) : target;
    }

    private static Vector4 ShortestTurn(Vector4 from, Vector4 to) =>
        new(Angles.Shortest(from.X, to.X), Angles.Shortest(from.Y, to.Y), Angles.Shortest(from.Z, to.Z), 0);

    /// <summary>
    /// The tween leads from the value that was asked for to the present one. It goes straight there: points of a
    /// <see cref="Path"/> don't count, and angles go through the whole difference.
    /// </summary>
    internal void Reverse()
    {
        areEndsKnown = true;
        End = property.Read(owner!);
        Start = IsRelative ? End + wanted : OnAxes(wanted, End);
    }

    internal override void WriteAt(float share)
    {
        if (spline is null)
            base.WriteAt(share);
        else
            Write(new Vector4(spline.At(share), 0));
    }

    protected override void Write(Vector4 value) =>
        property.Write(owner!, Axes == TweenAxes.All ? value : OnAxes(value, property.Read(owner!)));

    /// <summary>A value on the axes of the tween, and another one on those that it leaves alone.</summary>
    private Vector4 OnAxes(Vector4 value, Vector4 others) =>
        Axes == TweenAxes.All
            ? value
            : new Vector4(
                Moves(TweenAxes.X) ? value.X : others.X,
                Moves(TweenAxes.Y) ? value.Y : others.Y,
                Moves(TweenAxes.Z) ? value.Z : others.Z,
                others.W
            );

    /// <summary>Asked in every frame. HasFlag would allocate there as long as the code runs unoptimised.</summary>
    private bool Moves(TweenAxes axis) => (Axes & axis) != 0;
}
