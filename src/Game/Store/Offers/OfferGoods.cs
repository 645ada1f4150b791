namespace Pelloria.Game;

/// <summary>What the offer that is made to this player alone sells, and the names that it has.</summary>
public sealed class OfferGoods
{
    /// <summary>
    /// The offer as the cloud sent it last. While it is sold, it stays as it is. Null before the first one, and kept
    /// after its end.
    /// </summary>
    private OfferRow? offer;

    /// <summary>The title that the makers have given the offer, in English.</summary>
    public string Title => offer?.Title ?? "";

    /// <summary>A title for players: the makers' own one in English, a general one in other languages.</summary>
    public string LocalTitle =>
        LocaleManager.Instance.IsEnglish ? Title : LocaleManager.Instance.GetText("txtOfferTitle");

    /// <summary>The last part of the key under which the cloud counts the offer.</summary>
    public string CountName => offer?.CountName ?? "";

    public string[] Skus => offer?.Products ?? [];

    /// <summary>The box of coins and powers; null if the offer has none.</summary>
    public string? BundleSku => offer?.BundleSku;

    /// <summary>The product that brings only coins; null if the offer has none.</summary>
    public string? CoinSku => offer?.CoinSku;

    /// <summary>How long the offer is sold.</summary>
    public TimeSpan SaleLength => TimeSpan.FromHours(offer?.Hours ?? 0);

    /// <summary>
    /// Keeps an offer before it is announced, and tells the catalogue what its products bring. What only the last offer
    /// has sold keeps its goods: the store may still send a purchase of it.
    /// </summary>
    public void SetOffer(OfferRow newOffer)
    {
        offer = newOffer;
        foreach (var sku in Skus)
            ProductCatalogue.Find(sku)?.SetOffer(newOffer);
    }
}
