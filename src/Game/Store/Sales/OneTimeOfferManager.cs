using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// One cheap product for two days, once ever: for players who have been short of coins or lives, come back several times and are
/// stuck at their level. Those who have bought once get another one than those who never have.
/// </summary>
public sealed class OneTimeOfferManager : Singleton<OneTimeOfferManager>
{
    public const string ProductForNew = "com.talmesh.pelloria.specialoffer02", ProductForPayers = "com.talmesh.pelloria.specialoffer01";

    /// <summary>Settings keys: above 0 once the offer is over, and 1 once the player has been short of something.</summary>
    internal const string DoneKey = "offerFinishedFor", ShortageKey = "NotEnoughConditionTriggerd";

    private const string CountKey = "sessionCountForInappOffer", LeftKey = "LastSessionTimeStamp", ClockKey = "lastTime",
        Paying = "paying", NonPaying = "nonpaying", Nobody = "none";

    private const float StartDelay = 0.5f, CheckDelay = 0.2f;

    /// <summary>A clock may be set right by a little.</summary>
    private const int ClockTolerance = 5;

    /// <summary>What a player needs before it starts: sessions, and tries of the level they are at.</summary>
    private const int PayingSessionsNeeded = 5, PayingRetriesNeeded = 3, NonPayingSessionsNeeded = 3, NonPayingRetriesNeeded = 3;

    /// <summary>Seconds away from the game after which a session counts, and seconds for which the offer lasts.</summary>
    private const int SessionTimeout = 1800, OfferDuration = 172800;

    /// <summary>Whose offer it is: "paying", "nonpaying" or "none".</summary>
    private string userType = Nobody;

    private bool hasLaunched;

    /// <summary>In the time that goes on whatever the device's clock says; none before the player has left for the first time.</summary>
    private float? leftAt;

    private Routine? countdown;

    /// <summary>It runs or is over, and for whom: 1 those who have never paid, 2 payers.</summary>
    public static event Action<bool, int>? OnOfferStatus;

    private static string StartKey(string type) => type == Paying ? "payingOfferStartTime" : "nonPayingOfferStartTime";

    private static bool IsWanted => Settings.GetInt(ShortageKey) == 1 && Settings.GetInt(DoneKey) == 0;

    /// <summary>Seconds.</summary>
    public double TimeLeft => Running is { } type ? StartOf(type) + OfferDuration - UnixTime.Now : 0;

    private string? Running
    {
        get
        {
            if (Settings.GetInt(DoneKey) != 0) return null;
            var type = Has(Paying) ? Paying : NonPaying;
            return Has(type) && UnixTime.Now - StartOf(type) < OfferDuration ? type : null;

            static bool Has(string type) => Settings.GetText(StartKey(type), "0") != "0";
        }
    }

    private static long StartOf(string type) => UnixTime.Stored(StartKey(type));

    /// <returns>0 none, 1 that for players who have never paid, 2 that for payers.</returns>
    public int GetActiveOffer() => Running switch { Paying => 2, NonPaying => 1, _ => 0 };

    protected override void OnStart() => CallLater(nameof(BeginSession), StartDelay);

    public void BeginSession()
    {
        CountSession(!hasLaunched);
        hasLaunched = true;
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            leftAt = Clock.Real;
            UnixTime.Store(LeftKey, UnixTime.Now);
            UnixTime.Store(ClockKey, UnixTime.Now - ClockTolerance);
        }
        else BeginSession();

        if (!paused && GetActiveOffer() > 0) Follow();
    }

    /// <summary>Counts the player's sessions once they have been short of something.</summary>
    public void CountSession(bool isFromLaunch)
    {
        if (!IsWanted) return;
        // If the machine slept with the game in front, the stored time is no longer that from before the sleep.
        var away = leftAt is { } left ? Clock.Real - left : UnixTime.Now - UnixTime.Stored(LeftKey);
        if (away > SessionTimeout) Settings.CountUp(CountKey);
        if (isFromLaunch) CallLater(nameof(StartOrContinueOffer), CheckDelay);
    }

    public void UpdateUserType() => userType = (GetActiveOffer(), UserProfile.GetPurchaseCount()) switch
    {
        (2, _) or (0, 1) => Paying,
        (1, _) or (0, 0) => NonPaying,
        _ => Nobody,
    };

    /// <summary>Starts it, or goes on with it.</summary>
    public void StartOrContinueOffer()
    {
        if (!IsWanted) return;
        UpdateUserType();
        if (userType == Nobody) return;
        if (StartOf(userType) != 0)
        {
            Follow();
            return;
        }

        var (sessions, retries) = userType == Paying ? (PayingSessionsNeeded, PayingRetriesNeeded) : (NonPayingSessionsNeeded, NonPayingRetriesNeeded);
        if (Settings.GetInt(CountKey) >= sessions && UserProfile.Instance.LastLevelRetries >= retries) StartOffer();
    }

    public void StartOffer()
    {
        if (userType == Nobody || StartOf(userType) != 0 || Settings.GetInt(DoneKey) != 0) return;
        UnixTime.Store(StartKey(userType), UnixTime.Now);
        UnixTime.Store(ClockKey, UnixTime.Now - ClockTolerance);
        Follow();
    }

    /// <summary>For the developer panel: begins it at once, whatever the player has bought.</summary>
    internal void StartAnew()
    {
        Forget();
        userType = UserProfile.GetPurchaseCount() > 0 ? Paying : NonPaying;
        StartOffer();
    }

    /// <summary>As if there had never been one.</summary>
    internal static void Forget() => Settings.Delete(DoneKey, StartKey(Paying), StartKey(NonPaying), CountKey, ClockKey);

    public static void Bought(BoughtProduct purchase)
    {
        if (purchase.Product.Sku is ProductForNew or ProductForPayers) Instance.EndOffer();
        if (Settings.GetInt(DoneKey) > 0 && MapScreen.Instance != null) MapScreen.Instance.Object.ShowPart("SafeArea/sale-container", false);
    }

    /// <summary>One of its products has been bought.</summary>
    public void EndOffer() => Finish();

    /// <summary>Goes on with what is stored of whoever plays.</summary>
    internal void ReadStored()
    {
        StopRoutine(countdown);
        if (GetActiveOffer() > 0) Follow();
    }

    /// <summary>It ends with its time, and when the clock has been turned back.</summary>
    private void Follow()
    {
        StopRoutine(countdown);
        var type = GetActiveOffer();
        if (type == 0 || UnixTime.Now < UnixTime.Stored(ClockKey))
        {
            Finish();
            return;
        }

        UpdateUserType();
        Listeners.Call(OnOfferStatus, true, type);
        countdown = Countdown.Run(this, () => TimeSpan.FromSeconds(TimeLeft), left =>
        {
            if (left <= TimeSpan.Zero) Finish();
        });
    }

    /// <summary>For good. The personal offer may have ended it before.</summary>
    private void Finish()
    {
        StopRoutine(countdown);
        var type = userType == Paying ? 2 : 1;
        if (Settings.GetInt(DoneKey) == 0) Settings.SetInt(DoneKey, type);
        Listeners.Call(OnOfferStatus, false, type);
    }
}
