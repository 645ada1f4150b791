using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Shows a particle effect from the moment its object is shown. It costs nothing until somebody looks at it. Its size
/// is that of the board (see <see cref="EffectScale"/>) times the scale of the effect itself, whatever it hangs below.
/// </summary>
public sealed class ParticleView : Visual
{
    private string fileName = "";
    private Effect? loadedFile;

    /// <summary>It has been started, and its object has not been hidden since.</summary>
    private bool isRunning;

    /// <summary>The game time at which it was started.</summary>
    private double startTime;

    /// <summary>The time of <see cref="Stop"/>; far away until then.</summary>
    private double stopTime = double.MaxValue;

    /// <summary>Where the effect has been lately: there lie the particles that stay behind.</summary>
    private readonly PositionHistory places = new();

    /// <summary>Name of the file in content/effects.</summary>
    [Names(NameOf.Effect)]
    public string Effect
    {
        get => fileName;
        set
        {
            fileName = value;
            loadedFile = null;
        }
    }

    /// <summary>Starts whenever the object is shown; otherwise <see cref="Play"/> does.</summary>
    public bool AutoPlay { get; set; } = true;

    /// <summary>A factor for this effect alone, not for those below it.</summary>
    public float Size { get; set; } = 1;

    /// <summary>
    /// Something of it can still be seen or is to come. An effect without end counts as playing even after
    /// <see cref="Stop"/>, until its object is hidden.
    /// </summary>
    public bool IsPlaying => isRunning && Age < File!.End;

    /// <summary>Until the last particle has gone; infinite if it goes on.</summary>
    public float Duration => File?.End ?? 0;

    internal int Seed { get; private set; }

    /// <summary>Only particles in world space are still drawn.</summary>
    internal bool IsExtinguished { get; private set; }

    /// <summary>What is in the file; none if there is no such effect.</summary>
    private Effect? File => loadedFile ??= fileName.Length > 0 ? Engine.Effect.Load(fileName) : null;

    private static double Now => Stage.Current.Time;

    private float Age => (float)(Now - startTime);

    protected override void OnEnable()
    {
        if (AutoPlay)
            Play();
    }

    protected override void OnDisable() => isRunning = false;

    /// <summary>Starts anew; what was there is gone.</summary>
    public void Play()
    {
        if (File is null)
            return;
        isRunning = true;
        IsExtinguished = false;
        startTime = Now;
        stopTime = double.MaxValue;
        places.Clear();
        Seed = Stage.Current.Service<EffectService>().NextSeed();
    }

    /// <summary>Nothing more comes out; what is there plays on.</summary>
    public void Stop() => stopTime = Math.Min(stopTime, Now);

    /// <summary>
    /// For the end of a flight: particles that moved with this object vanish, and those that it left on its way play to
    /// their end.
    /// </summary>
    public void Extinguish()
    {
        Stop();
        IsExtinguished = true;
    }

    /// <summary>
    /// To be called in each frame that draws the effect: particles that stay behind need to know later where it was.
    /// </summary>
    public void RecordPosition()
    {
        if (isRunning)
            places.Add(Age, Object.Position);
    }

    /// <summary>
    /// The particles to be seen now; sizes and places are local to this object. Good until an effect is asked again.
    /// </summary>
    public ReadOnlySpan<Particle> GatherParticles()
    {
        if (!isRunning)
            return [];
        var emitFor = stopTime == double.MaxValue ? float.MaxValue : (float)(stopTime - startTime);
        return Stage.Current.Service<EffectService>().Particles.Gather(this, File!.Emitters, Age, emitFor);
    }

    /// <summary>How many units of this object are one board unit.</summary>
    internal Vector2 Units()
    {
        // What the object hangs below would scale the effect, too. Dividing by the whole scale undoes that.
        var own = PooledEffect.ScaleOf(Object);
        var whole = Object.WorldScale;
        var unit = Stage.Current.Service<EffectService>().Unit * Size;
        return new Vector2(ShareOf(own.X, whole.X), ShareOf(own.Y, whole.Y)) * unit;

        static float ShareOf(float own, float whole) => whole == 0 ? 0 : MathF.Abs(own / whole);
    }

    /// <summary>Where the effect was at an age, seen from where it is now. Only known while somebody looks.</summary>
    internal Vector2 ShiftSince(float age)
    {
        if (places.Find(age) is not { } place)
            return Vector2.Zero;
        var local = Object.ToLocal(place);
        return new Vector2(local.X, local.Y);
    }
}
