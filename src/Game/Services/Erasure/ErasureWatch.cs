using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Erases what this device holds of players who have asked for it, once their deadline is over. It asks
/// <see cref="ErasureList"/> before: the wish may have been taken back elsewhere. Without an answer nothing is erased,
/// and the next start tries again.
/// </summary>
public sealed class ErasureWatch : Singleton<ErasureWatch>
{
    /// <summary>Runs until the deadline of whoever plays now.</summary>
    private Routine? countdown;

    /// <summary>
    /// Waits for the player's deadline, and erases at once what former players have left whose deadline is over.
    /// </summary>
    public void StartWatch()
    {
        var formerPlayers = FormerPlayer.FindAll();
        if (!ErasureRequest.IsPending && formerPlayers.Count == 0)
            return;
        ServerClock.Instance.Sync(() =>
        {
            foreach (var former in formerPlayers)
                former.EraseIfDue();
            RestartCountdown();
        });
    }

    private void RestartCountdown()
    {
        StopRoutine(countdown);
        countdown = null;
        if (ErasureRequest.Deadline is not { } deadline)
            return;
        countdown = Countdown.Run(this, () => deadline - ServerClock.Instance.Now, _ => OnDeadline());
    }

    // ---- Whoever plays now ----

    /// <summary>
    /// The player is erased only if the list agrees. It may name a later deadline, or none, which this device then
    /// takes over.
    /// </summary>
    private static void OnDeadline()
    {
        if (ErasureRequest.IsDue)
            SyncDeadline(then: EraseIfStillDue);
    }

    private static void EraseIfStillDue()
    {
        if (ErasureRequest.IsDue)
            WorldErasure.Start(UserProfile.PlayerId, FacebookManager.Instance.MyId, PlayerErasure.Start);
    }

    /// <summary>
    /// Takes over what the list says of the player, who may have asked for the erasure, or taken it back, on another
    /// device.
    /// </summary>
    /// <param name="then">Called after that, but not if the list could not be read.</param>
    internal static void SyncDeadline(Action? then = null)
    {
        var takeAnswer = ErasureRequestSender.Instance.OnlyIfRequestUnchanged<Answer<DateTime?>>(answer =>
        {
            if (!answer.IsDone)
                return;
            ApplyListedDeadline(answer.Value);
            then?.Invoke();
        });
        ErasureList.FetchDeadline(UserProfile.PlayerId, ErasureRequest.Deadline, takeAnswer);
    }

    private static void ApplyListedDeadline(DateTime? listed)
    {
        if (listed == ErasureRequest.Deadline)
            return;
        ErasureRequest.Store(listed);
        if (ErasureRequest.IsPending && ScreenStack.Instance != null)
            ErasureOnMap.QueueReminder();
    }
}
