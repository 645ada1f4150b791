using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows how much time is left of the one-time offer. Templates of other editions also have a text for how much that
/// takes off.
/// </summary>
public sealed class OneTimeOfferTimeLabel : TimeLabel
{
    /// <summary>InAppData.xml has them, too, for the products specialoffer02 and specialoffer01.</summary>
    private const string DiscountForNonPayers = "80%",
        DiscountForPayers = "40%";

    public TextView? DiscountText;

    /// <summary>
    /// Hidden while the offer does not run: the map's whole button, or the countdown in the offer's window.
    /// </summary>
    public SceneObject? Container;

    protected override double SecondsLeft => OneTimeOfferManager.Instance.TimeLeft;

    /// <summary>
    /// Days are written as hours. The last hours have one digit: "9:05:00".
    /// </summary>
    protected override string Format(TimeSpan left) =>
        string.Create(CultureInfo.InvariantCulture, $"{(int)left.TotalHours}:{left.Minutes:00}:{left.Seconds:00}");

    protected override void OnEnable()
    {
        base.OnEnable();
        OneTimeOfferManager.OnOfferChanged += ShowDiscount;
        ShowDiscount();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        OneTimeOfferManager.OnOfferChanged -= ShowDiscount;
    }

    private void ShowDiscount()
    {
        var group = OneTimeOfferManager.Instance.RunningGroup;
        if (DiscountText != null)
            DiscountText.Text = group == OneTimeOfferGroup.NonPayers ? DiscountForNonPayers : DiscountForPayers;
        Container.SetShown(group != OneTimeOfferGroup.Nobody);
    }
}
