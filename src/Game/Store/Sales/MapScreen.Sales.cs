using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sales on the map.</summary>
public partial class MapScreen
{
    private const int MostSales = 5;

    private void ListenToSales(bool listens)
    {
        if (listens) OneTimeOfferManager.OnOfferStatus += OnOneTimeOfferStatus;
        else OneTimeOfferManager.OnOfferStatus -= OnOneTimeOfferStatus;
    }

    public void OnOneTimeOfferStatus(bool isRunning, int type) => Object.ShowPart(SafeArea + "/sale-container", false);

    /// <summary>A sale for everybody, between two dates, for those who have bought little so far.</summary>
    public void UpdateCommonSale()
    {
        if (IsEvent) return;
        if (Settings.GetInt(CommonSale.CountKey) > MostSales)
        {
            Object.ShowPart(SafeArea + "/CommonSale-container", false);
            return;
        }

        var config = FirebaseController.Instance.Config;
        // While they are read the first time they are not known to others yet; the map asks again when it returns.
        if (config == null || config.CommonSaleStartDate.Length == 0 || config.CommonSaleEndDate.Length == 0) return;
        var (now, start, end) = (Clock.TrustedUtc, DateText.Read(config.CommonSaleStartDate), DateText.Read(config.CommonSaleEndDate));
        if (now < start || now > end) return;
        CommonSaleClock.Instance.StartTimer(TimeSpan.FromSeconds(Math.Floor((end - now).TotalSeconds)));
        Object.ShowPart(SafeArea + "/CommonSale-container", true);
    }
}
