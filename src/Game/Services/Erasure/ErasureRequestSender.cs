using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Puts a player who wants their data erased on the makers' list in the cloud, or takes them off it. This device notes
/// the change only after the cloud has agreed; until then the player waits.
/// </summary>
public sealed class ErasureRequestSender : Singleton<ErasureRequestSender>
{
    /// <summary>What the player wants the cloud to do with the makers' list.</summary>
    /// <param name="Name">For the log.</param>
    /// <param name="Apply">Changes the list for the player with the given id.</param>
    /// <param name="Deadline">When the player is erased, once the list is changed; null for never.</param>
    private sealed record ListChange(string Name, Func<ITables, string, Task> Apply, DateTime? Deadline);

    /// <summary>
    /// Goes up as a change of the list begins, and as it ends. An answer that is given in between may be out of date,
    /// too.
    /// </summary>
    private int listVersion;

    // ---- What the player wants ----

    /// <summary>Asks for the erasure of the player's data, in some days.</summary>
    /// <param name="onAnswer">Hears whether the cloud has noted it.</param>
    public void RequestErasure(Action<bool> onAnswer)
    {
        var sendRequest = DeviceHandover.OnlyForSamePlayer<DateTime>(now => SendRequest(now, onAnswer));
        // These days begin now by the makers' clock, which has to be asked first.
        BeginWait();
        ServerClock.Instance.Sync(() =>
        {
            EndWait();
            sendRequest(ServerClock.Instance.Now);
        });
    }

    /// <param name="now">The week begins then.</param>
    private void SendRequest(DateTime now, Action<bool> onAnswer)
    {
        FirstAccount.ClaimWish();
        var deadline = ErasureRequest.DeadlineFrom(now);
        Send(new ListChange("ask for erasure", Add, deadline), onAnswer);

        Task Add(ITables tables, string player) => ErasureList.Add(tables, player, deadline);
    }

    /// <summary>Takes the wish back: the player keeps their data.</summary>
    /// <param name="onAnswer">Hears whether the cloud has noted it.</param>
    public void Withdraw(Action<bool> onAnswer) =>
        Send(new ListChange("withdraw erasure", ErasureList.Remove, Deadline: null), onAnswer);

    // ---- The list changes ----

    /// <summary>Changes the list, while the player waits.</summary>
    private void Send(ListChange change, Action<bool> onAnswer)
    {
        var takeAnswer = DeviceHandover.OnlyForSamePlayer<bool>(isDone =>
            HandleAnswer(isDone, change.Deadline, onAnswer)
        );
        listVersion++;
        BeginWait();
        // A new player may not have an id yet.
        PlayerIdentity.Fetch(status =>
        {
            if (status == RequestStatus.Success)
                ChangeList(change, End);
            else
                End(isDone: false);
        });

        void End(bool isDone)
        {
            listVersion++;
            EndWait();
            takeAnswer(isDone);
        }
    }

    private static void ChangeList(ListChange change, Action<bool> onAnswer)
    {
        var player = UserProfile.PlayerId;
        Online.Send(change.Name, services => change.Apply(services.Tables, player), answer => onAnswer(answer.IsDone));
    }

    private static void HandleAnswer(bool isDone, DateTime? deadline, Action<bool> onAnswer)
    {
        if (isDone)
            ErasureRequest.Store(deadline);
        else
            ScreenStack.Instance.ShowMessage("txt_note", "msg_internet");
        onAnswer(isDone);
    }

    private static void BeginWait() => CloudWait.Instance.Begin(nameof(ErasureRequest));

    private static void EndWait() => CloudWait.Instance.End(nameof(ErasureRequest));

    // ---- Questions about the list ----

    /// <summary>
    /// Wraps what takes an answer about the list. It is not called if the player has asked or withdrawn since the
    /// question, or if somebody else plays: the answer is out of date then.
    /// </summary>
    internal Action<T> OnlyIfRequestUnchanged<T>(Action<T> callback)
    {
        var askedVersion = listVersion;
        return DeviceHandover.OnlyForSamePlayer<T>(answer =>
        {
            if (listVersion == askedVersion)
                callback(answer);
        });
    }
}
