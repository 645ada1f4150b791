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
        CommonSale_Timer.OnSaleCompleted += End;
        UserProfile.instance.UpdateShopOpenCount();
        Show(InAppDataManager.Instance.GetSkuDataForKey(InAppoffersManager.ProductForNew));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        CommonSale_Timer.OnSaleCompleted -= End;
    }

    protected override void OnBought(string sku)
    {
        Settings.CountUp(CountKey);
        var map = EpisodeScreen.instance;
        if (map != null) map.CheckingForCommonSale();
    }
}

/// <summary>The time that is left of it.</summary>
public sealed class s_commonOfferTimer : TimeLabel
{
    protected override double Left => CommonSale_Timer.Instance.saleTime;
}
