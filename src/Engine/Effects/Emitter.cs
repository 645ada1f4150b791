using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// One source of particles, as written in an effect file. Lengths are in cells of the board, times in seconds, angles
/// in degrees counted from the right; sizes are shares of the picture's natural size.
/// </summary>
internal sealed class Emitter
{
    private const float Cell = 100 * SpriteView.UnitsPerPoint;

    private static readonly Curve FadeOut = Curve.Parse("0:1 0.6:1 1:0");

    // ---- What comes out, and when ----

    /// <summary>One of these for each particle.</summary>
    public string[] Sprite { get; set; } = [];

    /// <summary>Particles that come out at once, at the start.</summary>
    public int Burst { get; set; }

    /// <summary>Particles a second after that.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds after the start of the effect, or after the birth or end of the parent's particle.</summary>
    public float Start { get; set; }

    /// <summary>How long the rate holds; -1 without end.</summary>
    public float Lasts { get; set; } = -1;

    public NumberRange Life { get; set; } = new(0.6f, 0.6f);

    // ---- Where from ----

    /// <summary>The middle of the circle or box.</summary>
    public Vector2 At { get; set; }
    public float Radius { get; set; }

    /// <summary>Only the rim of the circle.</summary>
    public bool Rim { get; set; }

    public Vector2 Box { get; set; }

    /// <summary>Particles stay where they came out when the effect moves on.</summary>
    public bool World { get; set; }

    // ---- Where to ----

    public NumberRange Speed { get; set; }

    public float Direction { get; set; } = 90;

    /// <summary>The angle over which particles spread, half of it on each side of the direction.</summary>
    public float Fan { get; set; } = 360;

    /// <summary>Spread evenly over the fan instead of at random.</summary>
    public bool Even { get; set; }

    /// <summary>Away from the middle of the circle or box.</summary>
    public bool Outward { get; set; }

    /// <summary>From the starting place to the middle in the course of the life.</summary>
    public bool Gather { get; set; }

    public Vector2 Gravity { get; set; }

    /// <summary>Share of the speed lost in a second, as an exponent: 2 brakes softly, 6 hard.</summary>
    public float Drag { get; set; }

    /// <summary>Degrees a second around the middle.</summary>
    public float Swirl { get; set; }

    // ---- Looks ----

    public NumberRange Size { get; set; } = new(1, 1);

    /// <summary>Factors to the size in the course of the life; so are the next two, for one side each.</summary>
    public Curve? Sizes { get; set; }

    public Curve? Widths { get; set; }

    public Curve? Heights { get; set; }

    public Vector2 Stretch { get; set; } = Vector2.One;

    public Curve Alphas { get; set; } = FadeOut;

    public Color[] Color { get; set; } = [Engine.Color.White];

    /// <summary>Colour at the end of the life.</summary>
    public Color? Fade { get; set; }

    public NumberRange Angle { get; set; }

    public NumberRange Spin { get; set; }

    /// <summary>Turned in the direction of flight.</summary>
    public bool Aligned { get; set; }

    /// <summary>Turns a second about the long axis, like a falling leaf.</summary>
    public float Tumble { get; set; }

    /// <summary>Flashes a second.</summary>
    public float Twinkle { get; set; }

    /// <summary>Adds light instead of covering what is behind.</summary>
    public bool Glow { get; set; }

    // ---- Emitters on the particles of another one ----

    internal Emitter? Parent { get; init; }

    internal TemplateLine? Line { get; init; }

    /// <summary>Comes out where a particle of the parent ends, not along its way.</summary>
    internal bool AtParentsEnd { get; set; }

    internal bool IsInWorldSpace => World || Parent is { World: true };

    /// <summary>Only a burst knows how many particles share the fan.</summary>
    private bool IsSpread => Even && Burst > 0;

    internal bool IsEndless => Rate > 0 && Lasts < 0 && Parent is null;

    internal float LongestLife => Life.Largest;

    /// <summary>
    /// When the last particle is gone, counted from the start of the effect or of the parent's particle.
    /// </summary>
    internal float End =>
        IsEndless ? float.PositiveInfinity : Start + (Rate > 0 ? Math.Max(Lasts, 0) : 0) + LongestLife;

    /// <summary>Numbers of the particles that may be alive at an age; those of the burst come first.</summary>
    /// <param name="age">Of the effect, or since the birth or end of the parent's particle.</param>
    /// <param name="emitFor">Nothing comes out after so many seconds, however long the rate lasts.</param>
    internal (int From, int To) Alive(float age, float emitFor)
    {
        var since = age - Start;
        if (since < 0)
            return (0, 0);
        var isBurstGone = since > LongestLife;
        if (Rate <= 0)
            return (isBurstGone ? Burst : 0, Burst);
        var rateHolds = Math.Min(Lasts < 0 ? float.MaxValue : Lasts, emitFor);
        var emitted = Math.Min(since, rateHolds);
        var made = emitted < 0 ? 0 : (int)(emitted * Rate) + 1;
        var gone = Math.Max(0, (int)((since - LongestLife) * Rate));
        var isBurstAlive = Burst > 0 && !isBurstGone;
        return (isBurstAlive ? 0 : Burst + gone, Burst + made);
    }

    /// <summary>The age of the effect at which a particle comes out.</summary>
    internal float BirthOf(int number) => Start + (number < Burst ? 0 : (number - Burst) / Rate);

    internal float LifeOf(ParticleTraits traits) => Life.At(traits.Draw(Trait.Life));

    /// <summary>Place and direction of flight at an age of the particle, in local units.</summary>
    internal Vector2 PlaceOf(ParticleTraits traits, float age, float life, out Vector2 velocity)
    {
        var offset = OffsetOf(traits);
        var push = Toward(HeadingOf(traits, offset)) * Speed.At(traits.Draw(Trait.Speed));
        var way = Fly(push, age, out velocity);
        if (Gather)
        {
            // Slow at first, then ever quicker.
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
            var distance = Rim ? Radius : Radius * MathF.Sqrt(traits.Draw(Trait.Distance));
            offset = Toward(IsSpread ? traits.Number * 360f / Burst : traits.Draw(Trait.Bearing) * 360) * distance;
        }

        if (Box != Vector2.Zero)
            offset += new Vector2(traits.Draw(Trait.Across) - 0.5f, traits.Draw(Trait.Upward) - 0.5f) * Box;
        return offset;
    }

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
