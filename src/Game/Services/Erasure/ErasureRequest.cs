using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's wish to have their data erased: known to the cloud first, then on this machine, with the day it is due.</summary>
public sealed class ErasureRequest : Singleton<ErasureRequest>
{
    internal const string Table = "Personalizedata_DeleteReq_Info";

    private const string None = "NULL";

    /// <summary>The same here and in the player's row in the cloud.</summary>
    public const string StatusKey = "delete_request_status", DeadlineKey = "delete_request_timestamp";

    /// <summary>
    /// Settings key: there if the wish is that of whoever the settings belong to. Players who left this device before wishes went with them
    /// took along the device's, which may have been withdrawn since. 1 if they asked here; <see cref="Heard"/> if it came from another device.
    /// </summary>
    private const string OwnKey = "delete_request_own";

    private const int Heard = 2;

    private const int Days = 7;

    public static bool IsPending => Deadline is not null;

    /// <summary>None if nothing was asked for. Only a stored number counts.</summary>
    public static DateTime? Deadline => Settings.GetInt(StatusKey) == 1 ? Read(Settings.GetText(DeadlineKey, None)) : null;

    /// <summary>The same for somebody who has left this device.</summary>
    private static DateTime? DeadlineOf(IReadOnlyDictionary<string, object> left) =>
        left.ContainsKey(OwnKey) && left.GetValueOrDefault(StatusKey) is 1 && left.GetValueOrDefault(DeadlineKey) is string end ? Read(end) : null;

    /// <summary>Not what a returning player brings along of the device's wish.</summary>
    internal static bool Returns(string key, IReadOnlyDictionary<string, object> left) => key is not (StatusKey or DeadlineKey) || left.ContainsKey(OwnKey);

    public static string ShownDeadline => Show(Deadline);

    /// <summary>The same for a wish that another device has told the cloud.</summary>
    public static string ShownCloudDeadline => Show(Read(GDPRController.deleteRequestDate));

