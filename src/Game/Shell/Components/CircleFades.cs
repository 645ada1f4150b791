using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// An introduction that comes into view through a round hole. The scene "Components" shows all three at work.

/// <summary>Cuts a round hole into the middle of its picture, which is a plain ground.</summary>
public sealed class CircleFadeEffect : Component
{
    private float opening = -0.2f;

    /// <summary>
    /// Five pictures in place of the one: a square with the hole, and what is left of the ground to its left, right,
    /// above and below.
    /// </summary>
    private ImageView[] parts = [];

    /// <summary>
    /// Width of the hole, as a share of the ground's diagonal: none up to 0, and at 1 nothing of the ground is left.
    /// </summary>
    public float Opening
    {
        get => opening;
        set
        {
            opening = value;
            if (Object.Rect is { } rect && Object.Get<ImageView>() is { } ground)
                Draw(rect.Size, ground);
        }
    }

    /// <summary>Draws what the template has set: before the first frame the size isn't known.</summary>
    protected override void OnStart() => Opening = opening;

    private void Draw(Vector2 size, ImageView ground)
    {
        if (parts.Length == 0)
            parts = [Make("round-hole"), Make(""), Make(""), Make(""), Make("")];
        ground.Enabled = false;
        foreach (var part in parts)
            part.Color = ground.Color;
        var hole = size.Length() * Math.Clamp(opening, 0, 1);
        var (beside, above) = ((size.X - hole) / 2, (size.Y - hole) / 2);
        Put(parts[0], new Vector2(hole), default);
        Put(parts[1], new Vector2(beside, size.Y), new Vector2(-(hole + beside) / 2, 0));
        Put(parts[2], new Vector2(beside, size.Y), new Vector2((hole + beside) / 2, 0));
        Put(parts[3], new Vector2(hole, above), new Vector2(0, (hole + above) / 2));
        Put(parts[4], new Vector2(hole, above), new Vector2(0, -(hole + above) / 2));
    }

    private ImageView Make(string picture)
    {
        var part = new SceneObject("hole", Object);
        part.AddRect();
        var view = part.Add<ImageView>();
        view.Sprite = picture;
        view.TakesTouches = false;
        return view;
    }

    private static void Put(ImageView part, Vector2 size, Vector2 place)
    {
        part.Object.SetActive(size is { X: > 0, Y: > 0 });
        part.Object.Rect!.SetSize(size);
        part.Object.AnchoredPosition = place;
    }
}

/// <summary>
/// Brings the introduction nearer, step by step, while the hole in the ground over it opens: first a little, then wide.
/// Hangs on the ground, beside its <see cref="CircleFadeEffect"/>; the object above it is the introduction.
/// </summary>
public sealed class CircleFade : Component
{
    private const float StartDelay = 1.2f,
        StepTime = 0.035f;

    /// <summary>Steps are counted from the scale with which the introduction begins.</summary>
    private const int FirstStep = 100,
        OpensSlightly = 175,
        OpensWide = 221,
        ParticlesAreFull = 252,
        LastStep = 300;

    private const float SlightOpening = 0.08f,
        WideOpening = 1,
        OpeningStep = 0.01f;

    /// <summary>Seconds between two steps in which the hole grows.</summary>
    public float DelayTime = 0.01f;

    /// <summary>How wide the hole is; see <see cref="CircleFadeEffect.Opening"/>.</summary>
    public float Opening = -0.2f;

    private CircleFadeEffect? circleFade;

    protected override void OnCreate() => circleFade = Object.Get<CircleFadeEffect>();

    protected override void OnStart() => StartRoutine(nameof(ScaleIntroduction), StartDelay);

    public IEnumerator<Wait> ScaleIntroduction(float delay)
    {
        yield return Wait.Seconds(delay);
        var (groundScale, particleScale, height, growth) = (2f, 1f, 90, 0f);
        var introduction = Object.Parent!;
        for (var step = FirstStep; step <= LastStep; step++)
        {
            yield return Wait.Seconds(StepTime);
            growth += 1.75f;
            introduction.LocalScale = new Vector3(step + growth, step + growth, 1);
            if (Object.LocalScale.X > 0.3f)
                Object.LocalScale = new Vector3(groundScale, groundScale, 1);
            if (introduction.Find("speed particles") is { } particles)
                particles.LocalScale =
                    step < ParticlesAreFull ? new Vector3(particleScale, particleScale, 1) : Vector3.One;
            if (step == OpensWide)
                StartRoutine(OpenTo(WideOpening));
            if (step == OpensSlightly)
                StartRoutine(OpenTo(SlightOpening));
            if (introduction.LocalPosition.Y > 0)
                introduction.LocalPosition = new Vector3(0, height, introduction.LocalPosition.Z);
            (groundScale, particleScale, height) = (groundScale - 0.01f, particleScale - 0.005f, height - 1);
        }
    }

    private IEnumerator<Wait> OpenTo(float end)
    {
        for (var value = Opening; value <= end; value += OpeningStep)
        {
            yield return Wait.Seconds(DelayTime);
            if (circleFade != null)
                circleFade.Opening = value;
        }

        // The wide opening goes on from where the slight one ends.
        if (circleFade != null)
            Opening = circleFade.Opening;
    }
}

/// <summary>
/// Opens the hole in one go while the ground over the introduction grows, and destroys the whole introduction at the
/// end. Hangs on the ground, two levels below the introduction.
/// </summary>
public sealed class SingleCircleFade : Component
{
    private const float StartDelay = 1.2f,
        StepTime = 0.035f;
    private const int FirstStep = 100,
        Opens = 226,
        LastStep = 300;

    /// <summary>
    /// The hole stops here, though the opening is still counted to 1: that is the time until the end.
    /// </summary>
    private const float Widest = 0.24f;

    /// <summary>Seconds in which the introduction is still seen through the open hole.</summary>
    private const float Rest = 3.5f;

    /// <summary>Seconds between two steps in which the hole grows.</summary>
    public float DelayTime = 0.01f;

    /// <summary>How wide the hole is at first; see <see cref="CircleFadeEffect.Opening"/>.</summary>
    public float Opening = -0.2f;

    private CircleFadeEffect? circleFade;

    protected override void OnCreate() => circleFade = Object.Get<CircleFadeEffect>();

    protected override void OnStart() => StartRoutine(nameof(ScaleIntroduction), StartDelay);

    public IEnumerator<Wait> ScaleIntroduction(float delay)
    {
        yield return Wait.Seconds(delay);
        var scale = 0f;
        for (var step = FirstStep; step <= LastStep; step++)
        {
            yield return Wait.Seconds(StepTime);
            var growth = step switch
            {
                >= 251 => 0.1f,
                >= 201 => 0.07f,
                >= 171 => 0.05f,
                >= 136 => 0.005f,
                _ => 0,
            };
            if (growth > 0)
                Object.LocalScale = new Vector3(scale, scale, 1);
            if (step == Opens)
                StartRoutine(OpenCircle());
            scale += growth;
        }
    }

    private IEnumerator<Wait> OpenCircle()
    {
        yield return Wait.Frame;
        for (var value = Opening; value <= 1; value += 0.01f)
        {
            yield return Wait.Seconds(DelayTime);
            if (circleFade != null && circleFade.Opening < Widest)
                circleFade.Opening = value;
        }

        yield return Wait.Seconds(Rest);
        if (Object.Parent is { Parent: { } introduction })
            Destroy(introduction);
    }
}
