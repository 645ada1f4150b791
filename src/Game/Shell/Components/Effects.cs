using Pelloria.Engine;

namespace Pelloria.Game;

// When effects are seen, and which.

/// <summary>Fires a copy of its particles.</summary>
public sealed class ParticleCannon : Component
{
    public SceneObject? Shot;

    public void Fire()
    {
        if (Shot == null) return;
        var shot = Shot.Copy(Shot.Parent);
        shot.Position = Shot.Position;
        shot.SetActive(true);
        Destroy(shot, 5);
    }

    public void StopFire()
    {
    }
}

/// <summary>Shows two of its first three particles, others each time.</summary>
public sealed class RandomParticles : Component
{
    public List<SceneObject> Particles = [];

    protected override void OnEnable()
    {
        foreach (var particles in Particles) particles.SetActive(false);
        CallLater(nameof(ShowTwo), 0.7f);
    }

    protected override void OnDisable() => CancelCalls(nameof(ShowTwo));

    public void ShowTwo()
    {
        var left = Particles.Take(3).ToList();
        for (var shown = 0; shown < 2; shown++)
            if (left.GetRandom(removes: true) is { } particles) particles.SetActive(true);
    }
}

/// <summary>Effects that are seen only while nothing lies over their screen.</summary>
public sealed class EffectHiddenByWindows : Component
{
    public SceneObject? ParticleContainer;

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
        if (ParticleContainer != null) ParticleContainer.SetActive(ScreenStack.Instance.PeekScreenName() == ScreenName);
    }
}

/// <summary>Marks an effect that was sorted by hand. No sample: it is a mark.</summary>
public sealed class ParticleSorting : Component
{
}
