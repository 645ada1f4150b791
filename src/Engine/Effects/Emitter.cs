using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// One source of particles, as written in an effect file. Lengths are in cells of the board, times in seconds, angles
/// in degrees counted from the right; sizes are shares of the picture's natural size.
/// </summary>
internal sealed class Emitter
{
    private const float Cell = 100 * SpriteView.UnitsPerPoint;

    /// <summary>Room for the numbers of <see cref="Trait"/>: so many random values belong to each particle.</summary>
    private const int TraitsEach = 16;

    private static readonly Curve FadeOut = Curve.Parse("0:1 0.6:1 1:0");

    /// <summary>
    /// What differs by chance from particle to particle. Other numbers would change the look of every effect.
    /// </summary>
    private enum Trait
    {
        Life = 0,

        /// <summary>Where it comes out of a circle: how far from the middle, and in which direction.</summary>
        Distance = 1,
        Bearing = 2,

        /// <summary>Where it comes out of a box.</summary>
        Across = 3,
        Upward = 4,
        Heading = 5,
        Speed = 6,
        Size = 7,

        /// <summary>Where in its first tumble or flash it begins.</summary>
        Tumble = 8,
        Color = 9,
        Twinkle = 10,
        Sprite = 11,
        Angle = 12,
        Spin = 13,
    }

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
        var first = since > LongestLife ? Burst : 0;
        if (Rate <= 0)
            return (first, Burst);
        var until = Math.Min(since, Math.Min(Lasts < 0 ? float.MaxValue : Lasts, emitFor));
        var made = until < 0 ? 0 : (int)(until * Rate) + 1;
        var gone = Math.Max(0, (int)((since - LongestLife) * Rate));
        return (first == 0 && Burst > 0 ? 0 : Burst + gone, Burst + made);
    }

    internal float BirthOf(int index) => Start + (index < Burst ? 0 : (index - Burst) / Rate);

    internal float LifeOf(int seed, int index) => Life.At(Draw(seed, index, Trait.Life));

    /// <summary>The same number from 0 to 1 whenever it is asked for.</summary>
    private static float Draw(int seed, int index, Trait trait) =>
        StableRandom.Value(seed, index * TraitsEach + (int)trait);

    /// <summary>Place and direction of flight at an age of the particle, in local units.</summary>
    internal Vector2 PlaceOf(int seed, int index, float age, float life, out Vector2 velocity)
    {
        var offset = OffsetOf(seed, index);
        var push = Toward(HeadingOf(seed, index, offset)) * Speed.At(Draw(seed, index, Trait.Speed));
        var way = Fly(push, age, out velocity);
        if (Gather)
        {
            var left = life > 0 ? 1 - age / life : 0;
            velocity -= offset;
            offset *= left * (2 - left);
        }

        var place = offset + way;
        if (Swirl != 0)
        {
            var (sin, cos) = MathF.SinCos(Swirl * age * Angles.ToRadians);
            place = new Vector2(place.X * cos - place.Y * sin, place.X * sin + place.Y * cos);
            velocity = new Vector2(velocity.X * cos - velocity.Y * sin, velocity.X * sin + velocity.Y * cos);
        }

        return (At + place) * Cell;
    }

    /// <summary>Where it comes out, from the middle of the circle or box.</summary>
    private Vector2 OffsetOf(int seed, int index)
    {
        var offset = Vector2.Zero;
        if (Radius > 0)
        {
            var distance = Rim ? Radius : Radius * MathF.Sqrt(Draw(seed, index, Trait.Distance));
            offset = Toward(IsSpread ? index * 360f / Burst : Draw(seed, index, Trait.Bearing) * 360) * distance;
        }

        if (Box != Vector2.Zero)
            offset += new Vector2(Draw(seed, index, Trait.Across) - 0.5f, Draw(seed, index, Trait.Upward) - 0.5f) * Box;
        return offset;
    }

    private float HeadingOf(int seed, int index, Vector2 offset)
    {
        if (Outward && offset != Vector2.Zero)
            return MathF.Atan2(offset.Y, offset.X) / Angles.ToRadians;
        if (!IsSpread)
            return Direction + (Draw(seed, index, Trait.Heading) - 0.5f) * Fan;
        // Both ends of a full circle are one.
        if (Fan >= 360)
            return Direction + index * Fan / Burst;
        return Burst == 1 ? Direction : Direction + Fan * (index / (Burst - 1f) - 0.5f);
    }

    /// <summary>How far it has flown, and how fast it is by then.</summary>
    private Vector2 Fly(Vector2 push, float age, out Vector2 velocity)
    {
        if (Drag <= 0)
        {
            velocity = push + Gravity * age;
            return push * age + Gravity * (age * age / 2);
        }

        var loss = MathF.Exp(-Drag * age);
        velocity = push * loss + Gravity * ((1 - loss) / Drag);
        return push * ((1 - loss) / Drag) + Gravity * ((age - (1 - loss) / Drag) / Drag);
    }

    /// <summary>Fills in all but the place of a particle.</summary>
    internal void Paint(int seed, int index, float age, float life, Vector2 velocity, ref Particle particle)
    {
        var share = life > 0 ? Math.Clamp(age / life, 0, 1) : 1;
        var size = Size.At(Draw(seed, index, Trait.Size)) * (Sizes?.At(share) ?? 1);
        var scale = Stretch * size;
        if (Widths is not null)
            scale.X *= Widths.At(share);
        if (Heights is not null)
            scale.Y *= Heights.At(share);
        if (Tumble != 0)
            scale.Y *= MathF.Cos((Tumble * age + Draw(seed, index, Trait.Tumble)) * 2 * MathF.PI);

        var color = Color[Pick(Color.Length, seed, index, Trait.Color)];
        if (Fade is { } end)
            color = Engine.Color.Lerp(color, end, share);
        var alpha = color.A * Math.Clamp(Alphas.At(share), 0, 1);
        if (Twinkle > 0)
            alpha *= 0.6f + 0.4f * MathF.Sin((Twinkle * age + Draw(seed, index, Trait.Twinkle)) * 2 * MathF.PI);

        particle.Sprite = Sprite.Length == 0 ? "" : Sprite[Pick(Sprite.Length, seed, index, Trait.Sprite)];
        particle.Scale = scale;
        particle.Angle =
            Angle.At(Draw(seed, index, Trait.Angle))
            + Spin.At(Draw(seed, index, Trait.Spin)) * age
            + (Aligned && velocity != Vector2.Zero ? MathF.Atan2(velocity.Y, velocity.X) / Angles.ToRadians : 0);
        particle.Color = color.WithAlpha(alpha);
        particle.Glow = Glow;
    }

    private static int Pick(int count, int seed, int index, Trait trait) =>
        count == 1 ? 0 : Math.Min((int)(Draw(seed, index, trait) * count), count - 1);

    private static Vector2 Toward(float angle)
    {
        var (sin, cos) = MathF.SinCos(angle * Angles.ToRadians);
        return new Vector2(cos, sin);
    }
}
