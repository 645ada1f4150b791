using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores when the one-time offer of <see cref="OneTimeOfferManager"/> began, for whom, and whether it is over for
/// good.
/// </summary>
internal static class OneTimeOfferRecord
{
    /// <summary>How long the offer lasts. Its window tells players this number, too.</summary>
    internal const int Hours = 48;

    private const int Seconds = Hours * 3600;

    // ---- The beginning ----

    internal static void Start(OneTimeOfferGroup group)
    {
        UnixTime.Store(StartKey(group), UnixTime.Now);
        StoreClock();
    }

    /// <summary>The offer has begun, whether it still runs or not. A player gets it for one group only.</summary>
    internal static bool HasStarted => StartedGroup != OneTimeOfferGroup.Nobody;

    /// <summary>When the offer began for a group; 0 if it has not.</summary>
    private static long StartOf(OneTimeOfferGroup group) => UnixTime.Load(StartKey(group));

    private static string StartKey(OneTimeOfferGroup group) =>
        group == OneTimeOfferGroup.Payers ? "payingOfferStartTime" : "nonPayingOfferStartTime";

    /// <summary>For whom the offer has begun, whether it still runs or not.</summary>
    private static OneTimeOfferGroup StartedGroup
    {
        get
        {
            if (StartOf(OneTimeOfferGroup.Payers) != 0)
                return OneTimeOfferGroup.Payers;
            return StartOf(OneTimeOfferGroup.NonPayers) != 0 ? OneTimeOfferGroup.NonPayers : OneTimeOfferGroup.Nobody;
        }
    }

    // ---- While it runs ----

    /// <summary>For whom the offer runs now.</summary>
    internal static OneTimeOfferGroup RunningGroup => TimeLeft > 0 ? StartedGroup : OneTimeOfferGroup.Nobody;

    /// <summary>Seconds; 0 if the offer does not run.</summary>
    internal static long TimeLeft
    {
        get
        {
            var group = StartedGroup;
            if (HasEnded || group == OneTimeOfferGroup.Nobody)
                return 0;
            return Math.Max(StartOf(group) + Seconds - UnixTime.Now, 0);
        }
    }

    // ---- The end ----

    /// <summary>
    /// Settings key: 0 until the offer is over for good, then the <see cref="OneTimeOfferGroup"/> for which it was.
    /// </summary>
    private const string EndedKey = "offerFinishedFor";

    internal static bool HasEnded => Settings.GetInt(EndedKey) != 0;

    /// <summary>
    /// Ends the offer for good. One that never began ends like one for players who have never bought anything.
    /// </summary>
    internal static void End()
    {
        StoreEnd(HasStarted ? StartedGroup : OneTimeOfferGroup.NonPayers);
    }

    /// <summary>
    /// The player will never get the offer, whatever they have bought: any stored group makes it
    /// <see cref="HasEnded"/>.
    /// </summary>
    internal static void RuleOut() => StoreEnd(OneTimeOfferGroup.Payers);

    private static void StoreEnd(OneTimeOfferGroup group) => Settings.SetInt(EndedKey, (int)group);

    // ---- The device's clock, which must not be turned back to make the offer longer ----

    /// <summary>Settings key: the earliest time that the clock may show from now on.</summary>
    private const string ClockKey = "lastTime";

    /// <summary>Seconds by which clocks correct themselves. The offer goes on then.</summary>
    private const int ClockTolerance = 5;

    internal static bool IsClockTurnedBack => UnixTime.Now < UnixTime.Load(ClockKey);

    internal static void StoreClock() => UnixTime.Store(ClockKey, UnixTime.Now - ClockTolerance);

    // ---- All of it ----

    /// <summary>For the developer panel: as if there had never been an offer.</summary>
    internal static void Reset() =>
        Settings.Delete(
            EndedKey,
            StartKey(OneTimeOfferGroup.Payers),
            StartKey(OneTimeOfferGroup.NonPayers),
            OneTimeOfferSessions.CountKey,
            ClockKey
        );
}
