using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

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
