using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sales on the map.</summary>
public partial class EpisodeScreen
{
    private const int MostSales = 5;

    private void ListenToSales(bool listens)
    {
        if (listens) InAppoffersManager.InAppOfferStatus += inappOfferStatus;
        else InAppoffersManager.InAppOfferStatus -= inappOfferStatus;
    }

    public void inappOfferStatus(bool arg1, int arg2) => Object.ShowPart(SafeArea + "/sale-container", false);

    /// <summary>A sale for everybody, between two dates, for those who have bought little so far.</summary>
    public void CheckingForCommonSale()
    {
        if (IsEvent) return;
        if (Settings.GetInt(CommonSale.CountKey) > MostSales)
        {
            Object.ShowPart(SafeArea + "/CommonSale-container", false);
            return;
        }

        var config = FirebaseController.Instance.remoteConfig;
        // While they are read the first time they are not known to others yet; the map asks again when it returns.
        if (config == null || config.CommonSaleStartDate.Length == 0 || config.CommonSaleEndDate.Length == 0) return;
        var (now, start, end) = (Clock.TrustedUtc, DateText.Read(config.CommonSaleStartDate), DateText.Read(config.CommonSaleEndDate));
        if (now < start || now > end) return;
        CommonSale_Timer.Instance.saleTime = Math.Floor((end - now).TotalSeconds);
        CommonSale_Timer.Instance.StartCommonSaleTimer();
        Object.ShowPart(SafeArea + "/CommonSale-container", true);
    }
}
