using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Stores when the one-time offer of <see cref="OneTimeOfferManager"/> began, for whom, and whether it is over for
/// good.
/// </summary>
internal static class OneTimeOfferRecord
{
    /// <summary>
    /// Settings key: 0 until the offer is over for good, then the <see cref="OneTimeOfferGroup"/> for which it was.
    /// </summary>
    private const string EndedKey = "offerFinishedFor";

    /// <summary>
    /// Settings key: what the device's clock showed last. If it shows less later on, the player has turned it back.
    /// </summary>
    private const string ClockKey = "lastTime";

    /// <summary>
    /// Seconds by which a clock may be put back without ending the offer, as clocks correct themselves.
    /// </summary>
    private const int ClockTolerance = 5;

    /// <summary>How long the offer lasts. Its window tells players this number, too.</summary>
    internal const int Hours = 48;

    private const int Seconds = Hours * 3600;

    internal static bool HasEnded => Settings.GetInt(EndedKey) != 0;

    internal static bool IsClockTurnedBack => UnixTime.Now < UnixTime.Stored(ClockKey);

    /// <summary>The group for which the offer began, even if it is over.</summary>
    private static OneTimeOfferGroup BegunGroup
    {
        get
        {
            if (HasBegun(OneTimeOfferGroup.Payers))
                return OneTimeOfferGroup.Payers;
            return HasBegun(OneTimeOfferGroup.NewPlayers) ? OneTimeOfferGroup.NewPlayers : OneTimeOfferGroup.Nobody;
        }
    }

    /// <summary>For whom the offer runs now.</summary>
    internal static OneTimeOfferGroup RunningGroup => TimeLeft > 0 ? BegunGroup : OneTimeOfferGroup.Nobody;

    /// <summary>Seconds; 0 if the offer does not run.</summary>
    internal static long TimeLeft
    {
        get
        {
            var group = BegunGroup;
            if (HasEnded || group == OneTimeOfferGroup.Nobody)
                return 0;
            return Math.Max(StartOf(group) + Seconds - UnixTime.Now, 0);
        }
    }

    internal static bool HasBegun(OneTimeOfferGroup group) => StartOf(group) != 0;

    /// <summary>When the offer began for a group; 0 if it has not.</summary>
    private static long StartOf(OneTimeOfferGroup group) => UnixTime.Stored(StartKey(group));

    private static string StartKey(OneTimeOfferGroup group) =>
        group == OneTimeOfferGroup.Payers ? "payingOfferStartTime" : "nonPayingOfferStartTime";

    internal static void Begin(OneTimeOfferGroup group)
    {
        UnixTime.Store(StartKey(group), UnixTime.Now);
        StoreClock();
    }

    internal static void StoreClock() => UnixTime.Store(ClockKey, UnixTime.Now - ClockTolerance);

    /// <summary>Ends the offer for good. One that never began ends like one for new players.</summary>
    internal static void End()
    {
        var group = BegunGroup;
        EndFor(group == OneTimeOfferGroup.Nobody ? OneTimeOfferGroup.NewPlayers : group);
    }

    internal static void EndFor(OneTimeOfferGroup group) => Settings.SetInt(EndedKey, (int)group);

    /// <summary>For the developer panel: as if there had never been an offer.</summary>
    internal static void Forget() =>
        Settings.Delete(
            EndedKey,
            StartKey(OneTimeOfferGroup.Payers),
            StartKey(OneTimeOfferGroup.NewPlayers),
            OneTimeOfferSessions.CountKey,
            ClockKey
        );
}
