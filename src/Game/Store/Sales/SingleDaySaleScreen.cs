using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sells a box on a day of the calendar, such as Black Friday. Which one depends on what the player has paid before.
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
        SingleDaySaleController.OnSaleEnded += End;
        StartSaleOfThisWindow();
        if (Sale.GetProductToShow() is not { } box)
            return;
        Show(box);
        StartRoutine(ShowBadge());
    }

    /// <summary>
    /// If a developer opens the window on an ordinary day, it begins its own sale. The window's name says which:
    /// "Spring_SaleScreen".
    /// </summary>
    private void StartSaleOfThisWindow()
    {
        if (Sale.IsSaleAvailable)
            return;
        if (Enum.TryParse<SaleDay>(Object.Name.Split('_')[0], out var sale))
            Sale.StartSale(sale, TimeSpan.FromDays(1));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        SingleDaySaleController.OnSaleEnded -= End;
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
