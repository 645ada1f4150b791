using System.Globalization;
using Pelloria.Engine;
using Field = Pelloria.Game.UserProfile.UpdatedLevelDataField;

namespace Pelloria.Game;

/// <summary>Sells three pieces of one power for coins. Players with too few coins come back here from the shop.</summary>
public sealed class PowerPurchase : Component, IWindow
{
    private const float CloseDelay = 0.3f;
    private const int PowerCountToAdd = 3;

    public int Power_Id;

    public ImageView? picture;
    public TextView? txtCount, CoinTex;

    private bool isOver;

    private int Price => Power.Of(Power_Id)?.PriceOfThree ?? Power.DefaultPriceOfThree;

    bool IWindow.HoldsLevel => true;

    /// <summary>Offers a power to the player.</summary>
    public static void Open(int id)
    {
        if (StackManager.instance.SpawnUIScreen(nameof(PowerPurchase)) is { } window && window.Get<PowerPurchase>() is { } offer) offer.Power_Id = id;
    }

    protected override void OnStart()
    {
        if (picture != null) picture.Sprite = "power-" + Power_Id.ToString(CultureInfo.InvariantCulture);
        if (txtCount != null) txtCount.Text = "x" + PowerCountToAdd.ToString(CultureInfo.InvariantCulture);
        if (CoinTex != null) CoinTex.Text = Price.ToString(CultureInfo.InvariantCulture);
    }

    public void OnBuyButtonClick(Button button)
    {
        if (isOver || !this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1)) return;
        isOver = true;
        var profile = UserProfile.instance;
        // Coins and powers change in one frame, so they are on disk together.
        if (!UserProfile.DeductCurrency(Price, enableLoading: true))
        {
            var id = Power_Id;
            ShopScreen.OpenForPower(id, Open);
            return;
        }

        profile.SetPowerCount(Power_Id, profile.GetPowerCount(Power_Id) + PowerCountToAdd);
        profile.UpdateLevelField(Field.TotalCoinsSpend, Price);
        if (GamePlayUI.instance != null && GamePlayUI.instance.isGamePlay) GamePlayUI.instance.setGamePowerTextCount(Power_Id, isfromPurchse: true);
        if (Stage.Current.FindFirst<BoostScreen>() is { } boosts && boosts != null && boosts.Object.ActiveInTree) boosts.GetPowerData();
        CallLater(nameof(OnClose), CloseDelay);
    }

    public void OnCloseClick(Button button)
    {
        if (!isOver) this.CloseWithTap(button, nameof(OnClose));
    }

    public void OnClose() => StackManager.instance.Close(Object);

    void IWindow.OnClosed() => MatchIndicator.ResumeHints();
}
