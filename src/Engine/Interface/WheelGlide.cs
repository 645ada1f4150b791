using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Lets the content of a <see cref="ScrollView"/> glide when the mouse wheel is turned: each notch adds to the way that
/// is left, and every frame covers a part of it.
/// </summary>
internal sealed class WheelGlide
{
    /// <summary>In a tenth of a second the content covers most of the way that was asked for.</summary>
    private const float Quickness = 20;

    /// <summary>Units. A shorter way is covered at once.</summary>
    private const float MinDistance = 0.1f;

    /// <summary>The way that is left. The view takes back what would lead beyond the edges.</summary>
    internal Vector2 Remaining { get; private set; }

    internal bool IsOver => Remaining == Vector2.Zero;

    internal void Add(Vector2 way) => Remaining += way;

    internal void Stop() => Remaining = Vector2.Zero;

    /// <summary>Takes the part of the way that belongs to a frame.</summary>
    /// <param name="time">Seconds that the frame lasts.</param>
    internal Vector2 Advance(float time)
    {
        var isNearlyThere = Remaining.Length() < MinDistance;
        var way = isNearlyThere ? Remaining : Remaining * (1 - MathF.Exp(-Quickness * time));
        Remaining -= way;
        return way;
    }
}
