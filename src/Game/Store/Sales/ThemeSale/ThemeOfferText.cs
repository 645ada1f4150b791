using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Writes a discount on the button of the season's sale: 60% for players who have never bought anything, 50% for
/// others.
/// </summary>
public sealed class ThemeOfferText : Component
{
    public TextView? DiscountText;

    protected override void OnEnable()
    {
        PurchaseManager.OnPurchaseCompleted += OnPurchaseCompleted;
        Write(hasBought: ShopCounts.Purchases > 0);
    }

    protected override void OnDisable() => PurchaseManager.OnPurchaseCompleted -= OnPurchaseCompleted;

    public void OnPurchaseCompleted(string productId, bool hasSucceeded) =>
        Write(hasSucceeded || ShopCounts.Purchases > 0);

    private void Write(bool hasBought)
    {
        // InAppData.xml has these discounts for the products specialthemepaying and specialthemenonpaying.
        if (DiscountText != null)
            DiscountText.Text = hasBought ? "50%" : "60%";
    }
}
