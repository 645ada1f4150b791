/*
 * Starts a countdown of Delay seconds whenever the object is enabled, and deactivates the object
 * at its end.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Hides its object some seconds after each showing.</summary>
public sealed class HideAfterDelay : Component
{
    public float Delay = 0.5f;

    protected override void OnEnable()
    {
        // A countdown left from an earlier showing would hide the object too soon.
        StopRoutine(nameof(HideLater));
        StartRoutine(nameof(HideLater));
    }

    private IEnumerator<Wait> HideLater()
    {
        yield return Wait.Seconds(Delay);
        Object.SetActive(false);
    }
}
