using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells the box of the day's sale that fits what the player has paid before.</summary>
public sealed class SingleDaySaleScreen : SaleScreen, IWindow
{
    private const float SealPause = 0.7f, SoundPause = 0.3f;

    public SceneObject? DiscountBadge;

    public string SealSound = "";

    private static SingleDaySaleController Sale => SingleDaySaleController.Instance;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        base.OnEnable();
        SingleDaySaleController.OnSaleStatus += OnSaleStatus;
        // Opened for a look at it, on any day.
        if (!Sale.IsSaleAvailable && Enum.TryParse<SaleDay>(Object.Name.Split('_')[0], out var sale)) Sale.StartSale(sale, TimeSpan.FromDays(1));
        if (Sale.GetProductToShow() is not { } offer) return;
        Show(PurchaseManager.Instance.FindProduct(offer.Sku));
        StartRoutine(ShowSeal());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SingleDaySaleController.OnSaleStatus -= OnSaleStatus;
    }

    protected override void OnBought(string sku) => Sale.CountPurchase();

    private IEnumerator<Wait> ShowSeal()
    {
        if (DiscountBadge == null) yield break;
        DiscountBadge.SetActive(false);
        yield return Wait.Seconds(SealPause);
        DiscountBadge.SetActive(true);
        yield return Wait.Seconds(SoundPause);
        Object.PlaySound(SealSound);
    }

    private void OnSaleStatus(bool isRunning)
    {
        if (!isRunning) End();
    }
}
