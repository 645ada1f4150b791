using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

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
