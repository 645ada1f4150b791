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

    /// <summary>The steps, counted from 0, in which something begins.</summary>
    private const int OpensSlightly = 75,
        OpensWide = 121,
        ParticlesAreFull = 152,
        LastStep = 200;

    /// <summary>Scale of the introduction in the first step, and what each further step adds.</summary>
    private const float FirstScale = 101.75f,
        Growth = 2.75f;

    /// <summary>The same for the ground, which shrinks until it is small enough.</summary>
    private const float FirstGroundScale = 2,
        GroundShrinking = 0.01f,
        SmallestGround = 0.3f;

    private const float ParticleShrinking = 0.005f;

    /// <summary>An introduction that begins above the middle sinks by one unit a step, from this height.</summary>
    private const int StartHeight = 90;

    /// <summary>How wide the hole opens each time, and how much it grows at once; the unit is that of
    /// <see cref="CircleFadeEffect.Opening"/>.</summary>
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
        for (var step = 0; step <= LastStep; step++)
        {
            yield return Wait.Seconds(StepTime);
            BringNearer(introduction, step);
            ShrinkGround(step);
            ShrinkParticles(introduction, step);

            if (step == OpensSlightly)
                StartRoutine(OpenTo(SlightOpening));
            else if (step == OpensWide)
                StartRoutine(OpenTo(WideOpening));
        }
    }

    private static void BringNearer(SceneObject introduction, int step)
    {
        introduction.LocalScale = FlatScale(FirstScale + step * Growth);
        if (introduction.LocalPosition.Y > 0)
            introduction.LocalPosition = new Vector3(0, StartHeight - step, introduction.LocalPosition.Z);
    }

    private void ShrinkGround(int step)
    {
        if (Object.LocalScale.X > SmallestGround)
            Object.LocalScale = FlatScale(FirstGroundScale - step * GroundShrinking);
    }

    private static void ShrinkParticles(SceneObject introduction, int step)
    {
        if (introduction.Find("speed particles") is { } particles)
            particles.LocalScale = FlatScale(step < ParticlesAreFull ? 1 - step * ParticleShrinking : 1);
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
