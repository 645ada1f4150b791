using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides particles some time after each showing.</summary>
public sealed class HideParticlesAfterDelay : Component
{
    public float Delay = 0.5f;

    /// <summary>Played by whoever shows the particles.</summary>
    [Names(NameOf.Sound)]
    public string BlastClip = "";

    protected override void OnEnable() => CallLater(nameof(HideNow), Delay);

    protected override void OnDisable() => CancelCalls(nameof(HideNow));

    public void HideNow() => Object.SetActive(false);
}
