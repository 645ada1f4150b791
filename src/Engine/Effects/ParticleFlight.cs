using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Works out where a particle is at an age, from the settings of its <see cref="Emitter"/> and its own random traits.
/// Nothing is kept from one frame to the next. Lengths are in cells of the board, angles in degrees.
/// </summary>
internal static class ParticleFlight
{
    /// <summary>Turns cells into board units.</summary>
    private const float Cell = 100 * SpriteView.UnitsPerPoint;

    /// <summary>Where a particle is at an age, in board units.</summary>
    /// <param name="velocity">Where it is heading. Particles are turned by it, so its length doesn't matter.</param>
    internal static Vector2 PositionOf(
        Emitter emitter,
        ParticleTraits traits,
        float age,
        float life,
        out Vector2 velocity
    )
    {
        var start = StartOf(emitter, traits);
        var heading = HeadingOf(emitter, traits, start);
        var push = Toward(heading) * emitter.Speed.At(traits.GetRandom(Trait.Speed));
        var way = Fly(emitter, push, age, out velocity);
        if (emitter.Gather)
        {
            // It heads for the middle, so away from its start. That is only about right, which is enough to turn it.
            velocity -= start;
            // The start itself moves to the middle: slowly at first, then ever quicker.
            var lifeLeft = life > 0 ? 1 - age / life : 0;
            start *= lifeLeft * (2 - lifeLeft);
        }

        var place = start + way;
        if (emitter.Swirl != 0)
        {
            var turn = Toward(emitter.Swirl * age);
            place = Turn(place, turn);
            velocity = Turn(velocity, turn);
        }

        return (emitter.At + place) * Cell;
    }

    /// <summary>Where a particle comes out, from the middle of the circle or box.</summary>
    private static Vector2 StartOf(Emitter emitter, ParticleTraits traits)
    {
        var offset = Vector2.Zero;
        if (emitter.Radius > 0)
            offset = Toward(BearingOf(emitter, traits)) * DistanceOf(emitter, traits);
        if (emitter.Box != Vector2.Zero)
            offset +=
                new Vector2(traits.GetRandom(Trait.Across) - 0.5f, traits.GetRandom(Trait.Upward) - 0.5f) * emitter.Box;
        return offset;
    }

    /// <summary>In which direction from the middle of the circle a particle comes out, as an angle.</summary>
    private static float BearingOf(Emitter emitter, ParticleTraits traits) =>
        emitter.IsSpread ? traits.Number * 360f / emitter.Burst : traits.GetRandom(Trait.Bearing) * 360;

    private static float DistanceOf(Emitter emitter, ParticleTraits traits)
    {
        if (emitter.Rim)
            return emitter.Radius;
        // The root spreads them evenly over the circle: else they would crowd in its middle.
        return emitter.Radius * MathF.Sqrt(traits.GetRandom(Trait.Distance));
    }

    /// <summary>The angle at which a particle flies off.</summary>
    private static float HeadingOf(Emitter emitter, ParticleTraits traits, Vector2 offset)
    {
        var (direction, fan) = (emitter.Direction, emitter.Fan);
        if (emitter.Outward && offset != Vector2.Zero)
            return AngleOf(offset);
        if (!emitter.IsSpread)
            return direction + (traits.GetRandom(Trait.Heading) - 0.5f) * fan;
        // Both ends of a full circle are one.
        if (fan >= 360)
            return direction + traits.Number * fan / emitter.Burst;
        return emitter.Burst == 1 ? direction : direction + fan * (traits.Number / (emitter.Burst - 1f) - 0.5f);
    }

    /// <summary>How far a particle has flown, and how fast it is by then.</summary>
    private static Vector2 Fly(Emitter emitter, Vector2 push, float age, out Vector2 velocity)
    {
        var (drag, gravity) = (emitter.Drag, emitter.Gravity);
        if (drag <= 0)
        {
            velocity = push + gravity * age;
            return push * age + gravity * (age * age / 2);
        }

        // The speed falls towards 0, or with gravity towards that of a steady fall.
        var speedLeft = MathF.Exp(-drag * age);
        var reach = (1 - speedLeft) / drag;
        velocity = push * speedLeft + gravity * reach;
        return push * reach + gravity * ((age - reach) / drag);
    }

    internal static float AngleOf(Vector2 way) => MathF.Atan2(way.Y, way.X) / Angles.ToRadians;

    /// <summary>Turns a vector by the angle of another one, whose length is 1.</summary>
    private static Vector2 Turn(Vector2 vector, Vector2 by) =>
        new(vector.X * by.X - vector.Y * by.Y, vector.X * by.Y + vector.Y * by.X);

    /// <summary>A step of length 1 in the direction of an angle.</summary>
    private static Vector2 Toward(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Angles.ToRadians);
        return new Vector2(cos, sin);
    }
}
