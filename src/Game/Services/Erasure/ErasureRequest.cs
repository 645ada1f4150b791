using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>The player's wish to have their data erased. The makers' list alone says who is erased, and when; this device keeps what it said last.</summary>
public sealed class ErasureRequest : Singleton<ErasureRequest>
{
    internal const string Table = "Personalizedata_DeleteReq_Info";

    private const string None = "NULL";

    /// <summary>The same here and in the player's row in the cloud.</summary>
    public const string StatusKey = "delete_request_status", DeadlineKey = "delete_request_timestamp";

    private const int Days = 7;

    public static bool IsPending => Deadline is not null;

    /// <summary>None if nothing was asked for. Only a stored number counts.</summary>
    public static DateTime? Deadline => Settings.GetInt(StatusKey) == 1 ? Read(Settings.GetText(DeadlineKey, None)) : null;

    /// <summary>The same for somebody who has left this device.</summary>
    private static DateTime? DeadlineOf(IReadOnlyDictionary<string, object> left) =>
        left.GetValueOrDefault(StatusKey) is 1 && left.GetValueOrDefault(DeadlineKey) is string end ? Read(end) : null;

    public static string ShownDeadline => Show(Deadline);

    /// <summary>The same for a wish that another device has told the cloud.</summary>
    public static string ShownCloudDeadline => Show(Read(ConsentController.ErasureDate ?? ""));

