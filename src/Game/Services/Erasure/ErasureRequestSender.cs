using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Puts a player who wants their data erased on the makers' list in the cloud, or takes them off it. This device notes
/// the change only after the cloud has agreed; until then the player waits.
/// </summary>
public sealed class ErasureRequestSender : Singleton<ErasureRequestSender>
{
    /// <param name="Name">For the log.</param>
    /// <param name="Apply">Changes the list for the player with the given id.</param>
    /// <param name="Deadline">When the player is erased, once the list is changed; null for never.</param>
    private sealed record ListChange(string Name, Func<ITables, string, Task> Apply, DateTime? Deadline);

    /// <summary>
    /// Counts changes of the list: once when a change is sent, and again when its answer has come. An answer about the
    /// list counts only if this number is still the one from when it was asked.
    /// </summary>
    private int changes;

    /// <summary>Asks for the erasure of the player's data, in a week.</summary>
    /// <param name="onAnswer">Hears whether the cloud has noted it.</param>
    public void Ask(Action<bool> onAnswer)
    {
        var askIfSamePlayer = DeviceHandover.IfSamePlayer<DateTime>(now =>
            AskFor(ErasureRequest.DeadlineFrom(now), onAnswer)
        );

        // The week begins now by the makers' clock, which has to be asked first.
        BeginWait();
        MakersClock.Instance.AskServer(() =>
        {
            EndWait();
            askIfSamePlayer(MakersClock.Instance.Now);
        });
    }

    private void AskFor(DateTime deadline, Action<bool> onAnswer)
    {
        Task Add(ITables tables, string player) => ErasureList.Add(tables, player, deadline);
        Send(new ListChange("ask for erasure", Add, deadline), onAnswer);
    }

    /// <summary>Takes the wish back: the player keeps their data.</summary>
    /// <param name="onAnswer">Hears whether the cloud has noted it.</param>
    public void Withdraw(Action<bool> onAnswer) =>
        Send(new ListChange("withdraw erasure", ErasureList.Remove, Deadline: null), onAnswer);

    /// <summary>Changes the list, once the cloud has told the player's id.</summary>
    /// <param name="onAnswer">Hears whether it is done, unless somebody else plays by then.</param>
    private void Send(ListChange change, Action<bool> onAnswer)
    {
        var tellIfSamePlayer = DeviceHandover.IfSamePlayer<bool>(isDone =>
        {
            if (isDone)
                ErasureRequest.Store(change.Deadline);
            else
                ScreenStack.Instance.ShowMessage("txt_note", "msg_internet", isOnTop: false);
            onAnswer(isDone);
        });

        changes++;
        BeginWait();
        PlayerIdentity.Fetch(status =>
        {
            if (status != RequestStatus.Success)
            {
                End(isDone: false);
                return;
            }

            var player = UserProfile.PlayerId;
            Online.Ask(change.Name, services => change.Apply(services.Tables, player), answer => End(answer.IsDone));
        });

        void End(bool isDone)
        {
            changes++;
            EndWait();
            tellIfSamePlayer(isDone);
        }
    }

    private static void BeginWait() => CloudWait.Instance.Begin(nameof(ErasureRequest));

    private static void EndWait() => CloudWait.Instance.End(nameof(ErasureRequest));

    /// <summary>
    /// Wraps what takes an answer about the list, so that it is not called if the player has changed the list
    /// meanwhile.
    /// </summary>
    internal Action<T> IfUnchanged<T>(Action<T> callback)
    {
        var changesBefore = changes;
        return answer =>
        {
            if (changes == changesBefore)
                callback(answer);
        };
    }
}
