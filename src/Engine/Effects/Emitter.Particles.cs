using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Works out where a particle is at an age, and how it looks then, from the settings of the effect file. Nothing is
/// kept from one frame to the next: each particle has its own random traits, and its age says the rest.
/// </summary>
internal sealed partial class Emitter
{
    internal float LifeOf(ParticleTraits traits) => Life.At(traits.Draw(Trait.Life));

    /// <summary>Where a particle is at an age, in local units.</summary>
    /// <param name="velocity">Only its direction is right: particles may be turned by it.</param>
    internal Vector2 PlaceOf(ParticleTraits traits, float age, float life, out Vector2 velocity)
    {
        var offset = OffsetOf(traits);
        var push = Toward(HeadingOf(traits, offset)) * Speed.At(traits.Draw(Trait.Speed));
        var way = Fly(push, age, out velocity);
        if (Gather)
        {
            // It is drawn from its starting place to the middle: slowly at first, then ever quicker.
            var lifeLeft = life > 0 ? 1 - age / life : 0;
            velocity -= offset;
            offset *= lifeLeft * (2 - lifeLeft);
        }

        var place = offset + way;
        if (Swirl != 0)
        {
            var turn = Toward(Swirl * age);
            place = Turn(place, turn);
            velocity = Turn(velocity, turn);
        }

        return (At + place) * Cell;
    }

    /// <summary>Where it comes out, from the middle of the circle or box.</summary>
    private Vector2 OffsetOf(ParticleTraits traits)
    {
        var offset = Vector2.Zero;
        if (Radius > 0)
        {
            // The root spreads them evenly over the circle: else they would crowd in its middle.
            var distance = Rim ? Radius : Radius * MathF.Sqrt(traits.Draw(Trait.Distance));
            var bearing = IsSpread ? traits.Number * 360f / Burst : traits.Draw(Trait.Bearing) * 360;
            offset = Toward(bearing) * distance;
        }

        if (Box != Vector2.Zero)
            offset += new Vector2(traits.Draw(Trait.Across) - 0.5f, traits.Draw(Trait.Upward) - 0.5f) * Box;
        return offset;
    }

    /// <summary>The angle at which it flies off.</summary>
    private float HeadingOf(ParticleTraits traits, Vector2 offset)
    {
        if (Outward && offset != Vector2.Zero)
            return AngleOf(offset);
        if (!IsSpread)
            return Direction + (traits.Draw(Trait.Heading) - 0.5f) * Fan;
        // Both ends of a full circle are one.
        if (Fan >= 360)
            return Direction + traits.Number * Fan / Burst;
        return Burst == 1 ? Direction : Direction + Fan * (traits.Number / (Burst - 1f) - 0.5f);
    }

    /// <summary>How far it has flown, and how fast it is by then.</summary>
    private Vector2 Fly(Vector2 push, float age, out Vector2 velocity)
    {
        if (Drag <= 0)
        {
            velocity = push + Gravity * age;
            return push * age + Gravity * (age * age / 2);
        }

        // The speed falls towards 0, or with gravity towards that of a steady fall.
        var speedLeft = MathF.Exp(-Drag * age);
        var reach = (1 - speedLeft) / Drag;
        velocity = push * speedLeft + Gravity * reach;
        return push * reach + Gravity * ((age - reach) / Drag);
    }

    /// <summary>Fills in all but the place of a particle.</summary>
    internal void Paint(ParticleTraits traits, float age, float life, Vector2 velocity, ref Particle particle)
    {
        var share = life > 0 ? Math.Clamp(age / life, 0, 1) : 1;
        var size = Size.At(traits.Draw(Trait.Size)) * (Sizes?.At(share) ?? 1);
        var scale = Stretch * size;
        if (Widths is not null)
            scale.X *= Widths.At(share);
        if (Heights is not null)
            scale.Y *= Heights.At(share);
        if (Tumble != 0)
            scale.Y *= MathF.Cos((Tumble * age + traits.Draw(Trait.Tumble)) * 2 * MathF.PI);

        var color = traits.Pick(Color, Trait.Color);
        if (Fade is { } end)
            color = Engine.Color.Lerp(color, end, share);
        var alpha = color.A * Math.Clamp(Alphas.At(share), 0, 1);
        if (Twinkle > 0)
            alpha *= 0.6f + 0.4f * MathF.Sin((Twinkle * age + traits.Draw(Trait.Twinkle)) * 2 * MathF.PI);

        particle.Sprite = Sprite.Length == 0 ? "" : traits.Pick(Sprite, Trait.Sprite);
        particle.Scale = scale;
        var heading = Aligned && velocity != Vector2.Zero ? AngleOf(velocity) : 0;
        particle.Angle = Angle.At(traits.Draw(Trait.Angle)) + Spin.At(traits.Draw(Trait.Spin)) * age + heading;
        particle.Color = color.WithAlpha(alpha);
        particle.Glow = Glow;
    }

    private static float AngleOf(Vector2 way) => MathF.Atan2(way.Y, way.X) / Angles.ToRadians;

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
