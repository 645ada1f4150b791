/*
 * Blinks one part of its object in an endless routine that runs from the component's enabling
 * until its disabling.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The particles of a jelly monster at rest come and go.</summary>
public sealed class JellyMonsterParticles : Component
{
    private const string Particles = "jelly_idle_particle";

    /// <summary>
    /// Started by name, so that OnDisable can stop it by the same name.
    /// </summary>
    protected override void OnEnable() => StartRoutine(nameof(ShowAndHide));

    protected override void OnDisable() => StopRoutine(nameof(ShowAndHide));

    private IEnumerator<Wait> ShowAndHide()
    {
        const float timeSeen = 3,
            timeHidden = 2;

        // Each round waits before it hides anything, and takes 3 + 2 = 5 seconds.
        while (true)
        {
            yield return Wait.Seconds(timeSeen);
            Object.ShowPart(Particles, isShown: false);
            yield return Wait.Seconds(timeHidden);
            Object.ShowPart(Particles, isShown: true);
        }
    }
}
