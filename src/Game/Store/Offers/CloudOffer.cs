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
    /// The player may get another offer. <see cref="ChooseIfDue"/> chooses it once the cloud has sent their purchases.
    /// </summary>
    private static bool isChoiceDue;

    /// <summary>Days between two offers.</summary>
    internal static int PauseDays => Settings.GetInt(ConstantRow.OfferPauseDays, 14);

    /// <summary>Which offer the player has by their row in the cloud.</summary>
    internal static OwnOffer Own { get; } = new();

    /// <summary>The key of the row that counts this offer over all players.</summary>
    internal static string CountKey => $"Offer_{Own.Id}_{OfferController.Instance.Goods.CountName}";

    /// <summary>The key of the player's own row of the offer.</summary>
    internal static Row OwnKey => new() { ["UniqueId"] = UserProfile.PlayerId, ["OfferDate"] = Own.Date };

    /// <summary>Gives the player a new offer, from today on.</summary>
    /// <param name="offerId">Below 1 the player gets no offer.</param>
    internal static void Give(int offerId)
    {
        Own.Give(offerId, CloudRow.Today);
        if (offerId > 0)
            OfferLoading.Begin();
    }

    /// <summary>
    /// Goes on with the player's own offer if it still runs. If not, the next one may be chosen once the last one is
    /// long enough ago.
    /// </summary>
    internal static void TakeFromRow(ProfileRow row)
    {
        Own.Restore(row.OfferId, row.OfferDate);
        if (Own.IsRunning)
        {
            OfferLoading.Begin();
            return;
        }

        isChoiceDue = !Own.HasDate || IsPauseOver();
    }

    /// <summary>The last offer began long enough ago. If its date cannot be read, no other one follows.</summary>
    private static bool IsPauseOver()
    {
        const DateTimeStyles utc = DateTimeStyles.AdjustToUniversal | DateTimeStyles.AssumeUniversal;
        return DateTime.TryParse(Own.Date, CultureInfo.InvariantCulture, utc, out var start)
            && (Clock.Utc - start).TotalDays > PauseDays;
    }

    /// <summary>
    /// Called when the cloud has sent the player's purchases: the next offer depends on them, and may have waited.
    /// </summary>
    internal static void ChooseIfDue()
    {
        if (!isChoiceDue)
            return;
        isChoiceDue = false;
        PersonalOffer.Give();
    }
}