    private static DateTime? Read(string text) =>
        long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var seconds) && seconds < uint.MaxValue ? DateTime.UnixEpoch.AddSeconds(seconds) : null;

    private static string Show(DateTime? end) => end is { } known ? WrittenDate.Of(known.ToLocalTime()) : "";

    /// <summary>The end of the day, a week later.</summary>
    public static DateTime DeadlineFrom(DateTime now) => EndOf(now.AddDays(Days));

    private static DateTime EndOf(DateTime day) => day.Date.AddHours(23).AddMinutes(59);

    /// <summary>How far the makers' clock is ahead of this machine's: one that runs ten days ahead must not erase a week early.</summary>
    private TimeSpan ahead;

    private Routine? watching;

    /// <summary>Rises when the player asks or takes it back, and when the cloud has heard: answers to earlier requests are out of date.</summary>
    private int decisions;

    private DateTime Now => Clock.TrustedUtc + ahead;

    internal static bool IsDue => Deadline is { } end && end <= Instance.Now;

    private void LookAtClock(Action then) => CloudGateway.AskTime(answer =>
    {
        if (this == null) return;
        ahead = answer is { } now ? now - Clock.TrustedUtc : TimeSpan.Zero;
        then();
    });

    /// <summary>
    /// Once the day is over the makers are asked, and only their answer erases; without one the next start asks again. What somebody has
    /// left here goes with the first look after their day.
    /// </summary>
    public void Watch()
    {
        var left = PlayerArchive.All.Select(one => (Player: KnownRows.Of(one.Settings), End: DeadlineOf(one.Settings), Account: FacebookManager.AccountOf(one.Settings))).Where(one => one.End is not null).ToArray();
        if (!IsPending && left.Length == 0) return;
        LookAtClock(() =>
        {
            foreach (var (player, end, account) in left.Where(one => one.End <= Now))
                AskMakers(player.Own, end, day =>
                {
                    if (day.Value <= Now) TellWorld(player.Own, account, () => PlayerArchive.Erase(player));
                });
            StopRoutine(watching);
            watching = Deadline is { } own ? Countdown.Run(this, () => own - Now, _ =>
            {
                if (IsDue) Follow(true);
            }) : null;
        });
    }

    /// <summary>The player may have decided on any of their devices.</summary>
    /// <param name="erases">If their day is over.</param>
    internal void Follow(bool erases = false)
    {
        var asked = decisions;
        AskMakers(UserProfile.PlayerId, Deadline, CloudGateway.Instance.IfSamePlayer<Answer<DateTime?>>(day =>
        {
            if (!day.IsDone || asked != decisions) return;
            if (day.Value != Deadline)
            {
                Take(day.Value);
                if (IsPending && ScreenStack.Instance != null) MapController.RemindOfErasure();
            }

            if (erases && IsDue) TellWorld(UserProfile.PlayerId, FacebookManager.Instance.MyId, PlayerErasure.Begin);
        }));
    }

    /// <summary>
    /// If another cloud keeps the tables, the world on this machine learns only here who is erased: it still has their name and friends,
    /// and would offer them to the next player.
    /// </summary>
    /// <param name="player">Who goes.</param>
    /// <param name="account">Their social account.</param>
    /// <param name="then">Has the device erase.</param>
    private static void TellWorld(string player, string account, Action then)
    {
        var world = Online.Current.World;
        if (account == FacebookManager.DefaultId || Online.Current.Services.Tables == world.Tables) then();
        else Online.Ask("erase a name in the world", _ =>
        {
            world.Erase(player, account);
            return Task.CompletedTask;
        }, CloudGateway.Instance.IfSamePlayer<Answer<bool>>(answer =>
        {
            // Another program may hold the world's file: the next start asks again.
            if (answer.Outcome != Outcome.Unreachable) then();
        }));
    }

    /// <summary>When a player is erased; none if they are not.</summary>
    /// <param name="player">Their id, as somebody wrote it down.</param>
    /// <param name="known">It stands if they have no row: whoever was erased is in no list.</param>
    /// <param name="told">Hears the day.</param>
    private void AskMakers(string player, DateTime? known, Action<Answer<DateTime?>> told)
    {
        var isAhead = known > Now;
        Online.Ask<DateTime?>("see whether the wish for erasure holds", async services =>
        {
            var key = await KeyOf(services.Tables, player).ConfigureAwait(false);
            // A day that can't be read is no answer: nobody may be erased by a mistake in writing.
            if (await services.Tables.Load(Table, key).ConfigureAwait(false) is { } wish)
            {
                return DateTime.TryParseExact(wish.Text("Delete_Time").Split(' ')[0], "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var last) ? EndOf(last)
                    : throw new NotDoneException(Outcome.Refused, $"{Table}: Delete_Time is no day");
            }

            // Asked last: they may be erased at this moment.
            if (known is not { } day || await new AccountRows(services.Tables).Find(player).ConfigureAwait(false) is not null) return null;
            // The cloud has lost them before their day, and gets a new row soon.
            if (isAhead) await services.Tables.Save(Table, Entry(key, day)).ConfigureAwait(false);
            return day;
        }, told);
    }

    /// <summary>A wish belongs to the row that goes on for the player, and ends with it.</summary>
    private static async Task<Row> KeyOf(ITables tables, string player) => new() { ["Unique_Id"] = await new AccountRows(tables).Find(player).ConfigureAwait(false) ?? player };

    private static Row Entry(Row key, DateTime day) => new(key) { ["GameName"] = "Pelloria", ["Delete_Time"] = DateText.WriteForReports(day) };

    private void Take(DateTime? day)
    {
        Forget();
        if (day is { } end)
        {
            Settings.SetInt(StatusKey, 1);
            Settings.SetText(DeadlineKey, new DateTimeOffset(end, TimeSpan.Zero).ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture));
            Watch();
        }

        CloudGateway.Instance.UploadErasureRequest();
    }

    /// <summary>No reminder still speaks of it, wherever it lies or waits.</summary>
    private static void Forget()
    {
        Settings.SetInt(StatusKey, 0);
        Settings.SetText(DeadlineKey, None);
        MapController.ForgetEntries(static one => one.Name == nameof(ErasureNotice));
        if (ScreenStack.Instance != null) ScreenStack.Instance.Close(nameof(ErasureNotice));
    }

    public void Ask(Action<bool> told)
    {
        var gateway = CloudGateway.Instance;
        var ask = gateway.IfSamePlayer<DateTime>(now => Ask(DeadlineFrom(now), told));
        gateway.BeginWait(nameof(ErasureRequest), endsByItself: false, 0);
        LookAtClock(() =>
        {
            gateway.EndWait(nameof(ErasureRequest), false);
            ask(Now);
        });
    }

    private void Ask(DateTime deadline, Action<bool> told) => Send("ask for erasure", deadline, (tables, key) => tables.Save(Table, Entry(key, deadline)), told);

    public void Withdraw(Action<bool> told) => Send("withdraw erasure", null, (tables, key) => tables.Delete(Table, key), told);

    /// <summary>Nothing changes here before the cloud has agreed.</summary>
    private void Send(string what, DateTime? day, Func<ITables, Row, Task> request, Action<bool> told)
    {
        decisions++;
        var gateway = CloudGateway.Instance;
        var end = gateway.IfSamePlayer<bool>(TakeAnswer);
        gateway.BeginWait(nameof(ErasureRequest), endsByItself: false, 0);
        gateway.FetchPlayerId(status =>
        {
            if (status != CloudGateway.RequestStatus.Success)
            {
                End(false);
                return;
            }

            var player = UserProfile.PlayerId;
            Online.Ask(what, async services => await request(services.Tables, await KeyOf(services.Tables, player).ConfigureAwait(false)).ConfigureAwait(false), answer => End(answer.IsDone));
        });

        void End(bool isDone)
        {
            decisions++;
            gateway.EndWait(nameof(ErasureRequest), false);
            end(isDone);
        }

        void TakeAnswer(bool isDone)
        {
            if (isDone) Take(day);
            else ScreenStack.Instance.ShowMessage("txt_note", "msg_internet", false);
            told(isDone);
        }
    }
}
