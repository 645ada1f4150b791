using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The season's sale as it opens by itself, on the map and over the shop. It sells one product: coins or a bundle, by
/// chance.
/// </summary>
public sealed class ThemeSalePopup : TieredSale
{
    /// <summary>Paying players get it, too: the template's name is older than that.</summary>
    internal const string Template = "ThemeSale_nonPaying_1";

    /// <summary>How near the window lies: in front of the shop.</summary>
    private const int DepthOverShop = -3000;

    /// <summary>The window sells a bundle, not coins.</summary>
    private bool isBundle;

    protected override bool IsPopup => true;

    public static bool IsDue => IsOpen && !SalePopupLimit.IsReached;

    /// <param name="place">The window below, as reports name it.</param>
    public static void OpenOver(string place)
    {
        if (ScreenStack.Instance.OpenScreen(Template) is not { } window)
            return;
        window.AnchoredPosition3 = new Vector3(0, 0, DepthOverShop);
        if (window.Get<ThemeSalePopup>() is { } sale)
            sale.OpenedFrom = place;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        SalePopupLimit.CountShown();
        isBundle = Chance.Range(0, 2) == 1;
        Show(Products.Find(one => one.IsBundle == isBundle));
    }

    protected override void Report()
    {
        var player = Payers.IsPayingUser ? "Paying" : "NonPaying";
        var goods = isBundle ? "Bundle" : "Coin";
        ReportVisit(OpenedFrom, BoughtName, $"ThemeSale {player} {goods}");
    }
}
