using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The player's wish to have their data erased. They have a week to take it back; then this device asks
/// <see cref="ErasureList"/> once more, and erases what it holds.
/// </summary>
public sealed class ErasureRequest : Singleton<ErasureRequest>
{
    /// <summary>
    /// Settings keys, and columns of the player's row in the cloud: 1 while the wish holds, and the deadline in Unix
    /// seconds.
    /// </summary>
    public const string StatusKey = "delete_request_status",
        DeadlineKey = "delete_request_timestamp";

    private const string None = "NULL";
    private const int DaysToChangeMind = 7;

    /// <summary>
    /// How far the makers' clock is ahead of this machine's: one that runs ten days ahead must not erase a week early.
    /// </summary>
    private TimeSpan ahead;

    private Routine? watching;

    /// <summary>
    /// Rises when the player asks for the erasure or takes it back, and again when the cloud has answered. What was
    /// asked of the list before is out of date then.
    /// </summary>
    private int decisions;

    private DateTime Now => Clock.TrustedUtc + ahead;

    // ---- What this device knows ----

    public static bool IsPending => Deadline is not null;

    /// <summary>When the player's data will be erased; null if they have not asked for it.</summary>
    public static DateTime? Deadline =>
        Settings.GetInt(StatusKey) == 1 ? Read(Settings.GetText(DeadlineKey, None)) : null;

    internal static bool IsDue => Deadline is { } end && end <= Instance.Now;

    public static string ShownDeadline => Show(Deadline);

    /// <summary>A week after a wish is made, at the end of that day.</summary>
    public static DateTime DeadlineFrom(DateTime now) => ErasureList.EndOf(now.AddDays(DaysToChangeMind));

    /// <param name="settings">Those of somebody who has left this device.</param>
    private static DateTime? DeadlineOf(IReadOnlyDictionary<string, object> settings) =>
        settings.GetValueOrDefault(StatusKey) is 1 && settings.GetValueOrDefault(DeadlineKey) is string deadline
            ? Read(deadline)
            : null;

