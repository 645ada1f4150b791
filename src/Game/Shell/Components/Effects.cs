using Pelloria.Engine;

namespace Pelloria.Game;

// When effects are seen, and which.

/// <summary>Fires a copy of its particles.</summary>
public sealed class s_cannon : Component
{
    public SceneObject? CannonParticle;

    public void ActiveParticle()
    {
        if (CannonParticle == null) return;
        var shot = CannonParticle.Copy(CannonParticle.Parent);
        shot.Position = CannonParticle.Position;
        shot.SetActive(true);
        Destroy(shot, 5);
    }

    public void DeActiveParticle()
    {
    }
}

/// <summary>Shows two of its first three particles, others each time.</summary>
public sealed class s_ActiveRandomParticle : Component
{
    public List<SceneObject> ParticleObject = [];

    protected override void OnEnable()
    {
        foreach (var particles in ParticleObject) particles.SetActive(false);
        CallLater(nameof(ActiveParticle), 0.7f);
    }

    protected override void OnDisable() => CancelCalls(nameof(ActiveParticle));

    public void ActiveParticle()
    {
        var left = ParticleObject.Take(3).ToList();
        for (var shown = 0; shown < 2; shown++)
            if (left.GetRandom(getAndRemove: true) is { } particles) particles.SetActive(true);
    }
}

/// <summary>Effects that are seen only while nothing lies over their screen.</summary>
public sealed class episodeParticleHide : Component
{
    public SceneObject? ParticleContainer;

    [Names(NameOf.Nothing)]
    public string PopupToCheck = ScreenNames.EpisodeScreen;

    protected override void OnEnable()
    {
        StackManager.OnScreenStatusUpdatedEvent += OnScreenStatusUpdated;
        CallLater(nameof(SetPaticleStatus), 1);
    }

    protected override void OnDisable() => StackManager.OnScreenStatusUpdatedEvent -= OnScreenStatusUpdated;

    private void OnScreenStatusUpdated(bool isSpawned, string screen) => CallLater(nameof(SetPaticleStatus), 0.1f);

    public void SetPaticleStatus()
    {
        if (ParticleContainer != null) ParticleContainer.SetActive(StackManager.instance.PeekScreenName() == PopupToCheck);
    }
}

/// <summary>Marks an effect that was sorted by hand. No sample: it is a mark.</summary>
public sealed class particleSorting : Component
{
}
