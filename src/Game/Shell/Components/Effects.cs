using Pelloria.Engine;

namespace Pelloria.Game;

// When effects are seen, and which. The scene "Components" shows them at work.

/// <summary>
/// Fires a burst of particles each time it is told to: a copy of the shot, so that several can be seen at once.
/// </summary>
public sealed class ParticleCannon : Component
{
    private const float ShotTime = 5;

    /// <summary>Hidden in the template; has the particles.</summary>
    public SceneObject? Shot;

    public void Fire()
    {
        if (Shot == null)
            return;
        var shot = Shot.Copy(Shot.Parent);
        shot.Position = Shot.Position;
        shot.SetActive(true);
        Destroy(shot, ShotTime);
    }

    /// <summary>For animations that call it. Each shot ends by itself.</summary>
    public void StopFire() { }
}

/// <summary>Shows two of its first three effects, chosen anew whenever its object is shown.</summary>
public sealed class RandomParticles : Component
{
    private const float Delay = 0.7f;
    private const int Candidates = 3,
        Shown = 2;

    public List<SceneObject> Particles = [];

    protected override void OnEnable()
    {
        foreach (var particles in Particles)
            particles.SetActive(false);
        CallLater(nameof(ShowTwo), Delay);
    }

    protected override void OnDisable() => CancelCalls(nameof(ShowTwo));

    public void ShowTwo()
    {
        var left = Particles.Take(Candidates).ToList();
        for (var shown = 0; shown < Shown; shown++)
        {
            var chosen = left.GetRandom(removes: true);
            if (chosen != null)
                chosen.SetActive(true);
        }
    }
}

/// <summary>Hides effects while a window lies over their screen.</summary>
public sealed class EffectHiddenByWindows : Component
{
    public SceneObject? ParticleContainer;

    /// <summary>The screen on which the effects are.</summary>
    [Names(NameOf.Nothing)]
    public string ScreenName = ScreenNames.Map;

    protected override void OnEnable()
    {
        ScreenStack.OnScreenChanged += OnScreenChanged;
        CallLater(nameof(ShowIfOnTop), 1);
    }

    protected override void OnDisable() => ScreenStack.OnScreenChanged -= OnScreenChanged;

    private void OnScreenChanged(bool isSpawned, string screen) => CallLater(nameof(ShowIfOnTop), 0.1f);

    public void ShowIfOnTop()
    {
        if (ParticleContainer != null)
            ParticleContainer.SetActive(ScreenStack.Instance.PeekScreenName() == ScreenName);
    }
}
