using System.Globalization;
using Pelloria.Engine;
using Field = Pelloria.Game.UserProfile.UpdatedLevelDataField;

namespace Pelloria.Game;

/// <summary>Sells a power of which none is left. It does not arm it. Who has too few coins comes back here from the shop.</summary>
public sealed class PowerPurchase_Gameplay : Component, IWindow
{
    public const string ScreenName = "PowerPurchase_Gameplay";

    private const float CloseDelay = 0.3f;

    /// <summary>Pieces of an offer, and how much cheaper they are, in percent.</summary>
    private static readonly (int Count, int Saving)[] Offers = [(3, 0), (6, 10), (12, 20)];

    /// <summary>The power that is sold.</summary>
    public int Power_Id;

    /// <summary>Parent of the rows "layer-1" and so on.</summary>
    public SceneObject? PowerContainer;

    public TextView? Title, Description;

    /// <summary>"1:42" for each power: three pieces of it for so many coins.</summary>
    public List<string> powerData = [];

    private bool isOver;

    bool IWindow.HoldsLevel => true;

    protected override void OnStart()
    {
        var id = Power_Id.ToString(CultureInfo.InvariantCulture);
        if (Title != null) Title.setTextWithID($"txt_pwrPurchseTitle{id}", true);
        if (Description != null) Description.setTextWithID($"txt_pwrPurchse{id}", true);
        Fill();
    }

    protected override void OnEnable() => DataBaseManager.OnUserGoldDetailFetched += OnUserGoldReceived;

    protected override void OnDisable()
    {
        DataBaseManager.OnUserGoldDetailFetched -= OnUserGoldReceived;
        if (GamePlayUI.instance == null || !GamePlayUI.instance.isGamePlay) return;
        GamePlayUI.instance.ShowPowerPanel();
        MatchIndicator.ResumeHints();
    }

    public void OnBuyButtonClick(Button button)
    {
        if (isOver || !InputController.canInput) return;
        var layer = button.Object.Parent!.Name.Split('-')[^1].TryParseInt(0);
        if (PriceOf(layer) is not { } price) return;
        GameUIController.instance.OnButtonTap(button, GameUIController.ButtonTypes.Green_button_type_1, true);
        InputController.instance.DisableInputForDelay(0.5f);
        isOver = true;
        // Coins and powers change in one frame, so they are on disk together.
        if (!UserProfile.DeductCurrency(price, shouldUpdateAWS: true))
        {
            var id = Power_Id;
            ShopScreen.OpenForPower(id, Open);
            return;
        }

        var profile = UserProfile.instance;
        profile.SetPowerCount(Power_Id, profile.GetPowerCount(Power_Id) + Offers[layer - 1].Count);
        profile.UpdateLevelField(Field.TotalCoinsSpend, price);
        if (GamePlayUI.instance != null && GamePlayUI.instance.isGamePlay) GamePlayUI.instance.setGamePowerTextCount(Power_Id, isfromPurchse: true);
        Analytics.Instance.LogSpecurrencyForPowers(Power_Id, price);
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnCloseClick(Button button)
    {
        if (!isOver) this.CloseWithTap(button, nameof(OnClose));
    }

    public void OnClose() => StackManager.instance.Close(Object);

    /// <summary>Offers a power to the player.</summary>
    public static void Open(int id)
    {
        var window = StackManager.instance.SpawnUIScreen(ScreenName, doRequireLoading: false, 0.5f);
        if (window != null && window.Get<PowerPurchase_Gameplay>() is { } offer) offer.Power_Id = id;
    }

    /// <summary>The balance may have changed elsewhere; only the player buys.</summary>
    private void OnUserGoldReceived(bool isDone) => Fill();

    private void Fill()
    {
        for (var layer = 1; layer <= Offers.Length; layer++)
        {
            if (PowerContainer == null || PowerContainer.Find("layer-" + layer.ToString(CultureInfo.InvariantCulture)) is not { } row) continue;
            row.SetActive(PriceOf(layer) is not null);
            if (PriceOf(layer) is not { } price) continue;
            var (count, saving) = Offers[layer - 1];
            row.Require("img-power").Require<ImageView>().Sprite = "power-" + Power_Id.ToString(CultureInfo.InvariantCulture);
            row.ShowPart("img-offer", saving > 0);
            row.Require("img-offer/txt_offer").Require<TextView>()
                .setFormattedTextWithID("txt_offerSave", new TextFormation("###", saving.ToString(CultureInfo.InvariantCulture)));
            row.Require("power_count").Require<TextView>().Text = "x" + count.ToString(CultureInfo.InvariantCulture);
            row.Require("btn-buy/coin_count").Require<TextView>().Text = price.ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>None for a row without an offer.</summary>
    private int? PriceOf(int layer)
    {
        var start = Power_Id.ToString(CultureInfo.InvariantCulture) + ":";
        if (layer < 1 || layer > Offers.Length || powerData.Find(one => one.StartsWith(start, StringComparison.Ordinal)) is not { } offer) return null;
        var (count, saving) = Offers[layer - 1];
        return offer[start.Length..].TryParseInt(0) * count / Offers[0].Count * (100 - saving) / 100;
    }
}
