/*
 * Hides and shows one part of its object in an endless five-second cycle, started on enable and
 * stopped on disable.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The particles of a jelly monster at rest come and go.</summary>
public sealed class JellyMonsterParticles : Component
{
    private const string Particles = "jelly_idle_particle";

    protected override void OnEnable() => StartRoutine(nameof(ComeAndGo));

    /// <summary>
    /// The loop has no end of its own, so it is stopped by the name that started it.
    /// </summary>
    protected override void OnDisable() => StopRoutine(nameof(ComeAndGo));

    private IEnumerator<Wait> ComeAndGo()
    {
        const float timeSeen = 3,
            timeHidden = 2;

        while (true)
        {
            // Waiting first leaves the part as it was for 3 seconds after enabling.
            yield return Wait.Seconds(timeSeen);
            Object.ShowPart(Particles, isShown: false);
            yield return Wait.Seconds(timeHidden);
            Object.ShowPart(Particles, isShown: true);
        }
    }
}
