using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window that sells a power during a level, when the player has none left. Players with too few coins are led to
/// the shop, and from there back to this window.
/// </summary>
public sealed class LevelPowerPurchase : Component, IWindow
{
    public const string ScreenName = "PowerPurchase_Gameplay";

    internal const float CloseDelay = 0.3f;

    /// <summary>What a row of the window offers.</summary>
    /// <param name="Count">How many pieces of the power.</param>
    /// <param name="Saving">How much cheaper they are than three at a time, in percent.</param>
    private sealed record Offer(int Count, int Saving);

    /// <summary>The smallest offer. <see cref="Power.PriceOfThree"/> is for so many pieces.</summary>
    private const int PiecesInPrice = 3;

    /// <summary>Each needs a layer in PowerPurchase_Gameplay.tpl.</summary>
    private static readonly Offer[] Offers = [new(PiecesInPrice, 0), new(6, 10), new(12, 20)];

    /// <summary>Parent of the rows "layer-1" and so on.</summary>
    public SceneObject? PowerContainer;

    public TextView? Title,
        Description;

    /// <summary>The power that is sold.</summary>
    private int powerId;

    /// <summary>
    /// The player has bought, or has been sent to the shop. The window is closing and hears no more taps.
    /// </summary>
    private bool isOver;

    bool IWindow.PausesLevel => true;

    protected override void OnStart()
    {
        var id = TextOf(powerId);
        if (Title != null)
            Title.SetTextById($"txt_pwrPurchseTitle{id}");
        if (Description != null)
            Description.SetTextById($"txt_pwrPurchse{id}");
        Fill();
    }

    protected override void OnEnable() => CoinDownload.OnFetched += OnCoinsFetched;

    protected override void OnDisable()
    {
        CoinDownload.OnFetched -= OnCoinsFetched;
        if (LevelScreen.Instance == null || !LevelScreen.Instance.IsLevelRunning)
            return;
        LevelScreen.Instance.ShowPowerPanel();
        HintFinder.ResumeHints();
    }

    // ---- Buying ----

    public void OnBuyButtonClick(Button button)
    {
        if (isOver || !InputController.IsInputEnabled)
            return;
        if (OfferOf(button) is not { } offer || PriceOf(offer) is not { } price)
            return;
        GameUIController.Instance.OnButtonTap(button);
        InputController.Instance.DisableInputFor(ButtonTaps.TapTime);
        isOver = true;
        if (Wallet.Spend(price, updatesCloud: true))
            DeliverPurchase(offer, price);
        else
            ShopDetour.Start(powerId, Open);
    }

    /// <summary>Gives the powers in the frame in which they were paid, so that both are saved together.</summary>
    private void DeliverPurchase(Offer offer, int price)
    {
        OwnedPowers.Add(powerId, offer.Count);
        NewestLevelCounts.AddCoinsSpent(price);
        NewPowers.ShowBought(powerId);
        Analytics.Instance.LogPowerPurchase(powerId, price);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnCloseClick(Button button)
    {
        if (!isOver)
            this.CloseWithTap(button);
    }

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>Opens the window for this power, which it shows from its first frame on.</summary>
    public static void Open(int id)
    {
        var window = ScreenStack.Instance.OpenScreen(ScreenName);
        if (window != null && window.Get<LevelPowerPurchase>() is { } offer)
            offer.powerId = id;
    }

    // ---- The rows with the offers ----

    /// <summary>The cloud has told how many coins the player has.</summary>
    private void OnCoinsFetched() => Fill();

    private void Fill()
    {
        if (PowerContainer == null)
            return;
        foreach (var (place, offer) in Offers.Index())
        {
            var row = PowerContainer.Find("layer-" + TextOf(place + 1));
            if (row == null)
                continue;
            var price = PriceOf(offer);
            row.SetActive(price is not null);
            if (price is { } coins)
                FillRow(row, offer, coins);
        }
    }

    private void FillRow(SceneObject row, Offer offer, int price)
    {
        row.Require("img-power").Require<ImageView>().Sprite = "power-" + TextOf(powerId);
        row.Require("power_count").Require<TextView>().Text = "x" + TextOf(offer.Count);
        row.Require("btn-buy/coin_count").Require<TextView>().Text = TextOf(price);
        row.ShowPart("img-offer", offer.Saving > 0);
        row.Require("img-offer/txt_offer")
            .Require<TextView>()
            .SetFormattedTextById("txt_offerSave", TextOf(offer.Saving));
    }

    private static string TextOf(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>The template calls the row around a button "layer-1", "layer-2" or "layer-3".</summary>
    private static Offer? OfferOf(Button button)
    {
        var rowNumber = button.Object.Parent!.Name.Split('-')[^1].ToIntOrDefault(0);
        return Offers.ElementAtOrDefault(rowNumber - 1);
    }

    /// <summary>In coins; null if the window has not been told a power.</summary>
    private int? PriceOf(Offer offer)
    {
        // Larger offers cost as much for each piece, less what is saved.
        var fullPrice = Power.Of(powerId)?.PriceOfThree * offer.Count / PiecesInPrice;
        return fullPrice * (100 - offer.Saving) / 100;
    }
}
