using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Reminds the player of the powers as moves run low: the button of one that would help shines now and then.
/// </summary>
internal sealed class PowerReminder(LevelScreen screen, PowerBar bar)
{
    /// <summary>The reminder begins when so many moves are left.</summary>
    internal const int MovesLeftAtStart = 10;

    private const float ShineDelay = 2,
        ShineTime = 3,
        ShinePause = 5;

    private Routine? routine;

    /// <summary>The button that shines now; null while none does.</summary>
    private SceneObject? shiningButton;

    /// <summary>Goes on while few moves are left, until the player taps a power or has none to use.</summary>
    public void Start()
    {
        Stop();
        routine = screen.StartRoutine(Remind());
    }

    public void Stop()
    {
        routine?.Stop();
        EndShining();
    }

    private IEnumerator<Wait> Remind()
    {
        while (IsNeeded)
        {
            yield return Wait.Seconds(ShineDelay);
            var owned = bar.Ids.FindAll(IsReadyToUse);
            if (owned.Count == 0 || !IsNeeded)
                yield break;
            var useful = owned.FindAll(Board.Instance!.PowerTargets.IsUseful);
            // There is nothing to use them on, but the next moves may bring it.
            if (useful.Count == 0)
                continue;

            shiningButton = bar.ButtonOf(Chance.Pick(useful));
            PowerButton.StartShining(shiningButton);
            yield return Wait.Seconds(ShineTime);
            EndShining();
            yield return Wait.Seconds(ShinePause);
        }
    }

    private void EndShining()
    {
        PowerButton.StopShining(shiningButton);
        shiningButton = null;
    }

    private bool IsReadyToUse(int power) =>
        PowerStatus.IsUnlocked(power)
        && OwnedPowers.CountOf(power) > 0
        && bar.ButtonOf(power) is { ActiveInTree: true };

    /// <summary>The player has the board, and few moves left.</summary>
    private bool IsNeeded =>
        !screen.ArePowersDisabled
        && Board.Instance != null
        && !Board.Instance.IsWon
        && screen.MovesLabel.Shown is >= 1 and <= MovesLeftAtStart;
}
