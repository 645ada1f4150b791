using System.Numerics;

namespace Pelloria.Game;

/// <summary>
/// A picture in an advertising clip, and all its movements. Times are seconds from the clip's beginning. Tracks hold
/// two numbers: those with only one use X.
/// </summary>
public sealed class ClipActor(float appearsAt, string picture, Vector2 size, Vector2 position)
{
    /// <summary>Before this second the picture is hidden.</summary>
    public float AppearsAt { get; } = appearsAt;

    /// <summary>The size at the scale 1.</summary>
    public Vector2 Size { get; } = size;

    /// <summary>The picture's name, and those that replace it later.</summary>
    public List<(float At, string Name)> Pictures { get; } = [(appearsAt, picture)];

    public ClipTrack Position { get; } = new(position);

    /// <summary>Degrees.</summary>
    public ClipTrack Angle { get; } = new(Vector2.Zero);

    public ClipTrack Scale { get; } = new(Vector2.One);

    /// <summary>From 0 to 1.</summary>
    public ClipTrack Alpha { get; } = new(Vector2.One);

    /// <summary>Jumps that end where they began, with their height. They are added to the position.</summary>
    public List<ClipMove> Hops { get; } = [];

    /// <summary>Swings to both sides that fade away, with their degrees. They are added to the angle.</summary>
    public List<ClipMove> Wobbles { get; } = [];

    public string PictureAt(float time) => Pictures.FindLast(one => one.At <= time).Name ?? Pictures[0].Name;

    public Vector2 PositionAt(float time) => Position.At(time) + new Vector2(0, Hops.Sum(hop => hop.At(time, Hop)));

    public float AngleAt(float time) => Angle.At(time).X + Wobbles.Sum(wobble => wobble.At(time, Wobble));

    public float AlphaAt(float time) => Alpha.At(time).X;

    /// <summary>A parabola: 0 at the beginning and at the end, 1 half-way.</summary>
    private static float Hop(float progress) => 4 * progress * (1 - progress);

    /// <summary>Three swings to both sides, each smaller than the one before.</summary>
    private static float Wobble(float progress)
    {
        const int swings = 3;
        var remaining = 1 - progress;
        return MathF.Sin(progress * MathF.Tau * swings) * remaining;
    }
}
