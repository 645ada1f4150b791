using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Erases what this device holds of players who have asked for it, once their deadline is over. It asks
/// <see cref="ErasureList"/> before: the wish may have been taken back elsewhere. Without an answer nothing is erased,
/// and the next start tries again.
/// </summary>
public sealed class ErasureWatch : Singleton<ErasureWatch>
{
    /// <summary>
    /// How far the makers' clock is ahead of this machine's: one that runs ten days ahead must not erase a week early.
    /// </summary>
    private TimeSpan makersClockLead;

    /// <summary>Runs until the deadline of whoever plays now.</summary>
    private Routine? countdown;

    internal DateTime Now => Clock.TrustedUtc + makersClockLead;

    /// <summary>Somebody who has left their files on this device and wanted them erased.</summary>
    private sealed record FormerPlayer(KnownRows Rows, DateTime Deadline, string SocialAccount);

    /// <summary>
    /// Waits for the player's deadline, and erases at once what former players have left whose deadline is over.
    /// </summary>
    public void Begin()
    {
        var formerPlayers = FindFormerPlayers();
        if (!ErasureRequest.IsPending && formerPlayers.Count == 0)
            return;
        SetClock(() =>
        {
            foreach (var former in formerPlayers)
                if (former.Deadline <= Now)
                    EraseIfListed(former);
            CountDown();
        });
    }

    /// <summary>Asks the makers for the time. Without an answer this machine's clock counts.</summary>
    internal void SetClock(Action then) =>
        CloudGateway.AskTime(answer =>
        {
            if (this == null)
                return;
            makersClockLead = answer is { } now ? now - Clock.TrustedUtc : TimeSpan.Zero;
            then();
        });

    // ---- Former players ----

    private static List<FormerPlayer> FindFormerPlayers()
    {
        List<FormerPlayer> players = [];
        foreach (var (_, settings) in PlayerArchive.All)
            if (ErasureRequest.DeadlineIn(settings) is { } deadline)
                players.Add(new FormerPlayer(KnownRows.Of(settings), deadline, LastSocialAccount.IdIn(settings)));
        return players;
    }

    private void EraseIfListed(FormerPlayer former)
    {
        var player = former.Rows.PlayerId;
        AskList(player, former.Deadline, answer =>
        {
            var isDue = answer.Value <= Now;
            if (isDue)
                EraseFromWorld(player, former.SocialAccount, () => PlayerArchive.Erase(former.Rows));
        });
    }

    // ---- Whoever plays now ----

    private void CountDown()
    {
        StopRoutine(countdown);
        countdown = null;
        if (ErasureRequest.Deadline is not { } deadline)
            return;
        countdown = Countdown.Run(
            this,
            () => deadline - Now,
            _ =>
            {
                if (ErasureRequest.IsDue)
                    FollowList(erasesIfDue: true);
            }
        );
    }

    /// <summary>
    /// Takes over what the list says of the player, who may have asked for the erasure, or taken it back, on another
    /// device.
    /// </summary>
    /// <param name="erasesIfDue">Erases their data if the list says so, too, and the deadline is over.</param>
    internal void FollowList(bool erasesIfDue = false)
    {
        var takeAnswer = ErasureRequest.Instance.IfSameDecision<Answer<DateTime?>>(answer =>
        {
            if (!answer.IsDone)
                return;
            TakeListedDeadline(answer.Value);
            if (erasesIfDue && ErasureRequest.IsDue)
                EraseFromWorld(UserProfile.PlayerId, FacebookManager.Instance.MyId, PlayerErasure.Begin);
        });
        AskList(UserProfile.PlayerId, ErasureRequest.Deadline, CloudGateway.Instance.IfSamePlayer(takeAnswer));
    }

    private static void TakeListedDeadline(DateTime? listed)
    {
        if (listed == ErasureRequest.Deadline)
            return;
        ErasureRequest.Store(listed);
        if (ErasureRequest.IsPending && ScreenStack.Instance != null)
            MapController.RemindOfErasure();
    }

    // ---- For both ----

    private void AskList(string player, DateTime? knownDeadline, Action<Answer<DateTime?>> onAnswer)
    {
        var isStillToCome = knownDeadline > Now;
        Online.Ask<DateTime?>(
            "see whether the wish for erasure holds",
            services => ErasureList.FindDeadline(services.Tables, player, knownDeadline, isStillToCome),
            onAnswer
        );
    }

    /// <summary>
    /// Erases a player's name and friends in the world of neighbours on this machine, which would offer them to the
    /// next player. Then their files can go.
    /// </summary>
    private static void EraseFromWorld(string player, string socialAccount, Action eraseFiles)
    {
        var world = Online.Current.World;
        var isKnownThere = socialAccount != FacebookManager.DefaultId;
        // Where that world is the cloud, too, it has erased the player itself.
        var isWorldTheCloud = Online.Current.Services.Tables == world.Tables;
        if (!isKnownThere || isWorldTheCloud)
        {
            eraseFiles();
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
                    eraseFiles();
            })
        );
    }
}
