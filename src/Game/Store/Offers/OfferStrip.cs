namespace Pelloria.Game;

/// <summary>
/// Sells the offer that is made to this player alone on a strip, which is a part of the window <see cref="LevelFail"/>.
/// </summary>
public sealed class OfferStrip() : OfferSale(OfferPlace.LevelFailBanner)
{
    /// <summary>The strip is no window, so it need not be on top to close by itself.</summary>
    protected override bool IsUncovered => true;

    public override void OnClose() => Destroy(Object);

    protected override void OnBought(string sku)
    {
        base.OnBought(sku);
        ShopCounts.ResetVisitsSincePurchase();
    }
}
