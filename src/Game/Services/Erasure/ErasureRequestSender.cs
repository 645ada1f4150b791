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
    /// <param name="OnAnswer">Hears whether the cloud has noted it.</param>
    private sealed record ListChange(string Name, Func<ITables, string, Task> Apply, Action<bool> OnAnswer);

    /// <summary>
    /// Goes up as a change is sent, and as its answer comes: what the list said before either is out of date. See <see
    /// cref="IfWishUnchanged"/>.
    /// </summary>
    private int listVersion;

    /// <summary>Asks for the erasure of the player's data, in a week.</summary>
    /// <param name="onAnswer">Hears whether the cloud has noted it.</param>
    public void Ask(Action<bool> onAnswer)
    {
        var askFrom = DeviceHandover.IfSamePlayer<DateTime>(now => AskFrom(now, onAnswer));
        // The week begins now by the makers' clock, which has to be asked first.
        BeginWait();
        MakersClock.Instance.AskServer(() =>
        {
            EndWait();
            askFrom(MakersClock.Instance.Now);
        });
    }

    private void AskFrom(DateTime now, Action<bool> onAnswer)
    {
        var deadline = ErasureRequest.DeadlineFrom(now);
        Send("ask for erasure", (tables, player) => ErasureList.Add(tables, player, deadline), deadline, onAnswer);
    }

    /// <summary>Takes the wish back: the player keeps their data.</summary>
    /// <param name="onAnswer">Hears whether the cloud has noted it.</param>
    public void Withdraw(Action<bool> onAnswer) =>
        Send("withdraw erasure", ErasureList.Remove, deadline: null, onAnswer);

    // ---- A change of the list, step by step ----

    /// <param name="deadline">When the player is erased, once the list is changed; null for never.</param>
    private void Send(string name, Func<ITables, string, Task> apply, DateTime? deadline, Action<bool> onAnswer)
    {
        var takeAnswer = DeviceHandover.IfSamePlayer<bool>(isDone => TakeAnswer(isDone, deadline, onAnswer));
        var change = new ListChange(name, apply, takeAnswer);

        listVersion++;
        BeginWait();
        // A new player may not have an id yet.
        PlayerIdentity.Fetch(status => ChangeList(change, hasId: status == RequestStatus.Success));
    }

    private void ChangeList(ListChange change, bool hasId)
    {
        if (!hasId)
        {
            End(change, isDone: false);
            return;
        }

        var player = UserProfile.PlayerId;
        Online.Ask(
            change.Name,
            services => change.Apply(services.Tables, player),
            answer => End(change, answer.IsDone)
        );
    }

    private void End(ListChange change, bool isDone)
    {
        listVersion++;
        EndWait();
        change.OnAnswer(isDone);
    }

    private static void TakeAnswer(bool isDone, DateTime? deadline, Action<bool> onAnswer)
    {
        if (isDone)
            ErasureRequest.Store(deadline);
        else
            ScreenStack.Instance.ShowMessage("txt_note", "msg_internet", isOnTop: false);
        onAnswer(isDone);
    }

    private static void BeginWait() => CloudWait.Instance.Begin(nameof(ErasureRequest));

    private static void EndWait() => CloudWait.Instance.End(nameof(ErasureRequest));

    // ---- Questions about the list ----

    /// <summary>
    /// Wraps what takes an answer about the list. It is not called if the player has asked or withdrawn since the
    /// question, or if somebody else plays: the answer is out of date then.
    /// </summary>
    internal Action<T> IfWishUnchanged<T>(Action<T> callback)
    {
        var askedVersion = listVersion;
        return DeviceHandover.IfSamePlayer<T>(answer =>
        {
            if (listVersion == askedVersion)
                callback(answer);
        });
    }
}
