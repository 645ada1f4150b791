using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Brings an introduction nearer, step by step, while a round hole opens in the ground over it: first a little, then
/// wide. Hangs on the ground, beside its <see cref="CircleFadeEffect"/>; the object above it is the introduction.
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

    /// <summary>The introduction grows by 1 with each step, and by this.</summary>
    private const float ExtraGrowth = 1.75f;

    /// <summary>The ground shrinks with each step, but not below this scale.</summary>
    private const float GroundShrinking = 0.01f,
        SmallestGround = 0.3f;

    private const float ParticleShrinking = 0.005f;

    /// <summary>An introduction that begins above the middle sinks by one unit a step, from this height.</summary>
    private const int StartHeight = 90;

    private const float SlightOpening = 0.08f,
        WideOpening = 1,
        OpeningStep = 0.01f;

    /// <summary>Seconds between two steps in which the hole grows.</summary>
    public float DelayTime = 0.01f;

    /// <summary>How wide the hole is; see <see cref="CircleFadeEffect.Opening"/>.</summary>
    public float Opening = -0.2f;

    private CircleFadeEffect? hole;

    protected override void OnCreate() => hole = Object.Get<CircleFadeEffect>();

    protected override void OnStart() => StartRoutine(nameof(ScaleIntroduction), StartDelay);

    public IEnumerator<Wait> ScaleIntroduction(float delay)
    {
        yield return Wait.Seconds(delay);
        var introduction = Object.Parent!;
        var extraScale = 0f;
        var groundScale = 2f;
        var particleScale = 1f;
        var height = StartHeight;
        for (var step = FirstStep; step <= LastStep; step++)
        {
            yield return Wait.Seconds(StepTime);
            extraScale += ExtraGrowth;
            introduction.LocalScale = FlatScale(step + extraScale);
            if (introduction.LocalPosition.Y > 0)
                introduction.LocalPosition = new Vector3(0, height, introduction.LocalPosition.Z);
            if (Object.LocalScale.X > SmallestGround)
                Object.LocalScale = FlatScale(groundScale);
            if (introduction.Find("speed particles") is { } particles)
                particles.LocalScale = FlatScale(step < ParticlesAreFull ? particleScale : 1);

            if (step == OpensSlightly)
                StartRoutine(OpenTo(SlightOpening));
            else if (step == OpensWide)
                StartRoutine(OpenTo(WideOpening));

            groundScale -= GroundShrinking;
            particleScale -= ParticleShrinking;
            height--;
        }
    }

    private static Vector3 FlatScale(float scale) => new(scale, scale, 1);

    private IEnumerator<Wait> OpenTo(float end)
    {
        for (var value = Opening; value <= end; value += OpeningStep)
        {
            yield return Wait.Seconds(DelayTime);
            if (hole != null)
                hole.Opening = value;
        }

        // The wide opening goes on from where the slight one ends.
        if (hole != null)
            Opening = hole.Opening;
    }
}
