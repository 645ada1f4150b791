using System.Globalization;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Remembers the offer that the makers have for this player alone, as the player's row in the cloud names it. It is
/// announced for some time, and then sold: see <see cref="OfferPhases"/>.
/// </summary>
internal static class CloudOffer
{
    /// <summary>
    /// The row "LimitedOfferCapLimit" of <c>content/online/tables/PL_ConstantsData.json</c> wins over this number.
    /// </summary>
    private const int DefaultDaysBetweenOffers = 14;

    /// <summary>
    /// The player may get another offer. <see cref="ChooseIfPending"/> chooses it once the cloud has sent their
    /// purchases.
    /// </summary>
    [PerPlayer]
    private static bool isChoicePending;

    /// <summary>Days between two offers. The makers can change it in the cloud.</summary>
    internal static int DaysBetweenOffers => Settings.GetInt(ConstantRow.OfferPauseDays, DefaultDaysBetweenOffers);

    /// <summary>Which offer the player has by their row in the cloud.</summary>
    internal static PlayerOffer Current { get; } = new();

    /// <summary>The key of the row that counts this offer over all players.</summary>
    internal static string CountKey => $"Offer_{Current.Id}_{OfferController.Instance.Goods.CountName}";

    /// <summary>The key of the player's own row of the offer.</summary>
    internal static Row PlayerRowKey => new() { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = Current.Date };

    /// <summary>Gives the player a new offer, from today on.</summary>
    /// <param name="offerId">Below 1 the player gets no offer.</param>
    internal static void Grant(int offerId)
    {
        Current.Grant(offerId, CloudRow.Today);
        if (offerId > 0)
            OfferLoading.LoadOffer();
    }

    /// <summary>
    /// Goes on with the player's own offer if it still runs. If not, the next one may be chosen once the last one is
    /// long enough ago.
    /// </summary>
    internal static void RestoreFromRow(ProfileRow row)
    {
        Current.Restore(row.OfferId, row.OfferDate);
        if (Current.IsRunning)
        {
            OfferLoading.LoadOffer();
            return;
        }

        isChoicePending = !Current.HasDate || IsPauseOver();
    }

    /// <summary>The last offer began long enough ago. If its date cannot be read, no other one follows.</summary>
    private static bool IsPauseOver()
    {
        const DateTimeStyles utc = DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal;
        return DateTime.TryParse(Current.Date, CultureInfo.InvariantCulture, utc, out var start)
            && (Clock.UtcNow - start).TotalDays > DaysBetweenOffers;
    }

    /// <summary>
    /// Called when the cloud has sent the player's purchases: the next offer depends on them, and may have waited.
    /// </summary>
    internal static void ChooseIfPending()
    {
        if (!isChoicePending)
            return;
        isChoicePending = false;
        PersonalOffer.GrantByPurchases();
    }
}
