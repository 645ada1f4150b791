/*
 * Sells the one-time offer in a window and counts it down in a label. Both parts ask
 * OneTimeOfferManager which offer is active, where 1 selects the product for new players and the
 * larger discount. While enabled, both listen to its static OnOfferStatus event, and each removes
 * its handler when disabled.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells the special offer: to those who have never paid at a lower price than to others.</summary>
public sealed class OneTimeOfferScreen : SaleScreen, IWindow
{
    /// <summary>
    /// Must agree with OneTimeOfferRecord.Hours, which sets the real length: 48 * 3600 = 172800
    /// seconds. Changing only one of them would tell players a wrong time.
    /// </summary>
    private const string HoursText = "48";

    public TextView? OfferTimeText;

    bool IWindow.HoldsLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        base.OnEnable();
        OneTimeOfferManager.OnOfferStatus += OnOfferStatus;
        UserProfile.Instance.CountShopVisit();
        if (OfferTimeText != null) OfferTimeText.SetFormattedTextById("txt_specialoffertime", new TextPlaceholder("###", HoursText));
        // Chosen once per opening. Any answer but 1, even 0, leads to the payers' product, and
        // Show leaves the view alone if the catalogue has none.
        Show(PurchaseManager.Instance.FindProduct(OneTimeOfferManager.Instance.GetActiveOffer() == 1 ? OneTimeOfferManager.ProductForNew : OneTimeOfferManager.ProductForPayers));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OneTimeOfferManager.OnOfferStatus -= OnOfferStatus;
    }

    private void OnOfferStatus(bool isRunning, int type)
    {
        if (!isRunning) End();
    }

    protected override void Report() => ReportVisit(OpenedFrom, BoughtType, "Super Sale");
}

/// <summary>The time that is left of it, and how much it takes off. What holds both goes with it.</summary>
public sealed class OneTimeOfferTimer : TimeLabel
{
    public TextView? DiscountText;

    public SceneObject? Container;

    protected override double Left => OneTimeOfferManager.Instance.TimeLeft;

    /// <summary>The last hours have one digit.</summary>
    protected override string Write(TimeSpan left) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)left.TotalHours}:{left.Minutes:00}:{left.Seconds:00}");

    protected override void OnEnable()
    {
        base.OnEnable();
        OneTimeOfferManager.OnOfferStatus += OnOfferStatus;
        // The event tells only of later changes, so the present state is read here.
        Look();
    }

    protected override void OnDisable() => OneTimeOfferManager.OnOfferStatus -= OnOfferStatus;

    private void OnOfferStatus(bool isRunning, int type) => Look();

    private void Look()
    {
        var type = OneTimeOfferManager.Instance.GetActiveOffer();
        // An answer of 0 also writes "40%", but the next line then hides the container.
        if (DiscountText != null) DiscountText.Text = type == 1 ? "80%" : "40%";
        if (Container != null) Container.SetActive(type > 0);
    }
}
