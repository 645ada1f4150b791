using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins and ends the special offer: one cheap product for two days, once ever. It is for players who have been short
/// of coins or lives, have come back several times and are stuck at their level. Those who have bought once get another
/// product than those who have never bought anything.
/// </summary>
public sealed class OneTimeOfferManager : Singleton<OneTimeOfferManager>
{
    public const string ProductForNew = "com.talmesh.pelloria.specialoffer02",
        ProductForPayers = "com.talmesh.pelloria.specialoffer01";

    /// <summary>
    /// Settings key: 0 until the offer is over for good, then the <see cref="OneTimeOfferGroup"/> for which it was.
    /// </summary>
    private const string EndedKey = "offerFinishedFor";

    /// <summary>Settings key: 1 once the player has been short of something. The shop sets it.</summary>
    internal const string ShortageKey = "NotEnoughConditionTriggerd";

    /// <summary>
    /// Settings key: what the device's clock showed last. If it shows less later on, the player has turned it back.
    /// </summary>
    private const string ClockKey = "lastTime";

    private const float LaunchDelay = 0.5f,
        CheckDelay = 0.2f;

    /// <summary>
    /// Seconds by which a clock may be put back without ending the offer, as clocks correct themselves.
    /// </summary>
    private const int ClockTolerance = 5;

    /// <summary>How many sessions the offer waits for.</summary>
    private const int SessionsOfNewPlayers = 3,
        SessionsOfPayers = 5;

    /// <summary>How often the player must have tried the level that they are at.</summary>
    private const int TriesNeeded = 3;

    /// <summary>Seconds for which the offer lasts: two days.</summary>
    private const int OfferDuration = 2 * 24 * 3600;

    private readonly OneTimeOfferSessions sessions = new();

    /// <summary>The player's group, also before the offer begins. See <see cref="ChooseGroup"/>.</summary>
    private OneTimeOfferGroup group;

    /// <summary>The first session of this run has begun.</summary>
    private bool hasLaunched;

    private Routine? countdown;

    /// <summary>True: the offer runs. False: it is over.</summary>
    public static event Action<bool>? OnOfferStatus;

    private static bool HasEnded => Settings.GetInt(EndedKey) != 0;

    /// <summary>The player has been short of something, and has not had the offer yet.</summary>
    private static bool IsWanted => Settings.GetInt(ShortageKey) == 1 && !HasEnded;

    public bool IsRunning => RunningGroup != OneTimeOfferGroup.Nobody;

    /// <summary>For whom the offer runs now.</summary>
    public OneTimeOfferGroup RunningGroup
    {
        get
        {
            if (HasEnded)
                return OneTimeOfferGroup.Nobody;
            var started = HasStarted(OneTimeOfferGroup.Payers)
                ? OneTimeOfferGroup.Payers
                : OneTimeOfferGroup.NewPlayers;
            var isRunning = HasStarted(started) && UnixTime.Now < StartOf(started) + OfferDuration;
            return isRunning ? started : OneTimeOfferGroup.Nobody;
        }
    }

    /// <summary>Seconds; 0 if the offer does not run.</summary>
    public double TimeLeft
    {
        get
        {
            var running = RunningGroup;
            return running == OneTimeOfferGroup.Nobody ? 0 : StartOf(running) + OfferDuration - UnixTime.Now;
        }
    }

    private static bool HasStarted(OneTimeOfferGroup group) => StartOf(group) != 0;

    /// <summary>When the offer began for a group; 0 if it has not.</summary>
    private static long StartOf(OneTimeOfferGroup group) => UnixTime.Stored(StartKey(group));

    private static string StartKey(OneTimeOfferGroup group) =>
        group == OneTimeOfferGroup.Payers ? "payingOfferStartTime" : "nonPayingOfferStartTime";

    // ---- Waiting for the right moment ----