    private static DateTime? Read(string text) =>
        long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var seconds) && seconds < uint.MaxValue ? DateTime.UnixEpoch.AddSeconds(seconds) : null;

    private static string Show(DateTime? end) => end is { } known ? WrittenDate.Of(known.ToLocalTime()) : "";

    /// <summary>The end of the day, a week later.</summary>
    public static DateTime DeadlineFrom(DateTime now) => now.Date.AddDays(Days).AddHours(23).AddMinutes(59);

    /// <summary>How far the makers' clock is ahead of this machine's: one that runs ten days ahead must not erase a week early.</summary>
    private TimeSpan ahead;

    private Routine? watching;

    private DateTime Now => Clock.TrustedUtc + ahead;

    internal static bool IsDue => Deadline is { } end && end <= Instance.Now;

    private void LookAtClock(Action then) => DataBaseManager.AskTime(answer =>
    {
        if (this == null) return;
        ahead = answer is { } now ? now - Clock.TrustedUtc : TimeSpan.Zero;
        then();
    });

    /// <summary>
    /// Erases once the deadline has passed, at once if it has. A withdrawn or a newer wish is seen when the time is up. What somebody has left
    /// here goes with the first look after their day.
    /// </summary>
    public void Watch()
    {
        if (IsPending && !Settings.Has(OwnKey)) Settings.SetInt(OwnKey, 1);
        var left = LeavingPlayer.All.Select(one => (one.Folder, one.Settings, End: DeadlineOf(one.Settings))).Where(one => one.End is not null).ToArray();
        var end = Deadline;
        if (end is null && left.Length == 0) return;
        LookAtClock(() =>
        {
            foreach (var one in left.Where(one => one.End <= Now))
                DataBaseManager.AskIfWithdrawn(LeavingPlayer.IdOf(one.Folder), isWithdrawn =>
                {
                    if (Holds(isWithdrawn, one.Settings.GetValueOrDefault(OwnKey) is Heard)) LeavingPlayer.Delete(one.Folder);
                });
            StopRoutine(watching);
            watching = end is { } known ? Countdown.Run(this, () => known - Now, _ =>
            {
                if (IsDue) DataBaseManager.instance.AskIfWithdrawn(EraseUnless);
            }) : null;
        });
    }

    /// <summary>Without an answer the wish holds where it was made. Elsewhere nobody may have heard that it was taken back: the next start asks again.</summary>
    private static bool Holds(Answer<bool> isWithdrawn, bool isHeard) => isWithdrawn.IsDone ? !isWithdrawn.Value : !isHeard;

    private void EraseUnless(Answer<bool> isWithdrawn)
    {
        // Taken back here, while the cloud was asked.
        if (!IsDue) return;
        if (isWithdrawn.Value) TakeBack();
        else if (Holds(isWithdrawn, Settings.GetInt(OwnKey) == Heard)) PlayerErasure.Begin();
    }

    /// <summary>Another device may have taken the wish back before it could be told of.</summary>
    internal static void TellUnlessWithdrawn(Action tell) => DataBaseManager.instance.AskIfWithdrawn(isWithdrawn =>
    {
        if (!isWithdrawn.IsDone || !IsPending) return;
        if (isWithdrawn.Value) TakeBack();
        else tell();
    });

    /// <summary>
    /// What the player's row says was decided on any of their devices. It may be older than their last word, and they may decide here
    /// before the cloud has answered.
    /// </summary>
    internal void Follow(Row row)
    {
        var (own, told) = (Deadline, row.Number(StatusKey) == 1 ? Read(row.Text(DeadlineKey)) : null);
        if (told is null ? own is null : own >= told) return;
        var gateway = DataBaseManager.instance;
        var ask = gateway.ForPlayer<DateTime>(now => gateway.AskIfWithdrawn(isWithdrawn =>
        {
            if (!isWithdrawn.IsDone || Deadline != own) return;
            if (isWithdrawn.Value)
            {
                if (IsPending) TakeBack();
            }
            else if (told is { } end && end > now)
            {
                Keep(end, true);
                if (StackManager.instance != null) EpisodeScreenManager.RemindOfErasure();
            }
        }));
        LookAtClock(() => ask(Now));
    }

    /// <summary>As another device has done.</summary>
    private static void TakeBack()
    {
        Forget();
        // What was still to be told of it is no longer true.
        DataBaseManager.instance.SetGDPRCanecleDeleteFlow();
        EpisodeScreenManager.ForgetEntries(static one => one.name == nameof(ErasureNotice));
        if (StackManager.instance != null && StackManager.instance.PeekScreenName() == nameof(ErasureNotice)) StackManager.instance.OnBackButtonPressed(true);
    }

    private static void Forget()
    {
        Settings.SetInt(StatusKey, 0);
        Settings.SetText(DeadlineKey, None);
    }

    public void Ask(Action<bool> told)
    {
        var gateway = DataBaseManager.instance;
        var ask = gateway.ForPlayer<DateTime>(now => Ask(DeadlineFrom(now), told));
        gateway.EnableCommonSync(nameof(ErasureRequest), false, 0);
        LookAtClock(() =>
        {
            gateway.DisableCommonSync(nameof(ErasureRequest), false);
            ask(Now);
        });
    }

    private void Ask(DateTime deadline, Action<bool> told)
    {
        Send("ask for erasure", (services, key) => services.Tables.Save(Table, new Row(key)
        {
            ["GameName"] = "Pelloria",
            ["Delete_Time"] = DateText.WriteForReports(deadline),
        }), told, () => Keep(deadline, false));
    }

    private void Keep(DateTime deadline, bool isHeard)
    {
        Settings.SetInt(OwnKey, isHeard ? Heard : 1);
        Settings.SetInt(StatusKey, 1);
        Settings.SetText(DeadlineKey, new DateTimeOffset(deadline, TimeSpan.Zero).ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture));
        Watch();
    }

    public void Withdraw(Action<bool> told) => Send("withdraw erasure", (services, key) => services.Tables.Delete(Table, key), told, Forget);

    /// <summary>Nothing changes here before the cloud has agreed.</summary>
    private static void Send(string what, Func<Services, Row, Task> request, Action<bool> told, Action done)
    {
        var gateway = DataBaseManager.instance;
        var end = gateway.ForPlayer<bool>(TakeAnswer);
        gateway.EnableCommonSync(nameof(ErasureRequest), false, 0);
        gateway.FetchUserCognitoId(status =>
        {
            if (status != DataBaseManager.RequestStatus.Success)
            {
                End(false);
                return;
            }

            var key = new Row { ["Unique_Id"] = UserProfile.uniqueId };
            Online.Ask(what, services => request(services, key), answer => End(answer.IsDone));
        });

        void End(bool isDone)
        {
            gateway.DisableCommonSync(nameof(ErasureRequest), false);
            end(isDone);
        }

        void TakeAnswer(bool isDone)
        {
            if (isDone)
            {
                done();
                gateway.SetGDPRCanecleDeleteFlow();
            }
            else StackManager.instance.ShowMessage("txt_note", "msg_internet", false);
            told(isDone);
        }
    }
}
