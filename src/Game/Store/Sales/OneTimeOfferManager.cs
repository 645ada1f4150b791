using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Begins and ends the one-time offer, which players know as "The special offer": one cheap product for two days. Those
/// who have bought once get another product than those who have never bought anything. <see cref="OneTimeOfferTerms"/>
/// says who gets the offer.
/// </summary>
public sealed class OneTimeOfferManager : Singleton<OneTimeOfferManager>
{
    public const string ProductForNew = "com.talmesh.pelloria.specialoffer02",
        ProductForPayers = "com.talmesh.pelloria.specialoffer01";

    /// <summary>Seconds from the game's start to its first session, and from there until the offer may begin.</summary>
    private const float LaunchDelay = 0.5f,
        CheckDelay = 0.2f;

    private readonly OneTimeOfferSessions sessions = new();

    /// <summary>The first session of this run has begun.</summary>
    private bool hasLaunched;

    private Routine? countdown;

    /// <summary>
    /// The offer has begun, goes on after a start of the game, or is over: see <see cref="IsRunning"/>.
    /// </summary>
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
    internal OneTimeOfferGroup PlayerGroup => IsRunning ? RunningGroup : OneTimeOfferTerms.GroupByPurchases;

    // ---- Waiting for the right moment ----

    protected override void OnStart() => CallLater(nameof(BeginSession), LaunchDelay);

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            sessions.NoteLeaving();
            OneTimeOfferRecord.StoreClock();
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
        if (!OneTimeOfferTerms.IsWanted)
            return;
        sessions.NoteReturn();
        if (isLaunch)
            CallLater(nameof(StartOrContinueOffer), CheckDelay);
    }

    public void StartOrContinueOffer()
    {
        var group = PlayerGroup;
        if (!OneTimeOfferTerms.IsWanted || group == OneTimeOfferGroup.Nobody)
            return;
        if (OneTimeOfferRecord.HasBegun(group))
        {
            RunCountdown();
            return;
        }

        if (OneTimeOfferTerms.IsDueFor(group))
            StartOffer(group);
    }

    // ---- While it runs ----

    /// <summary>Begins the offer, unless the player has had it.</summary>
    internal void StartOffer(OneTimeOfferGroup group)
    {
        if (group == OneTimeOfferGroup.Nobody || OneTimeOfferRecord.HasBegun(group) || OneTimeOfferRecord.HasEnded)
            return;
        OneTimeOfferRecord.Begin(group);
        RunCountdown();
    }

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
        if (!IsRunning || OneTimeOfferRecord.IsClockTurnedBack)
        {
            EndOffer();
            return;
        }

        Listeners.Call(OnOfferChanged);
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
        if (OneTimeOfferRecord.HasEnded)
            HideButton();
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

    /// <summary>
    /// An offer that is made to this player alone begins. From now on they never get the one-time offer.
    /// </summary>
    internal static void GiveWayToPersonalOffer()
    {
        OneTimeOfferRecord.End(OneTimeOfferGroup.Payers);
        HideButton();
    }

    private static void HideButton()
    {
        if (MapController.Instance != null)
            MapController.Instance.SaleButtons.HideOneTimeOffer();
    }

    /// <summary>For the developer panel: begins the offer at once, whatever the player has bought.</summary>
    internal void StartAnew()
    {
        OneTimeOfferRecord.Forget();
        var hasBought = ShopCounts.Purchases > 0;
        StartOffer(hasBought ? OneTimeOfferGroup.Payers : OneTimeOfferGroup.NewPlayers);
    }
}
