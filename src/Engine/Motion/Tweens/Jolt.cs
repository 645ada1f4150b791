using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// A punch or shake. It is added to the object's value at the end of a step and taken off at the start of the next one,
/// so it neither disturbs other tweens nor leaves anything behind. Code that reads the value meanwhile gets it with the
/// jolt.
/// </summary>
internal sealed class Jolt(TweenChannel channel, Vector3 strength)
{
    /// <summary>The object's value without the jolt.</summary>
    private Vector3 restingValue;

    /// <summary>Its value with the jolt, as it was read back.</summary>
    private Vector3 joltedValue;

    /// <summary>The object has the offset right now.</summary>
    private bool isApplied;

    /// <summary>How far this step takes the object from its resting value.</summary>
    private Vector3 offset;

    /// <summary>Jumps of a shake in a second, or swings of a punch to one side and back.</summary>
    public float Vibrato { get; init; } = 10;

    /// <summary>A shake jumps to random places; a punch swings along its strength.</summary>
    public bool IsShake { get; init; }

    /// <summary>Degrees by which the directions of a shake vary.</summary>
    public float Randomness { get; init; } = 90;

    public int Seed { get; init; }

    /// <summary>For positions: the strength counts in world units, not in those of the parent.</summary>
    public bool IsWorld { get; init; }

    /// <param name="progress">Share of the time that is over.</param>
    /// <param name="time">Length of the whole jolt in seconds.</param>
    public void SetProgress(float progress, float time) => offset = OffsetAt(progress, time);

    private Vector3 OffsetAt(float progress, float time)
    {
        if (progress >= 1)
            return Vector3.Zero;
        if (!IsShake)
        {
            var swings = Math.Max(1, MathF.Round(Vibrato * time / 2));
            return strength * (MathF.Sin(progress * swings * 2 * MathF.PI) * (1 - progress) * (1 - progress));
        }

        var jumps = Math.Max(2, (int)(Vibrato * time));
        var place = progress * jumps;
        var jump = (int)place;
        return Vector3.Lerp(PlaceAfter(jump, jumps), PlaceAfter(jump + 1, jumps), place - jump) * (1 - progress);
    }

    /// <summary>Where a shake is after some jumps; it starts and ends at rest.</summary>
    private Vector3 PlaceAfter(int jump, int jumps)
    {
        if (jump <= 0 || jump >= jumps)
            return Vector3.Zero;
        // To and fro: each jump leads to the other side, though not exactly.
        var direction = StableRandom.Value(Seed, 0) * 360;
        var deviation = (StableRandom.Value(Seed, jump) - 0.5f) * 2 * Randomness;
        var (sin, cos) = MathF.SinCos((jump * 180 + direction + deviation) * Angles.ToRadians);
        var depth = jump % 2 == 0 ? 1 : -1;
        return strength * new Vector3(cos, sin, depth);
    }

    /// <summary>At the end of a step: adds the offset to the object's value.</summary>
    public void Apply(SceneObject target)
    {
        restingValue = ValueOf(target);
        if (IsWorld)
            target.Position += offset;
        else
            SetValue(target, restingValue + offset);
        joltedValue = ValueOf(target);
        isApplied = true;
    }

    /// <summary>At the start of the next step, or when the tween ends: takes the offset off again.</summary>
    public void Remove(SceneObject target)
    {
        if (!isApplied)
            return;
        isApplied = false;
        var now = ValueOf(target);
        var x = Rest(now.X, joltedValue.X, restingValue.X);
        var y = Rest(now.Y, joltedValue.Y, restingValue.Y);
        var z = Rest(now.Z, joltedValue.Z, restingValue.Z);
        SetValue(target, new Vector3(x, y, z));

        // Whatever differs from what was read back has been set by the game meanwhile, and stays.
        static float Rest(float now, float jolted, float resting) => now == jolted ? resting : now;
    }

    private Vector3 ValueOf(SceneObject target) =>
        channel switch
        {
            TweenChannel.Position => target.LocalPosition,
            TweenChannel.Scale => target.LocalScale,
            _ => target.LocalAngles,
        };

    private void SetValue(SceneObject target, Vector3 value)
    {
        if (channel == TweenChannel.Position)
            target.LocalPosition = value;
        else if (channel == TweenChannel.Scale)
            target.LocalScale = value;
        else
            target.LocalAngles = value;
    }
}
