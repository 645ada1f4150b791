using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells the box of the day's sale that fits what the player has paid before.</summary>
public sealed class SingleDaySaleScreen : SaleScreen, IWindow
{
    private const float SealPause = 0.7f, SoundPause = 0.3f;

    public SceneObject? discountBadge;

    public string a_sale = "";

    private static SingleDaySaleController Sale => SingleDaySaleController.Instance;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        base.OnEnable();
        SingleDaySaleController.OnSingleDaySaleResponse += OnResponse;
        // Opened for a look at it, on any day.
        if (!Sale.isSingleDaySaleAvailable && Enum.TryParse<RunnungSale>(Object.Name.Split('_')[0], out var sale)) Sale.StartSale(sale, TimeSpan.FromDays(1));
        if (Sale.GetOfferToDisplay() is not { } offer) return;
        Show(InAppDataManager.Instance.GetSkuDataForKey(offer.sku));
        StartRoutine(ShowSeal());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SingleDaySaleController.OnSingleDaySaleResponse -= OnResponse;
    }

    protected override void OnBought(string sku) => Sale.UpdateInappCountAfterPurchase();

    private IEnumerator<Wait> ShowSeal()
    {
        if (discountBadge == null) yield break;
        discountBadge.SetActive(false);
        yield return Wait.Seconds(SealPause);
        discountBadge.SetActive(true);
        yield return Wait.Seconds(SoundPause);
        Object.audio_playOneShot(a_sale);
    }

    private void OnResponse(bool isRunning)
    {
        if (!isRunning) End();
    }
}
