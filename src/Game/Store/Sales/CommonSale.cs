using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The sale for everybody.</summary>
public sealed class CommonSale : SaleScreen
{
    /// <summary>How often the player has bought in it.</summary>
    public const string CountKey = "SalePurchaseCnt";

    protected override void OnEnable()
    {
        base.OnEnable();
        CommonSaleClock.OnSaleCompleted += End;
        UserProfile.Instance.CountShopVisit();
        Show(PurchaseManager.Instance.FindProduct(OneTimeOfferManager.ProductForNew));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        CommonSaleClock.OnSaleCompleted -= End;
    }

    protected override void OnBought(string sku)
    {
        Settings.CountUp(CountKey);
        var map = MapScreen.Instance;
        if (map != null) map.UpdateCommonSale();
    }
}

/// <summary>The time that is left of it.</summary>
public sealed class CommonSaleTimer : TimeLabel
{
    protected override double Left => CommonSaleClock.Instance.RemainingTime;
}