    protected override void OnStart() => CallLater(nameof(BeginSession), LaunchDelay);

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            sessions.NoteLeaving();
            StoreClock();
            return;
        }

        BeginSession();
        if (IsRunning)
            RunCountdown();
    }

    /// <summary>
    /// The game has been started, or the player has come back to it. Only a start may begin the offer.
    /// </summary>
    private void BeginSession()
    {
        var isLaunch = !hasLaunched;
        hasLaunched = true;
        if (!IsWanted)
            return;
        sessions.NoteReturn();
        if (isLaunch)
            CallLater(nameof(StartOrContinueOffer), CheckDelay);
    }

    public void StartOrContinueOffer()
    {
        if (!IsWanted)
            return;
        ChooseGroup();
        if (group == OneTimeOfferGroup.Nobody)
            return;
        if (HasStarted(group))
        {
            RunCountdown();
            return;
        }

        var sessionsNeeded = group == OneTimeOfferGroup.Payers ? SessionsOfPayers : SessionsOfNewPlayers;
        var isStuck = UserProfile.Instance.LastLevelRetries >= TriesNeeded;
        if (OneTimeOfferSessions.Count >= sessionsNeeded && isStuck)
            StartOffer();
    }

    /// <summary>
    /// Finds out to which group the player belongs. While the offer runs, a purchase does not change that. Players who
    /// have bought more than once get no offer.
    /// </summary>
    public void ChooseGroup()
    {
        group = RunningGroup;
        if (group != OneTimeOfferGroup.Nobody)
            return;
        group = UserProfile.GetPurchaseCount() switch
        {
            0 => OneTimeOfferGroup.NewPlayers,
            1 => OneTimeOfferGroup.Payers,
            _ => OneTimeOfferGroup.Nobody,
        };
    }

    // ---- While it runs ----

    /// <summary>Begins the offer for the group that was chosen, unless the player has had it.</summary>
    public void StartOffer()
    {
        if (group == OneTimeOfferGroup.Nobody || HasStarted(group) || HasEnded)
            return;
        UnixTime.Store(StartKey(group), UnixTime.Now);
        StoreClock();
        RunCountdown();
    }

    private static void StoreClock() => UnixTime.Store(ClockKey, UnixTime.Now - ClockTolerance);

    /// <summary>Another player's settings have been read: goes on with their offer, if it runs.</summary>
    internal void ReadStored()
    {
        StopRoutine(countdown);
        if (IsRunning)
            RunCountdown();
    }

    /// <summary>
    /// Counts the time down to the offer's end. A player who has turned the device's clock back loses the offer at
    /// once.
    /// </summary>
    private void RunCountdown()
    {
        StopRoutine(countdown);
        var isClockTurnedBack = UnixTime.Now < UnixTime.Stored(ClockKey);
        if (!IsRunning || isClockTurnedBack)
        {
            EndOffer();
            return;
        }

        ChooseGroup();
        Listeners.Call(OnOfferStatus, true);
        countdown = Countdown.Run(this, () => TimeSpan.FromSeconds(TimeLeft), EndWhenOver);
    }

    private void EndWhenOver(TimeSpan left)
    {
        if (left <= TimeSpan.Zero)
            EndOffer();
    }

    // ---- Its end ----

    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.Sku is ProductForNew or ProductForPayers)
            Instance.EndOffer();
        if (HasEnded)
            HideButton();
    }

    /// <summary>Ends the offer for good.</summary>
    public void EndOffer()
    {
        StopRoutine(countdown);
        // A personal offer may have ended it before.
        if (!HasEnded)
            StoreEnd(group == OneTimeOfferGroup.Payers ? group : OneTimeOfferGroup.NewPlayers);
        Listeners.Call(OnOfferStatus, false);
    }

    /// <summary>
    /// An offer that is made to this player alone begins. From now on they never get the special offer.
    /// </summary>
    internal static void GiveWayToPersonalOffer()
    {
        StoreEnd(OneTimeOfferGroup.Payers);
        HideButton();
    }

    private static void StoreEnd(OneTimeOfferGroup group) => Settings.SetInt(EndedKey, (int)group);

    private static void HideButton()
    {
        if (MapScreen.Instance != null)
            MapScreen.Instance.HideOneTimeOffer();
    }

    // ---- For the developer panel ----

    /// <summary>Begins the offer at once, whatever the player has bought.</summary>
    internal void StartAnew()
    {
        Forget();
        var hasBought = UserProfile.GetPurchaseCount() > 0;
        group = hasBought ? OneTimeOfferGroup.Payers : OneTimeOfferGroup.NewPlayers;
        StartOffer();
    }

    /// <summary>As if there had never been one.</summary>
    internal static void Forget() =>
        Settings.Delete(
            EndedKey,
            StartKey(OneTimeOfferGroup.Payers),
            StartKey(OneTimeOfferGroup.NewPlayers),
            OneTimeOfferSessions.CountKey,
            ClockKey
        );
}