    /// <summary>Null for anything but a number of Unix seconds.</summary>
    internal static DateTime? Read(string text) =>
        long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var seconds) && seconds < uint.MaxValue
            ? DateTime.UnixEpoch.AddSeconds(seconds)
            : null;

    internal static string Show(DateTime? deadline) => deadline is { } known ? WrittenDate.Of(known.ToLocalTime()) : "";

    private void StoreWish(DateTime? deadline)
    {
        ClearWish();
        if (deadline is { } end)
        {
            Settings.SetInt(StatusKey, 1);
            Settings.SetText(
                DeadlineKey,
                new DateTimeOffset(end, TimeSpan.Zero).ToUnixTimeSeconds().ToString(CultureInfo.InvariantCulture)
            );
            Watch();
        }

        CloudGateway.Instance.UploadErasureRequest();
    }

    /// <summary>
    /// Clears the wish on this device, and takes away its reminder, whether that is open or still waits for the map.
    /// </summary>
    private static void ClearWish()
    {
        Settings.SetInt(StatusKey, 0);
        Settings.SetText(DeadlineKey, None);
        MapController.ForgetEntries(static one => one.Name == nameof(ErasureNotice));
        if (ScreenStack.Instance != null)
            ScreenStack.Instance.Close(nameof(ErasureNotice));
    }

    // ---- Waiting for the deadline ----

    /// <summary>Somebody who has left their files on this device and wanted them erased.</summary>
    private sealed record FormerPlayer(KnownRows Rows, DateTime Deadline, string SocialAccount);

    /// <summary>
    /// Erases the player's data when their deadline comes, and at once those of former players whose deadline is over.
    /// The list is asked before. Without an answer nothing is erased, and the next start tries again.
    /// </summary>
    public void Watch()
    {
        var formerPlayers = FormerPlayers();
        if (!IsPending && formerPlayers.Length == 0)
            return;
        SetClock(() =>
        {
            foreach (var former in formerPlayers)
                if (former.Deadline <= Now)
                    EraseIfListed(former);
            WatchOwnDeadline();
        });
    }

    private static FormerPlayer[] FormerPlayers()
    {
        List<FormerPlayer> players = [];
        foreach (var (_, settings) in PlayerArchive.All)
            if (DeadlineOf(settings) is { } deadline)
                players.Add(new FormerPlayer(KnownRows.Of(settings), deadline, FacebookManager.AccountOf(settings)));
        return [.. players];
    }

    private void EraseIfListed(FormerPlayer former) => AskList(former.Rows.PlayerId, former.Deadline, answer =>
        {
            if (answer.Value <= Now)
                EraseInWorld(former.Rows.PlayerId, former.SocialAccount, () => PlayerArchive.Erase(former.Rows));
        });

    private void WatchOwnDeadline()
    {
        StopRoutine(watching);
        watching = null;
        if (Deadline is not { } deadline)
            return;
        watching = Countdown.Run(
            this,
            () => deadline - Now,
            _ =>
            {
                if (IsDue)
                    Follow(erases: true);
            }
        );
    }

    private void SetClock(Action then) =>
        CloudGateway.AskTime(answer =>
        {
            if (this == null)
                return;
            ahead = answer is { } now ? now - Clock.TrustedUtc : TimeSpan.Zero;
            then();
        });

    /// <summary>
    /// Takes over what the list says of the player, who may have asked for the erasure, or taken it back, on another
    /// device.
    /// </summary>
    /// <param name="erases">Erases their data if the deadline is over.</param>
    internal void Follow(bool erases = false)
    {
        var decisionsBefore = decisions;
        AskList(
            UserProfile.PlayerId,
            Deadline,
            CloudGateway.Instance.IfSamePlayer<Answer<DateTime?>>(answer =>
            {
                if (!answer.IsDone || decisions != decisionsBefore)
                    return;
                if (answer.Value != Deadline)
                {
                    StoreWish(answer.Value);
                    if (IsPending && ScreenStack.Instance != null)
                        MapController.RemindOfErasure();
                }

                if (erases && IsDue)
                    EraseInWorld(UserProfile.PlayerId, FacebookManager.Instance.MyId, PlayerErasure.Begin);
            })
        );
    }

    private void AskList(string player, DateTime? known, Action<Answer<DateTime?>> told)
    {
        var isAhead = known > Now;
        Online.Ask<DateTime?>(
            "see whether the wish for erasure holds",
            services => ErasureList.FindDeadline(services.Tables, player, known, isAhead),
            told
        );
    }

    /// <summary>
    /// Erases a player's name and friends in the world of neighbours on this machine, which would offer them to the
    /// next player. Where that world is the cloud, too, it has erased them itself.
    /// </summary>
    /// <param name="then">Erases their files on this device.</param>
    private static void EraseInWorld(string player, string socialAccount, Action then)
    {
        var world = Online.Current.World;
        if (socialAccount == FacebookManager.DefaultId || Online.Current.Services.Tables == world.Tables)
        {
            then();
            return;
        }

        Online.Ask(
            "erase a name in the world",
            _ =>
            {
                world.Erase(player, socialAccount);
                return Task.CompletedTask;
            },
            CloudGateway.Instance.IfSamePlayer<Answer<bool>>(answer =>
            {
                // Another program may hold the world's file: the next start asks again.
                if (answer.Outcome != Outcome.Unreachable)
                    then();
            })
        );
    }

    // ---- The player decides ----

    /// <param name="told">Hears whether the cloud has noted the wish.</param>
    public void Ask(Action<bool> told)
    {
        var gateway = CloudGateway.Instance;
        var ask = gateway.IfSamePlayer<DateTime>(now => Ask(DeadlineFrom(now), told));
        gateway.BeginWait(nameof(ErasureRequest), endsByItself: false, 0);
        SetClock(() =>
        {
            gateway.EndWait(nameof(ErasureRequest), false);
            ask(Now);
        });
    }

    private void Ask(DateTime deadline, Action<bool> told) =>
        Send("ask for erasure", deadline, (tables, player) => ErasureList.Add(tables, player, deadline), told);

    /// <param name="told">Hears whether the cloud has noted it.</param>
    public void Withdraw(Action<bool> told) => Send("withdraw erasure", null, ErasureList.Remove, told);

    /// <summary>Changes the list, and what this device knows only after the cloud has agreed.</summary>
    /// <param name="deadline">The one that holds afterwards; null for none.</param>
    private void Send(string what, DateTime? deadline, Func<ITables, string, Task> request, Action<bool> told)
    {
        decisions++;
        var gateway = CloudGateway.Instance;
        var takeAnswer = gateway.IfSamePlayer<bool>(TakeAnswer);
        gateway.BeginWait(nameof(ErasureRequest), endsByItself: false, 0);
        gateway.FetchPlayerId(status =>
        {
            if (status != CloudGateway.RequestStatus.Success)
            {
                End(false);
                return;
            }

            var player = UserProfile.PlayerId;
            Online.Ask(what, services => request(services.Tables, player), answer => End(answer.IsDone));
        });

        void End(bool isDone)
        {
            decisions++;
            gateway.EndWait(nameof(ErasureRequest), false);
            takeAnswer(isDone);
        }

        void TakeAnswer(bool isDone)
        {
            if (isDone)
                StoreWish(deadline);
            else
                ScreenStack.Instance.ShowMessage("txt_note", "msg_internet", false);
            told(isDone);
        }
    }
}
