using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sells a box in the sale of a day in the calendar, such as <see cref="SaleDay.Spring"/>. Which one depends on what
/// the player has paid before.
/// </summary>
public sealed class SingleDaySaleScreen : SaleScreen, IWindow
{
    private const float BadgeDelay = 0.7f,
        SoundDelay = 0.3f;

    /// <summary>Appears a moment after the window has opened.</summary>
    public SceneObject? DiscountBadge;

    /// <summary>Name of the sound that is heard with the badge.</summary>
    public string SealSound = "";

    private static SingleDaySaleController Sale => SingleDaySaleController.Instance;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        base.OnEnable();
        SingleDaySaleController.OnSaleEnded += EndSale;
        if (Sale.GetProductToShow() is not { } box)
            return;
        Show(box);
        StartRoutine(ShowBadge());
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SingleDaySaleController.OnSaleEnded -= EndSale;
    }

    protected override void OnBought(string sku) => Sale.CountPurchase();

    private IEnumerator<Wait> ShowBadge()
    {
        if (DiscountBadge == null)
            yield break;
        DiscountBadge.SetActive(false);
        yield return Wait.Seconds(BadgeDelay);
        DiscountBadge.SetActive(true);
        yield return Wait.Seconds(SoundDelay);
        Object.PlaySound(SealSound);
    }
}
