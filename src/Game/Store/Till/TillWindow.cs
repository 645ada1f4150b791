using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>Names the product and its price, and says plainly that no money is taken.</summary>
public sealed class TillWindow : ServiceWindow
{
    private StoreProduct product = null!;
    private Action<PurchaseEnd>? end;

    internal static void Open(StoreProduct product, Action<PurchaseEnd> end)
    {
        var window = Make<TillWindow>("Purchase");
        (window.product, window.end) = (product, end);
        window.Show();
    }

    protected override void OnCreate()
    {
        SetText("Window/txt-product", NameOf(product));
        SetText("Window/btn-pay/label", LocaleManager.Instance.GetFormattedText("txt_payButton", new TextPlaceholder("###", product.Price)));
        Object.Require("Window/img-product").Require<ImageView>().Sprite = product.Picture;
    }

    /// <summary>The store names its goods in one language; the game has names in all, one for all sizes of a box.</summary>
    private static string NameOf(StoreProduct product)
    {
        var id = "product_" + product.Id[(product.Id.LastIndexOf('.') + 1)..];
        var name = LocaleManager.Instance.GetText(id);
        if (name.Length == 0) name = LocaleManager.Instance.GetText(id.TrimEnd([.. "0123456789"]));
        return name.Length > 0 ? name : product.Name;
    }

    public void OnPay() => End(PurchaseEnd.Bought);

    public override void OnClose() => End(PurchaseEnd.Cancelled);

    private void End(PurchaseEnd how)
    {
        var told = end;
        end = null;
        Leave();
        told?.Invoke(how);
    }
}
