using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins and ends the one-time offer: one cheap product for a while. At present players do not see it, as only the
/// developer panel shows its button on the map. Those who have bought once get another product than those who have
/// never bought anything.
/// </summary>
/// <remarks>
/// A start of the game begins the offer, once the <see cref="OneTimeOfferRules"/> are met. From then on it runs, also
/// while the game is closed. It ends for good when the time is over, when the player buys the product or turns back the
/// device's clock, or when they get an offer of their own. <see cref="OneTimeOfferRecord"/> remembers when it began,
/// and whether it is over.
/// </remarks>
public sealed class OneTimeOfferManager : Singleton<OneTimeOfferManager>
{
    public const string NonPayerSku = "com.talmesh.pelloria.specialoffer02",
        PayerSku = "com.talmesh.pelloria.specialoffer01";

    /// <summary>
    /// Seconds from the first sight of the map until the session is counted, and from there until the offer may begin.
    /// </summary>
    private const float LaunchDelay = 0.5f,
        CheckDelay = 0.2f;

    private readonly OneTimeOfferSessions sessions = new();

    private Routine? countdown;

    /// <summary>The offer begins, goes on or ends. <see cref="IsRunning"/> tells which.</summary>
    public static event Action? OnOfferChanged;

    public bool IsRunning => RunningGroup != OneTimeOfferGroup.Nobody;

    /// <summary>For whom the offer runs now.</summary>
    public OneTimeOfferGroup RunningGroup => OneTimeOfferRecord.RunningGroup;

    /// <summary>Seconds; 0 if the offer does not run.</summary>
    public double TimeLeft => OneTimeOfferRecord.TimeLeft;

    /// <summary>
    /// The group to which the player belongs, also before the offer begins. While it runs, a purchase does not change
    /// that.
    /// </summary>
    internal OneTimeOfferGroup PlayerGroup => IsRunning ? RunningGroup : OneTimeOfferRules.GroupByPurchases;

    /// <summary>
    /// From now on sessions are counted for players who have been short of something, until the offer is over.
    /// </summary>
    public static void Initialize() => _ = Instance;

    // ---- Sessions ----

    protected override void OnStart() => CallLater(nameof(OnLaunch), LaunchDelay);

    private void OnLaunch()
    {
        CountSession();
        CallLater(nameof(StartOrContinueOffer), CheckDelay);
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            sessions.OnPlayerLeft();
            OneTimeOfferRecord.StoreClock();
            return;
        }

        CountSession();
        // Ends the offer if the clock was turned back meanwhile. If its time has run out, the countdown ends it.
        if (IsRunning)
            ContinueOrEndOffer();
    }

    private void CountSession()
    {
        if (OneTimeOfferRules.IsEligible)
            sessions.OnPlayerReturned();
    }

    // ---- The offer ----

    /// <summary>Called when the game has started: a return to it may only continue the offer, not begin it.</summary>
    public void StartOrContinueOffer()
    {
        var group = PlayerGroup;
        if (!OneTimeOfferRules.IsEligible || group == OneTimeOfferGroup.Nobody)
            return;
        if (OneTimeOfferRecord.HasStarted)
            ContinueOrEndOffer();
        else if (OneTimeOfferRules.IsDueFor(group))
            StartOffer(group);
    }

    /// <summary>Begins the offer, unless the player has had it.</summary>
    internal void StartOffer(OneTimeOfferGroup group)
    {
        var hasHadIt = OneTimeOfferRecord.HasStarted || OneTimeOfferRecord.HasEnded;
        if (group == OneTimeOfferGroup.Nobody || hasHadIt)
            return;
        OneTimeOfferRecord.Start(group);
        NotifyAndCountDown();
    }

    /// <summary>
    /// Goes on with an offer that began earlier. It ends if its time ran out while the game was closed, or if the
    /// player has turned the device's clock back.
    /// </summary>
    private void ContinueOrEndOffer()
    {
        if (IsRunning && !OneTimeOfferRecord.IsClockTurnedBack)
            NotifyAndCountDown();
        else
            EndOffer();
    }

    private void NotifyAndCountDown()
    {
        StopRoutine(countdown);
        Listeners.Call(OnOfferChanged);
        countdown = Countdown.Run(this, () => TimeSpan.FromSeconds(TimeLeft), EndWhenOver);
    }

    private void EndWhenOver(TimeSpan left)
    {
        if (left <= TimeSpan.Zero)
            EndOffer();
    }

    /// <summary>Ends the offer for good.</summary>
    public void EndOffer()
    {
        StopRoutine(countdown);
        // A personal offer may have ended it before.
        if (!OneTimeOfferRecord.HasEnded)
            OneTimeOfferRecord.End();
        Listeners.Call(OnOfferChanged);
    }

    // ---- What others report ----

    public static void OnBought(BoughtProduct purchase)
    {
        if (purchase.Product.Sku is NonPayerSku or PayerSku)
            Instance.EndOffer();
    }

    /// <summary>
    /// An offer that is made to this player alone begins. From now on they never get the one-time offer.
    /// </summary>
    internal static void CancelForPersonalOffer()
    {
        OneTimeOfferRecord.RuleOut();
        Listeners.Call(OnOfferChanged);
    }

    /// <summary>Another player's settings have been read: goes on with their offer, if it runs.</summary>
    internal void OnPlayerChanged()
    {
        StopRoutine(countdown);
        if (IsRunning)
            ContinueOrEndOffer();
    }

    /// <summary>For the developer panel: begins the offer at once, whatever the player has bought.</summary>
    internal void Restart()
    {
        OneTimeOfferRecord.Reset();
        var hasBought = ShopCounts.Purchases > 0;
        StartOffer(hasBought ? OneTimeOfferGroup.Payers : OneTimeOfferGroup.NonPayers);
    }
}
