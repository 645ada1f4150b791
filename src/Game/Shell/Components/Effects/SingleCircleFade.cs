using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Opens a round hole over an introduction in one go, while the ground with the hole grows, and destroys the whole
/// introduction at the end. Hangs on the ground, beside its <see cref="CircleFadeEffect"/> and two levels below the
/// introduction.
/// </summary>
public sealed class SingleCircleFade : Component
{
    private const float StartDelay = 1.2f,
        StepTime = 0.035f;

    /// <summary>The ground grows in steps, counted from 0. In one of them the hole begins to open.</summary>
    private const int OpeningStep = 126,
        LastStep = 200;

    /// <summary>How much wider the hole gets at once.</summary>
    private const float OpeningGrowth = 0.01f;

    /// <summary>The hole gets no wider than this.</summary>
    private const float Widest = 0.24f;

    /// <summary>
    /// The width is counted on up to this after the hole has stopped at <see cref="Widest"/>. Only then the
    /// <see cref="Rest"/> begins.
    /// </summary>
    private const float CountedOpening = 1;

    /// <summary>Seconds from the end of that count until the introduction is destroyed.</summary>
    private const float Rest = 3.5f;

    /// <summary>Seconds from each <see cref="OpeningGrowth"/> to the next.</summary>
    public float DelayTime = 0.01f;

    /// <summary>How wide the hole is at first; see <see cref="CircleFadeEffect.Opening"/>.</summary>
    public float Opening = -0.2f;

    private CircleFadeEffect? hole;

    protected override void OnCreate() => hole = Object.Get<CircleFadeEffect>();

    protected override void OnStart() => StartRoutine(nameof(ScaleIntroduction), StartDelay);

    public IEnumerator<Wait> ScaleIntroduction(float delay)
    {
        yield return Wait.Seconds(delay);
        var scale = 0f;
        for (var step = 0; step <= LastStep; step++)
        {
            yield return Wait.Seconds(StepTime);
            // Each step shows the scale that the steps before it have reached.
            var growth = GrowthAt(step);
            if (growth > 0)
                Object.LocalScale = new Vector3(scale, scale, 1);
            scale += growth;

            if (step == OpeningStep)
                StartRoutine(OpenHole());
        }
    }

    /// <summary>What a step adds to the ground's scale: it rests at first, and then grows faster and faster.</summary>
    private static float GrowthAt(int step) =>
        step switch
        {
            >= 151 => 0.1f,
            >= 101 => 0.07f,
            >= 71 => 0.05f,
            >= 36 => 0.005f,
            _ => 0,
        };

    private IEnumerator<Wait> OpenHole()
    {
        yield return Wait.Frame;
        for (var counted = Opening; counted <= CountedOpening; counted += OpeningGrowth)
        {
            yield return Wait.Seconds(DelayTime);
            if (hole != null && hole.Opening < Widest)
                hole.Opening = counted;
        }

        yield return Wait.Seconds(Rest);
        if (Object.Parent is { Parent: { } introduction })
            Destroy(introduction);
    }
}
