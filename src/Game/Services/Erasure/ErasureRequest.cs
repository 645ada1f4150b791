using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The player's wish to have their data erased. They have a week to take it back; then <see cref="ErasureWatch"/>
/// erases what this device holds.
/// </summary>
public sealed class ErasureRequest : Singleton<ErasureRequest>
{
    /// <summary>
    /// Settings keys, and columns of the player's row in the cloud: 1 while the wish holds, and the deadline in Unix
    /// seconds.
    /// </summary>
    public const string StatusKey = "delete_request_status",
        DeadlineKey = "delete_request_timestamp";

    private const string NoDeadline = "NULL";
    private const int DaysToChangeMind = 7;

    /// <summary>
    /// Rises when the player asks for the erasure or takes it back, and again when the cloud has answered.
    /// </summary>
    private int decisions;

    // ---- The wish as this device knows it ----

    public static bool IsPending => Deadline is not null;

    /// <summary>When the player's data will be erased; null if they have not asked for it.</summary>
    public static DateTime? Deadline =>
        Settings.GetInt(StatusKey) == 1 ? ParseDeadline(Settings.GetText(DeadlineKey, NoDeadline)) : null;

    internal static bool IsDue => Deadline is { } deadline && deadline <= ErasureWatch.Instance.Now;

    public static string ShownDeadline => Show(Deadline);

    /// <summary>A week after a wish is made, at the end of that day.</summary>
    public static DateTime DeadlineFrom(DateTime now) => ErasureList.EndOf(now.AddDays(DaysToChangeMind));

    /// <param name="settings">Those of somebody who has left this device.</param>
    internal static DateTime? DeadlineIn(IReadOnlyDictionary<string, object> settings)
    {
        var isPending = settings.GetValueOrDefault(StatusKey) is 1;
        return isPending && settings.GetValueOrDefault(DeadlineKey) is string deadline ? ParseDeadline(deadline) : null;
    }

    /// <summary>Null for anything but a number of Unix seconds.</summary>
    internal static DateTime? ParseDeadline(string text)
    {
        var isNumber = long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var seconds);
        return isNumber && seconds < uint.MaxValue ? DateTime.UnixEpoch.AddSeconds(seconds) : null;
    }

    internal static string Show(DateTime? deadline) => deadline is { } known ? WrittenDate.Of(known.ToLocalTime()) : "";

    /// <summary>Stores the deadline here and in the player's row. Null takes the wish back.</summary>
    internal static void Store(DateTime? deadline)
    {
        Clear();
        if (deadline is { } end)
        {
            Settings.SetInt(StatusKey, 1);
            UnixTime.Store(DeadlineKey, new DateTimeOffset(end, TimeSpan.Zero).ToUnixTimeSeconds());
            ErasureWatch.Instance.Begin();
        }

        CloudGateway.Instance.UploadErasureRequest();
    }

    /// <summary>
    /// Clears the wish on this device, and takes away its reminder, whether that is open or still waits for the map.
    /// </summary>
    private static void Clear()
    {
        Settings.SetInt(StatusKey, 0);
        Settings.SetText(DeadlineKey, NoDeadline);
        MapController.ForgetEntries(static one => one.Name == nameof(ErasureNotice));
        if (ScreenStack.Instance != null)
            ScreenStack.Instance.Close(nameof(ErasureNotice));
    }

    // ---- The player decides ----

    /// <param name="onAnswer">Hears whether the cloud has noted the wish.</param>
    public void Ask(Action<bool> onAnswer)
    {
        var gateway = CloudGateway.Instance;
        var addToList = gateway.IfSamePlayer<DateTime>(now =>
        {
            var deadline = DeadlineFrom(now);
            ChangeList(
                "ask for erasure",
                (tables, player) => ErasureList.Add(tables, player, deadline),
                deadline,
                onAnswer
            );
        });
        BeginWait();
        ErasureWatch.Instance.SetClock(() =>
        {
            EndWait();
            addToList(ErasureWatch.Instance.Now);
        });
    }

    /// <param name="onAnswer">Hears whether the cloud has noted it.</param>
    public void Withdraw(Action<bool> onAnswer) =>
        ChangeList("withdraw erasure", ErasureList.Remove, newDeadline: null, onAnswer);

    /// <summary>Changes the list, and what this device knows only after the cloud has agreed.</summary>
    /// <param name="requestName">For the log.</param>
    /// <param name="change">Changes the list for the player with the given id.</param>
    /// <param name="newDeadline">The one that holds afterwards; null for none.</param>
    /// <param name="onAnswer">Hears whether the list was changed.</param>
    private void ChangeList(
        string requestName,
        Func<ITables, string, Task> change,
        DateTime? newDeadline,
        Action<bool> onAnswer
    )
    {
        decisions++;
        var takeAnswer = CloudGateway.Instance.IfSamePlayer<bool>(TakeAnswer);
        BeginWait();
        CloudGateway.Instance.FetchPlayerId(status =>
        {
            if (status != CloudGateway.RequestStatus.Success)
            {
                End(isDone: false);
                return;
            }

            var player = UserProfile.PlayerId;
            Online.Ask(requestName, services => change(services.Tables, player), answer => End(answer.IsDone));
        });

        void End(bool isDone)
        {
            decisions++;
            EndWait();
            takeAnswer(isDone);
        }

        void TakeAnswer(bool isDone)
        {
            if (isDone)
                Store(newDeadline);
            else
                ScreenStack.Instance.ShowMessage("txt_note", "msg_internet", false);
            onAnswer(isDone);
        }
    }

    /// <summary>
    /// Wraps what takes an answer about the wish, so that it is not called if the player has decided anew meanwhile:
    /// the answer is out of date then.
    /// </summary>
    internal Action<T> IfSameDecision<T>(Action<T> callback)
    {
        var decisionsBefore = decisions;
        return answer =>
        {
            if (decisions == decisionsBefore)
                callback(answer);
        };
    }

    private static void BeginWait() =>
        CloudGateway.Instance.BeginWait(nameof(ErasureRequest), endsByItself: false, delay: 0);

    private static void EndWait() => CloudGateway.Instance.EndWait(nameof(ErasureRequest));
}
