using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// One source of particles, as written in an effect file. Lengths are in cells of the board, times in seconds, angles
/// in degrees counted from the right; sizes are shares of the picture's natural size. Effect files set the public
/// properties by their names.
/// </summary>
/// <example>
/// Nine shards that fly apart, fall and turn: <c>emit sprite=fx_shard burst=9 life=0.45..0.75 radius=0.25 outward
/// speed=1.8..3.8 gravity=0,-11 size=0.2..0.4 spin=-360..360</c>
/// </example>
internal sealed class Emitter
{
    private static readonly Curve FadeOut = Curve.Parse("0:1 0.6:1 1:0");

    // ---- What comes out, and when ----

    /// <summary>Names of pictures: each particle shows one of them.</summary>
    public string[] Sprite { get; set; } = [];

    /// <summary>Particles that come out at once, at the start.</summary>
    public int Burst { get; set; }

    /// <summary>Particles a second after that.</summary>
    public float Rate { get; set; }

    /// <summary>Seconds after the start of the effect, or after the birth or end of the parent's particle.</summary>
    public float Start { get; set; }

    /// <summary>
    /// How long the rate holds; -1 without end, or along the way of a parent's particle until that one ends.
    /// </summary>
    public float Lasts { get; set; } = -1;

    /// <summary>How long each particle lives; a random value from the range, like all ranges here.</summary>
    public NumberRange Life { get; set; } = new(0.6f, 0.6f);

    // ---- Where from ----

    /// <summary>
    /// The middle of the circle or box from which particles come, measured from the middle of the effect.
    /// </summary>
    public Vector2 At { get; set; }

    /// <summary>Particles come from anywhere in a circle of this radius.</summary>
    public float Radius { get; set; }

    /// <summary>Particles come out on the rim of the circle only, not within it.</summary>
    public bool Rim { get; set; }

    /// <summary>Width and height of a box: particles come from anywhere in it.</summary>
    public Vector2 Box { get; set; }

    /// <summary>
    /// Particles that have come out do not move along with the effect. What sits on the particles of a parent goes by
    /// the parent's setting (<see cref="StaysBehind"/>).
    /// </summary>
    public bool World { get; set; }

    // ---- Where to ----

    /// <summary>Cells a second, when a particle comes out.</summary>
    public NumberRange Speed { get; set; }

    /// <summary>The angle at which particles fly off: 90 is up.</summary>
    public float Direction { get; set; } = 90;

    /// <summary>The angle over which particles spread, half of it on each side of the direction.</summary>
    public float Fan { get; set; } = 360;

    /// <summary>The particles of a burst are spread evenly over the fan instead of at random.</summary>
    public bool Even { get; set; }

    /// <summary>Particles fly away from the middle of the circle or box, whatever the direction.</summary>
    public bool Outward { get; set; }

    /// <summary>Particles are drawn from their starting places to the middle in the course of their lives.</summary>
    public bool Gather { get; set; }

    /// <summary>By how much the speed changes in a second: 0,-6 is a fall.</summary>
    public Vector2 Gravity { get; set; }

    /// <summary>
    /// How quickly the speed falls: after t seconds e^(-Drag t) of it is left. 2 brakes softly, 6 hard.
    /// </summary>
    public float Drag { get; set; }

    /// <summary>Degrees a second around the middle.</summary>
    public float Swirl { get; set; }

    // ---- Looks ----

    public NumberRange Size { get; set; } = new(1, 1);

    /// <summary>A factor to the size in the course of the life: "0:1 1:0" lets a particle shrink away.</summary>
    public Curve? Sizes { get; set; }

    /// <summary>The same for the width alone.</summary>
    public Curve? Widths { get; set; }

    /// <summary>The same for the height alone.</summary>
    public Curve? Heights { get; set; }

    /// <summary>Factors to width and height that stay for the whole life.</summary>
    public Vector2 Stretch { get; set; } = Vector2.One;

    /// <summary>Opacity in the course of the life.</summary>
    public Curve Alphas { get; set; } = FadeOut;

    /// <summary>Each particle has one of these.</summary>
    public Color[] Color { get; set; } = [Engine.Color.White];

    /// <summary>The colour at the end of the life, if it changes.</summary>
    public Color? Fade { get; set; }

    /// <summary>How far a particle is turned when it comes out.</summary>
    public NumberRange Angle { get; set; }

    /// <summary>Degrees a second by which it turns after that.</summary>
    public NumberRange Spin { get; set; }

    /// <summary>Turned in the direction of flight.</summary>
    public bool Aligned { get; set; }

    /// <summary>Turns a second about the picture's level axis, like a falling leaf.</summary>
    public float Tumble { get; set; }

    /// <summary>Adds light instead of covering what is behind.</summary>
    public bool Glow { get; set; }

    // ---- Emitters on the particles of another one ----

    internal Emitter? Parent { get; init; }

    /// <summary>Its place among the emitters of the effect, parents and children alike.</summary>
    internal int Index { get; init; }

    /// <summary>Where it stands in the effect file, for messages.</summary>
    internal TemplateLine? Line { get; init; }

    /// <summary>Comes out where a particle of the parent ends, not along its way.</summary>
    internal bool AtParentsEnd { get; set; }

    internal bool StaysBehind => (Parent ?? this).World;

    /// <summary>Only a burst knows how many particles share the fan.</summary>
    internal bool IsSpread => Even && Burst > 0;
}
