using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Puts a player who wants their data erased on the makers' list in the cloud, or takes them off it. This device notes
/// the change only after the cloud has agreed; until then the player waits.
/// </summary>
public sealed class ErasureRequestSender : Singleton<ErasureRequestSender>
{
    /// <summary>Asks for the erasure of the player's data, in a week.</summary>
    /// <param name="onAnswer">Hears whether the cloud has noted it.</param>
    public void Ask(Action<bool> onAnswer)
    {
        var addIfSamePlayer = DeviceHandover.IfSamePlayer<DateTime>(now =>
            Add(ErasureRequest.DeadlineFrom(now), onAnswer)
        );

        // The week begins now by the makers' clock, which has to be asked first.
        BeginWait();
        MakersClock.Instance.Set(() =>
        {
            EndWait();
            addIfSamePlayer(MakersClock.Instance.Now);
        });
    }

    private void Add(DateTime deadline, Action<bool> onAnswer) =>
        Change("ask for erasure", (tables, player) => ErasureList.Add(tables, player, deadline), deadline, onAnswer);

    /// <summary>Takes the wish back: the player keeps their data.</summary>
    /// <param name="onAnswer">Hears whether the cloud has noted it.</param>
    public void Withdraw(Action<bool> onAnswer) =>
        Change("withdraw erasure", ErasureList.Remove, newDeadline: null, onAnswer);

    /// <summary>Changes the list, once the cloud has told the player's id.</summary>
    /// <param name="requestName">For the log.</param>
    /// <param name="change">Changes the list for the player with the given id.</param>
    /// <param name="newDeadline">The player's, once that is done; null for none.</param>
    /// <param name="onAnswer">Hears whether it is done, unless somebody else plays by then.</param>
    private void Change(
        string requestName,
        Func<ITables, string, Task> change,
        DateTime? newDeadline,
        Action<bool> onAnswer
    )
    {
        var takeAnswerIfSamePlayer = DeviceHandover.IfSamePlayer<bool>(isDone =>
        {
            TakeAnswer(isDone, newDeadline);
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
            Online.Ask(requestName, services => change(services.Tables, player), answer => End(answer.IsDone));
        });

        void End(bool isDone)
        {
            changes++;
            EndWait();
            takeAnswerIfSamePlayer(isDone);
        }
    }

    private static void TakeAnswer(bool isDone, DateTime? newDeadline)
    {
        if (isDone)
            ErasureRequest.Store(newDeadline);
        else
            ScreenStack.Instance.ShowMessage("txt_note", "msg_internet", false);
    }

    // ---- The player waits meanwhile ----

    private static void BeginWait() => CloudWait.Instance.Begin(nameof(ErasureRequest), endsByItself: false, delay: 0);

    private static void EndWait() => CloudWait.Instance.End(nameof(ErasureRequest));

    // ---- Answers that are out of date ----

    /// <summary>
    /// Rises whenever a change is sent, and again with its answer. What was asked of the cloud before is out of date
    /// then.
    /// </summary>
    private int changes;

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
