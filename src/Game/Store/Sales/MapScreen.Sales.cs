using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows and hides the map's buttons for sales.</summary>
public partial class MapScreen
{
    /// <summary>
    /// Players who have bought more often than this in the sale for everybody no longer see its button.
    /// </summary>
    private const int MostPurchases = 5;

    /// <summary>Where the buttons stand in the map's template.</summary>
    private const string OneTimeOfferButton = SafeArea + "/sale-container",
        CommonSaleButton = SafeArea + "/CommonSale-container";

    private void ListenToSales(bool listens)
    {
        if (listens)
            OneTimeOfferManager.OnOfferChanged += HideOneTimeOffer;
        else
            OneTimeOfferManager.OnOfferChanged -= HideOneTimeOffer;
    }

    /// <summary>The special offer has no button on the map at present, whether it runs or not.</summary>
    internal void HideOneTimeOffer() => Object.ShowPart(OneTimeOfferButton, false);

    /// <summary>
    /// Shows the button of the sale for everybody, if that runs today. <see cref="CommonSaleClock"/> hides it at the
    /// end.
    /// </summary>
    public void UpdateCommonSale()
    {
        if (IsEvent)
            return;
        var hasBoughtEnough = Settings.GetInt(CommonSale.CountKey) > MostPurchases;
        if (hasBoughtEnough)
        {
            Object.ShowPart(CommonSaleButton, false);
            return;
        }

        if (TimeLeftOfCommonSale() is not { } timeLeft)
            return;
        var wholeSeconds = Math.Floor(timeLeft.TotalSeconds);
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(wholeSeconds));
        Object.ShowPart(CommonSaleButton, true);
    }

    /// <returns>Null if today is not between the two dates that the makers have set.</returns>
    private static TimeSpan? TimeLeftOfCommonSale()
    {
        var config = FirebaseController.Instance.Config;
        // When the game starts there may be no dates yet. The map asks again when it is shown next.
        if (config == null || config.CommonSaleStart.Length == 0 || config.CommonSaleEnd.Length == 0)
            return null;
        var now = Clock.TrustedUtc;
        var end = DateText.Read(config.CommonSaleEnd);
        var isRunning = now >= DateText.Read(config.CommonSaleStart) && now <= end;
        return isRunning ? end - now : null;
    }
}
