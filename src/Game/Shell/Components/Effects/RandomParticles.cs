using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows two of its first three effects, chosen anew whenever its object is shown.</summary>
public sealed class RandomParticles : Component
{
    private const float Delay = 0.7f;

    /// <summary>Only so many effects of the list take part, and so many of them are shown.</summary>
    private const int CandidateCount = 3,
        ShownCount = 2;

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
        var candidates = Particles.Take(CandidateCount).ToList();
        for (var shown = 0; shown < ShownCount; shown++)
        {
            var chosen = candidates.TakeRandom();
            if (chosen != null)
                chosen.SetActive(true);
        }
    }
}
