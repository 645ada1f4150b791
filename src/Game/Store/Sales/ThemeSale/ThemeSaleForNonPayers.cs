namespace Pelloria.Game;

/// <summary>The season's sale for players who have never paid: all of them are offered the same coins.</summary>
public sealed class ThemeSaleForNonPayers : ThemeSale
{
    private const string Product = "com.talmesh.pelloria.specialthemenonpaying";

    /// <summary>Id of a text with "###" where the number of coins belongs. A template may choose another one.</summary>
    public string CoinsTextId = "txt_coins_TB";

    protected override bool ClosesAfterFailure => true;

    protected override void OnEnable()
    {
        base.OnEnable();
        if (ProductCatalogue.Find(Product) is not { } product)
            return;
        Show(product);
        if (View != null && View.CoinsText != null)
            View.CoinsText.SetFormattedTextById(CoinsTextId, ProductTexts.FormatCount(product.Coins));
    }

    protected override void Report() => ReportVisit(OpenedFrom, BoughtName, "ThemeSale NonPaying");
}
