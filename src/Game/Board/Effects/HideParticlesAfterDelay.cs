using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides particles some time after each showing.</summary>
public sealed class HideParticlesAfterDelay : Component
{
    public float Delay = 0.5f;

    /// <summary>Played by <see cref="PlusCells"/> with the blast of its arrows. Other particles have none.</summary>
    [Names(NameOf.Sound)]
    public string BlastClip = "";

    protected override void OnEnable() => CallLater(nameof(HideNow), Delay);

    protected override void OnDisable() => CancelCalls(nameof(HideNow));

    public void HideNow() => Object.SetActive(false);
}
