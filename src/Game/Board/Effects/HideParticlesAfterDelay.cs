using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides particles some seconds after they are shown, each time.</summary>
public sealed class HideParticlesAfterDelay : Component
{
    public float Delay = 0.5f;

    protected override void OnEnable() => CallLater(nameof(HideNow), Delay);

    protected override void OnDisable() => CancelCalls(nameof(HideNow));

    public void HideNow() => Object.SetActive(false);
}
