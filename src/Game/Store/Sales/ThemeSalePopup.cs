using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The season's sale as it opens by itself, on the map and over the shop. It sells one product: coins or a bundle, by
/// chance.
/// </summary>
public sealed class ThemeSalePopup : TieredSale
{
    /// <summary>Depth at which the window lies over the shop.</summary>
    private const int TopOrder = -3000;

    private bool isBundle;

    protected override bool IsPopup => true;

    /// <summary>How many sales and offers have been shown since the game was started.</summary>
    private static int shownSales;

    /// <summary>
    /// When so many have been shown, no sale opens by itself until the game is started anew. The makers can change it.
    /// </summary>
    public static int MostShown { get; private set; } = 2;

    public static bool IsDue => IsOpen && shownSales < MostShown;

    public static void Limit(int mostShown) => MostShown = mostShown;

    /// <summary>A sale or a personal offer has been shown.</summary>
    public static void CountShown() => shownSales++;

    /// <param name="place">The window below, as reports name it.</param>
    public static void OpenOver(string place)
    {
        if (ScreenStack.Instance.OpenScreen("ThemeSale_nonPaying_1") is not { } window)
            return;
        window.AnchoredPosition3 = new Vector3(0, 0, TopOrder);
        if (window.Get<ThemeSalePopup>() is { } sale)
            sale.LastScreen = place;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        CountShown();
        isBundle = PayingPlayers.PicksBundle();
        Show(Products.Find(one => one.IsBundle == isBundle));
    }

    protected override void OnBought(string sku)
    {
        base.OnBought(sku);
        // This entry does nothing but take one turn of the map's queue.
        if (MapScreen.Instance != null)
            MapController.Enqueue(
                new MapQueueEntry(
                    nameof(MapController.TakeTurn),
                    false,
                    PopupPriority.RuntimeCondition,
                    typeof(MapController),
                    []
                )
            );
    }

    protected override void Report()
    {
        var player = Payers.IsPayingUser ? "Paying" : "NonPaying";
        var goods = isBundle ? "Bundle" : "Coin";
        ReportVisit(OpenedFrom, BoughtType, $"ThemeSale {player} {goods}");
    }
}
