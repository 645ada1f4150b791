using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says who gets the one-time offer, and when: players who have been short of coins or lives, have come back several
/// times and are stuck at their level. Nobody who has bought more than once.
/// </summary>
internal static class OneTimeOfferRules
{
    /// <summary>Settings key: 1 once the player has been short of something. The shop sets it.</summary>
    internal const string ShortageKey = "NotEnoughConditionTriggerd";

    /// <summary>How many sessions the offer waits for.</summary>
    private const int SessionsOfNonPayers = 3,
        SessionsOfPayers = 5;

    /// <summary>How often the player must have lost the level that they are at.</summary>
    private const int LossesNeeded = 3;

    /// <summary>
    /// The player has been short of something, and the offer is not over for them. True also while it runs.
    /// </summary>
    internal static bool IsEligible => Settings.GetInt(ShortageKey) == 1 && !OneTimeOfferRecord.HasEnded;

    internal static OneTimeOfferGroup GroupByPurchases =>
        ShopCounts.Purchases switch
        {
            0 => OneTimeOfferGroup.NonPayers,
            1 => OneTimeOfferGroup.Payers,
            _ => OneTimeOfferGroup.Nobody,
        };

    /// <summary>Whether a player of this group has waited long enough.</summary>
    internal static bool IsDueFor(OneTimeOfferGroup group)
    {
        var sessionsNeeded = group == OneTimeOfferGroup.Payers ? SessionsOfPayers : SessionsOfNonPayers;
        var isStuck = UserProfile.Instance.LastLevelRetries >= LossesNeeded;
        return OneTimeOfferSessions.Count >= sessionsNeeded && isStuck;
    }
}
