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

    /// <summary>For whom the offer is. The setting <see cref="DoneKey"/> has the same numbers.</summary>
    internal const int Nobody = 0,
        NewPlayers = 1,
        Payers = 2;

    /// <summary>Settings key: 0 until the offer is over for good, then for whom it was.</summary>
    internal const string DoneKey = "offerFinishedFor";

    /// <summary>Settings key: 1 once the player has been short of something. The shop sets it.</summary>
    internal const string ShortageKey = "NotEnoughConditionTriggerd";

    /// <summary>Settings key: sessions since then.</summary>
    private const string CountKey = "sessionCountForInappOffer";

    /// <summary>Settings key: when the player left the game, by the device's clock.</summary>
    private const string LeftKey = "LastSessionTimeStamp";

    /// <summary>
    /// Settings key: what the device's clock showed last. If it shows less later on, the player has turned it back.
    /// </summary>
    private const string ClockKey = "lastTime";

    private const float StartDelay = 0.5f,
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

    /// <summary>Seconds that the player must have been away until a new session counts.</summary>
    private const int SessionTimeout = 1800;

    /// <summary>Seconds for which the offer lasts.</summary>
    private const int OfferDuration = 172800;

    /// <summary>
    /// For whom the offer is, or would be: <see cref="Nobody"/>, <see cref="NewPlayers"/> or <see cref="Payers"/>.
    /// </summary>
    private int group;

    /// <summary>The first session of this run has begun.</summary>
    private bool hasLaunched;

    /// <summary>
    /// When the player left the game, in seconds that go on whatever the device's clock says. Null until they leave for
    /// the first time.
    /// </summary>
    private float? leftAt;

    private Routine? countdown;

    /// <summary>True: the offer runs. False: it is over.</summary>
    public static event Action<bool>? OnOfferStatus;

    /// <summary>The player has been short of something, and has not had the offer yet.</summary>
    private static bool IsWanted => Settings.GetInt(ShortageKey) == 1 && Settings.GetInt(DoneKey) == 0;

    /// <summary>Seconds; 0 if the offer does not run.</summary>
    public double TimeLeft =>
        GetGroupOfOffer() is > Nobody and var running ? StartOf(running) + OfferDuration - UnixTime.Now : 0;

    /// <returns>For whom the offer runs now: <see cref="Nobody"/>, <see cref="NewPlayers"/> or
    /// <see cref="Payers"/>.</returns>
    public int GetGroupOfOffer()
    {
        if (Settings.GetInt(DoneKey) != 0)
            return Nobody;
        var started = HasStarted(Payers) ? Payers : NewPlayers;
        return HasStarted(started) && UnixTime.Now - StartOf(started) < OfferDuration ? started : Nobody;
    }

    private static bool HasStarted(int group) => Settings.GetText(StartKey(group), "0") != "0";

    private static long StartOf(int group) => UnixTime.Stored(StartKey(group));

    /// <summary>Settings key: the time at which the offer began.</summary>
    private static string StartKey(int group) => group == Payers ? "payingOfferStartTime" : "nonPayingOfferStartTime";

    // ---- Waiting for the right moment ----

    protected override void OnStart() => CallLater(nameof(BeginSession), StartDelay);

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            leftAt = Clock.Real;
            UnixTime.Store(LeftKey, UnixTime.Now);
            StoreClock();
            return;
        }

        BeginSession();
        if (GetGroupOfOffer() != Nobody)
            RunCountdown();
    }

    /// <summary>
    /// The game has been started, or the player has come back to it. Only a start may begin the offer.
    /// </summary>
    public void BeginSession()
    {
        var isFromLaunch = !hasLaunched;
        hasLaunched = true;
        if (!IsWanted)
            return;
        CountSession();
        if (isFromLaunch)
            CallLater(nameof(StartOrContinueOffer), CheckDelay);
    }

    private void CountSession()
    {
        // The stored time is only used after a start of the game. If the machine sleeps with the game in front, it is
        // already the time after the sleep.
        var away = leftAt is { } left ? Clock.Real - left : UnixTime.Now - UnixTime.Stored(LeftKey);
        if (away > SessionTimeout)
            Settings.CountUp(CountKey);
    }

    /// <summary>Finds out for whom the offer is. Players who have bought more than once get none.</summary>
    public void ChooseGroup()
    {
        group = GetGroupOfOffer();
        if (group != Nobody)
            return;
        group = UserProfile.GetPurchaseCount() switch
        {
            0 => NewPlayers,
            1 => Payers,
            _ => Nobody,
        };
    }

    public void StartOrContinueOffer()
    {
        if (!IsWanted)
            return;
        ChooseGroup();
        if (group == Nobody)
            return;
        if (StartOf(group) != 0)
        {
            RunCountdown();
            return;
        }

        var sessionsNeeded = group == Payers ? SessionsOfPayers : SessionsOfNewPlayers;
        if (Settings.GetInt(CountKey) >= sessionsNeeded && UserProfile.Instance.LastLevelRetries >= TriesNeeded)
            StartOffer();
    }

    // ---- While it runs ----

    public void StartOffer()
    {
        if (group == Nobody || StartOf(group) != 0 || Settings.GetInt(DoneKey) != 0)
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
        if (GetGroupOfOffer() != Nobody)
            RunCountdown();
    }

    /// <summary>
    /// Counts the time down to the offer's end. A player who has turned the device's clock back loses the offer at
    /// once.
    /// </summary>
    private void RunCountdown()
    {
        StopRoutine(countdown);
        if (GetGroupOfOffer() == Nobody || UnixTime.Now < UnixTime.Stored(ClockKey))
        {
            EndOffer();
            return;
        }

        ChooseGroup();
        Listeners.Call(OnOfferStatus, true);
        countdown = Countdown.Run(
            this,
            () => TimeSpan.FromSeconds(TimeLeft),
            left =>
            {
                if (left <= TimeSpan.Zero)
                    EndOffer();
            }
        );
    }

    // ---- Its end ----

    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.Sku is ProductForNew or ProductForPayers)
            Instance.EndOffer();
        if (Settings.GetInt(DoneKey) > 0)
            HideButton();
    }

    /// <summary>Ends the offer for good.</summary>
    public void EndOffer()
    {
        StopRoutine(countdown);
        // A personal offer may have ended it before.
        if (Settings.GetInt(DoneKey) == 0)
            Settings.SetInt(DoneKey, group == Payers ? Payers : NewPlayers);
        Listeners.Call(OnOfferStatus, false);
    }

    /// <summary>
    /// An offer that is made to this player alone begins. From now on they never get the special offer.
    /// </summary>
    internal static void GiveWayToPersonalOffer()
    {
        Settings.SetInt(DoneKey, Payers);
        HideButton();
    }

    private static void HideButton()
    {
        if (MapScreen.Instance != null)
            MapScreen.Instance.Object.ShowPart("SafeArea/sale-container", false);
    }

    // ---- For the developer panel ----

    /// <summary>Begins the offer at once, whatever the player has bought.</summary>
    internal void StartAnew()
    {
        Forget();
        group = UserProfile.GetPurchaseCount() > 0 ? Payers : NewPlayers;
        StartOffer();
    }

    /// <summary>As if there had never been one.</summary>
    internal static void Forget() =>
        Settings.Delete(DoneKey, StartKey(Payers), StartKey(NewPlayers), CountKey, ClockKey);
}
