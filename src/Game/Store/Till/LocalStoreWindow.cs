using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Asks whether the player wants to buy a product. It shows the price, and says plainly that no money is taken.
/// </summary>
public sealed class LocalStoreWindow : ServiceWindow
{
    private StoreProduct product = null!;

    /// <summary>Hears how it ended; null once it has.</summary>
    private Action<PurchaseResult>? ended;

    internal static void Open(StoreProduct product, Action<PurchaseResult> ended)
    {
        var window = Create<LocalStoreWindow>("Purchase");
        (window.product, window.ended) = (product, ended);
        window.Show();
    }

    protected override void OnCreate()
    {
        SetText("Window/txt-product", NameOf(product));
        SetText(
            "Window/btn-pay/label",
            LocaleManager.Instance.GetFormattedText("txt_payButton", new TextPlaceholder("###", product.Price))
        );
        Object.Require("Window/img-product").Require<ImageView>().Sprite = product.Picture;
    }

    /// <summary>
    /// The name in the player's language. Its text id is "product_" and the last word of the product's id, with its
    /// number or without it: "product_coins3", and "product_springbundle" for "springbundle2". If there is no such
    /// text, it is the name in the store, which has only one language.
    /// </summary>
    private static string NameOf(StoreProduct product)
    {
        var id = "product_" + product.Id[(product.Id.LastIndexOf('.') + 1)..];
        var name = LocaleManager.Instance.GetText(id);
        if (name.Length == 0)
            name = LocaleManager.Instance.GetText(id.TrimEnd([.. "0123456789"]));
        return name.Length > 0 ? name : product.Name;
    }

    public void OnPay() => End(PurchaseResult.Bought);

    public override void OnClose() => End(PurchaseResult.Cancelled);

    private void End(PurchaseResult how)
    {
        // A second tap may come while the window leaves.
        var listener = ended;
        ended = null;
        Close();
        listener?.Invoke(how);
    }
}
