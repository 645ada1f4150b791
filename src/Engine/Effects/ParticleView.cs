using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Shows a particle effect from the moment its object is shown. It costs nothing until somebody looks at it. Its size
/// is that of the board (see <see cref="EffectScale"/>) times the scale of the effect itself, whatever it hangs below.
/// </summary>
public sealed class ParticleView : Visual
{
    private const int MostPlaces = 64;

    private string effect = "";
    private Effect? loaded;

    /// <summary>When it started, delay included, and when it was stopped.</summary>
    private double start;
    private double stopped = double.MaxValue;

    /// <summary>
    /// Where the effect has been lately, one place for each frame that was looked at: there lie the particles that stay
    /// behind.
    /// </summary>
    private (float Age, Vector3 Place)[]? places;
    private int placeCount;

    /// <summary>Name of the file in content/effects.</summary>
    [Names(NameOf.Effect)]
    public string Effect
    {
        get => effect;
        set
        {
            effect = value;
            loaded = null;
        }
    }

    /// <summary>Starts whenever the object is shown; otherwise <see cref="Play"/> does.</summary>
    public bool AutoPlay { get; set; } = true;

    public float Delay { get; set; }

    public bool IgnoreTimeScale { get; set; }

    /// <summary>A factor for this effect alone, not for those below it.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Something of it can still be seen or is to come.</summary>
    public bool IsPlaying => Playing && Age < Data!.End;

    /// <summary>Until the last particle has gone; infinite if it goes on.</summary>
    public float Duration => Data?.End ?? 0;

    internal int Seed { get; private set; }

    /// <summary>Only particles in world space are still drawn.</summary>
    internal bool IsExtinguished { get; private set; }

    private bool Playing { get; set; }

    /// <summary>What is in the file; none if there is no such effect.</summary>
    private Effect? Data => loaded ??= effect.Length > 0 ? Engine.Effect.Load(effect) : null;

    private double Now => IgnoreTimeScale ? Stage.Current.RealTime : Stage.Current.Time;

    private float Age => (float)(Now - start);

    protected override void OnEnable()
    {
        if (AutoPlay)
            Play();
    }

    protected override void OnDisable() => Playing = false;

    /// <summary>Starts anew; what was there is gone.</summary>
    public void Play()
    {
        if (Data is null)
            return;
        Playing = true;
        IsExtinguished = false;
        start = Now + Delay;
        stopped = double.MaxValue;
        placeCount = 0;
        Seed = Stage.Current.Service<EffectService>().NextSeed();
        if (Data.Sound.Length == 0)
            return;
        var source = Object.GetOrAdd<SoundSource>();
        source.Clip = Data.Sound;
        source.PlayDelayed(Delay);
    }

    /// <summary>Nothing more comes out; what is there plays on.</summary>
    public void Stop() => stopped = Math.Min(stopped, Now);

    /// <summary>
    /// For the end of a flight: particles that moved with this object vanish, and those that it left on its way play to
    /// their end.
    /// </summary>
    public void Extinguish()
    {
        Stop();
        IsExtinguished = true;
    }

    /// <summary>The particles to be seen now; sizes and places are local to this object.</summary>
    public ParticleEnumerator Living()
    {
        if (!Playing)
            return new ParticleEnumerator(this, [], 0, 0);
        var age = Age;
        Remember(age);
        return new ParticleEnumerator(
            this,
            Data!.Emitters,
            age,
            stopped == double.MaxValue ? float.MaxValue : (float)(stopped - start)
        );
    }

    /// <summary>From the units of effects to those of this object.</summary>
    internal Vector2 Units()
    {
        var world = Object.WorldScale;
        // The scale of a pooled effect counts for all its parts.
        var own =
            Object.GetAbove<PooledEffect>() is { } pooled && Object.Get<PooledEffect>() is null
                ? ScaleWithin(pooled.Object)
                : Object.LocalScale;
        var unit = Stage.Current.Service<EffectService>().Unit * Size;
        return new Vector2(
            world.X == 0 ? 0 : MathF.Abs(own.X / world.X) * unit,
            world.Y == 0 ? 0 : MathF.Abs(own.Y / world.Y) * unit
        );
    }

    /// <summary>The scales of this object and all above it, up to and with the root.</summary>
    private Vector3 ScaleWithin(SceneObject root)
    {
        var scale = Object.LocalScale;
        var part = Object;
        while (!ReferenceEquals(part, root) && part.Parent is { } parent)
        {
            scale *= parent.LocalScale;
            part = parent;
        }

        return scale;
    }

    /// <summary>Where the effect was at an age, seen from where it is now. Only known while somebody looks.</summary>
    internal Vector2 ShiftSince(float age)
    {
        if (placeCount == 0)
            return Vector2.Zero;
        var after = placeCount - 1;
        while (after > 0 && PlaceAt(after - 1).Age > age)
            after--;
        var there = PlaceAt(after);
        var place = there.Place;
        if (after > 0 && PlaceAt(after - 1) is var before && there.Age > before.Age)
            place = Vector3.Lerp(
                before.Place,
                there.Place,
                Math.Clamp((age - before.Age) / (there.Age - before.Age), 0, 1)
            );
        var local = Object.ToLocal(place);
        return new Vector2(local.X, local.Y);
    }

    private (float Age, Vector3 Place) PlaceAt(int index) => places![index];

    private void Remember(float age)
    {
        if (placeCount > 0 && places![placeCount - 1].Age >= age)
            return;
        places ??= new (float, Vector3)[MostPlaces];
        if (placeCount == places.Length)
        {
            Array.Copy(places, 1, places, 0, placeCount - 1);
            placeCount--;
        }

        places[placeCount++] = (age, Object.Position);
    }
}
