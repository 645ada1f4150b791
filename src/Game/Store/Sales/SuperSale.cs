/*
 * Sells the special offer in a window and, in a separate label, shows the time left and the
 * discount. Both listen to the static InAppOfferStatus only while enabled, so each subscription
 * needs its removal in OnDisable. The window picks its product once, on opening, and ends with the
 * offer; the label asks the manager again at each event. Both treat type 1 as the offer for new
 * players, so product and percentage must change together.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Sells the special offer: to those who have never paid at a lower price than to others.</summary>
public sealed class SuperSale : SaleScreen, IWindow
{
    /// <summary>
    /// Fixed text put in place of "###"; the countdown reads TimeLeft instead.
    /// </summary>
    private const string HoursText = "48";

    public TextView? txt_offertime;

    bool IWindow.HoldsLevel => true;

    BannerChange IWindow.BannerWhenOpened => BannerChange.Hide;

    BannerChange IWindow.BannerWhenClosed => BannerChange.Show;

    protected override void OnEnable()
    {
        base.OnEnable();
        InAppoffersManager.InAppOfferStatus += OnOfferStatus;
        UserProfile.instance.UpdateShopOpenCount();
        if (txt_offertime != null) txt_offertime.setFormattedTextWithID("txt_specialoffertime", new TextFormation("###", HoursText));
        // Only type 1 selects ProductForNew; any other value, 0 included, falls to
        // ProductForPayers.
        Show(InAppDataManager.Instance.GetSkuDataForKey(InAppoffersManager.Instance.IsOfferActive() == 1 ? InAppoffersManager.ProductForNew : InAppoffersManager.ProductForPayers));
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        InAppoffersManager.InAppOfferStatus -= OnOfferStatus;
    }

    private void OnOfferStatus(bool isRunning, int type)
    {
        if (!isRunning) End();
    }

    protected override void Report() => ReportVisit(OpenedFrom, boughtType, "Super Sale");
}

/// <summary>The time that is left of it, and how much it takes off. What holds both goes with it.</summary>
public sealed class s_specialOfferTimer : TimeLabel
{
    public TextView? txt_salevalue;

    public SceneObject? container;

    protected override double Left => InAppoffersManager.Instance.TimeLeft;

    /// <summary>The last hours have one digit.</summary>
    protected override string Write(TimeSpan left) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)left.TotalHours}:{left.Minutes:00}:{left.Seconds:00}");

    protected override void OnEnable()
    {
        base.OnEnable();
        InAppoffersManager.InAppOfferStatus += OnOfferStatus;
        // Sets the first state without waiting for an event.
        Look();
    }

    protected override void OnDisable() => InAppoffersManager.InAppOfferStatus -= OnOfferStatus;

    private void OnOfferStatus(bool isRunning, int type) => Look();

    private void Look()
    {
        // Type 2 gives "40%" and stays visible; 0 also writes "40%", but the container is hidden.
        var type = InAppoffersManager.Instance.IsOfferActive();
        if (txt_salevalue != null) txt_salevalue.Text = type == 1 ? "80%" : "40%";
        if (container != null) container.SetActive(type > 0);
    }
}
