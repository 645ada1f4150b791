using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The particles of a jelly monster at rest come and go.</summary>
public sealed class JellyMonsterParticles : Component
{
    private const string Particles = "jelly_idle_particle";

    protected override void OnEnable() => StartRoutine(nameof(ComeAndGo));

    protected override void OnDisable() => StopRoutine(nameof(ComeAndGo));

    private IEnumerator<Wait> ComeAndGo()
    {
        while (true)
        {
            yield return Wait.Seconds(3);
            Object.ShowPart(Particles, false);
            yield return Wait.Seconds(2);
            Object.ShowPart(Particles, true);
        }
    }
}
