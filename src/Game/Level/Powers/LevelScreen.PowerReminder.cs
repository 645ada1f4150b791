using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reminds the player of the powers as moves run low: the button of one that would help shines now and then.
/// </summary>
public partial class LevelScreen
{
    private const float PulseDelay = 2,
        PulseTime = 3,
        PulsePause = 5;

    /// <summary>The button that shines now; null while none does.</summary>
    private SceneObject? pulsingButton;

    /// <summary>Goes on until the player uses a power.</summary>
    public IEnumerator<Wait> PulseUsefulPower()
    {
        while (MayPulse)
        {
            yield return Wait.Seconds(PulseDelay);
            var owned = BarPowers.FindAll(IsReadyToUse);
            if (owned.Count == 0 || !MayPulse)
                yield break;
            var useful = owned.FindAll(Board.Instance!.PowerUse.IsOfUse);
            // There is nothing to use them on, but the next moves may bring it.
            if (useful.Count == 0)
                continue;
            pulsingButton = ButtonOf(Chance.Pick(useful));
            Shine(pulsingButton, true);
            yield return Wait.Seconds(PulseTime);
            Shine(pulsingButton, false);
            pulsingButton = null;
            yield return Wait.Seconds(PulsePause);
        }
    }

    private bool IsReadyToUse(int id) =>
        IsUnlocked(id) && UserProfile.Instance.GetPowerCount(id) > 0 && ButtonOf(id) is { ActiveInTree: true };

    private bool MayPulse =>
        !IsPowerInUse
        && Board.Instance != null
        && !Board.Instance.IsWon
        && MovesText != null
        && MovesText.Text.ToIntOrDefault(0) is >= 1 and <= MovesForPowerHint;

    private void StopPulse()
    {
        StopRoutine(nameof(PulseUsefulPower));
        Shine(pulsingButton, false);
        pulsingButton = null;
    }
}
