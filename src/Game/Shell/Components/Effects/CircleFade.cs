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

    /// <summary>Numbers of steps, counted from 0.</summary>
    private const int SlightOpeningStep = 75,
        WideOpeningStep = 121,
        LastStep = 200;

    /// <summary>How wide the hole is open after each of them, in the unit of
    /// <see cref="CircleFadeEffect.Opening"/>.</summary>
    private const float SlightOpening = 0.08f,
        WideOpening = 1;

    /// <summary>How much wider the hole gets at once.</summary>
    private const float OpeningGrowth = 0.01f;

    /// <summary>Seconds from each <see cref="OpeningGrowth"/> to the next.</summary>
    public float DelayTime = 0.01f;

    /// <summary>How wide the hole is at first; see <see cref="CircleFadeEffect.Opening"/>.</summary>
    public float Opening = -0.2f;

    private CircleFadeEffect? hole;

    /// <summary>How wide the hole is when it next begins to open.</summary>
    private float reachedOpening;

    protected override void OnCreate() => hole = Object.Get<CircleFadeEffect>();

    protected override void OnStart() => StartRoutine(nameof(ScaleIntroduction), StartDelay);

    public IEnumerator<Wait> ScaleIntroduction(float delay)
    {
        yield return Wait.Seconds(delay);
        reachedOpening = Opening;
        var introduction = Object.Parent!;
        for (var step = 0; step <= LastStep; step++)
        {
            yield return Wait.Seconds(StepTime);
            BringNearer(introduction, step);
            ShrinkGround(step);
            ShrinkParticles(introduction, step);

            if (step == SlightOpeningStep)
                StartRoutine(OpenTo(SlightOpening));
            else if (step == WideOpeningStep)
                StartRoutine(OpenTo(WideOpening));
        }
    }

    private static void BringNearer(SceneObject introduction, int step)
    {
        const float firstScale = 101.75f,
            growth = 2.75f;
        introduction.LocalScale = FlatScale(firstScale + step * growth);

        // One that begins above the middle also sinks to it, by one unit a step.
        const int firstHeight = 90;
        if (introduction.LocalPosition.Y > 0)
            introduction.LocalPosition = new Vector3(0, firstHeight - step, introduction.LocalPosition.Z);
    }

    private void ShrinkGround(int step)
    {
        const float firstScale = 2,
            shrinking = 0.01f,
            smallest = 0.3f;
        if (Object.LocalScale.X > smallest)
            Object.LocalScale = FlatScale(firstScale - step * shrinking);
    }

    /// <summary>The particles shrink at first, and then get their full size back at once.</summary>
    private static void ShrinkParticles(SceneObject introduction, int step)
    {
        const float shrinking = 0.005f;
        const int fullAgain = 152;
        if (introduction.Find("speed particles") is { } particles)
            particles.LocalScale = FlatScale(step < fullAgain ? 1 - step * shrinking : 1);
    }

    private static Vector3 FlatScale(float scale) => new(scale, scale, 1);

    private IEnumerator<Wait> OpenTo(float end)
    {
        for (var value = reachedOpening; value <= end; value += OpeningGrowth)
        {
            yield return Wait.Seconds(DelayTime);
            if (hole != null)
                hole.Opening = value;
        }

        // The wide opening goes on from where the slight one ends.
        if (hole != null)
            reachedOpening = hole.Opening;
    }
}
