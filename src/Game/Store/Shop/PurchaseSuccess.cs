using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Thanks for a purchase or a clip: the coins that are on the way fly out of a gift into the counter. All of it is the player's already.</summary>
public sealed class PurchaseSuccess : Component, IWindow
{
    private const float FirstPause = 0.8f, NextThing = 0.1f, FlightTime = 0.8f;
    private const int Coins = 7;

    /// <summary>What was bought. Whoever opens it sets this.</summary>
    public string ProductId = "";

    /// <summary>Where the coins land.</summary>
    public SceneObject? purse;

    public TextView? txtHeader, txtGoods, txtButtonText;

    /// <summary>The gift, with its parts "closed" and "open", and the coin that is copied.</summary>
    public SceneObject? gift, coin;

    /// <summary>For those who are free of advertising now.</summary>
    public SceneObject? noAds;

    public string rewardSound = "", coinCollectSound = "";

    int IWindow.Order => 6;

    protected override void OnStart()
    {
        Analytics.Instance.LogScreenName("purchase_success");
        var product = InAppDataManager.Instance.GetSkuDataForKey(ProductId);
        var isAdRemoval = ProductId == AdRemoval.Product;
        var coins = GameCurrency.CoinsInFlight;
        if (txtHeader != null) txtHeader.setTextWithID(product is null ? "txt_congratulations" : "txt_thank_you", false);
        if (txtButtonText != null) txtButtonText.setTextWithID(product is null ? "txt_great" : "ok", false);
        if (txtGoods != null) txtGoods.Text = product is null || isAdRemoval ? Got(coins) : Selling.Describe(product);
        if (noAds != null) noAds.SetActive(isAdRemoval);
        List<string> things = [.. Enumerable.Repeat(PurchaseRewards.Coins, coins > 0 ? Math.Min(coins, Coins) : 0)];
        if (product is { IsBundle: true }) things.AddRange(product.purchaserewardsdata.Select(one => one.rewardtype).Where(type => type is not (PurchaseRewards.Coins or PurchaseRewards.HoursOfLives)));
        StartRoutine(StartRewardAnimation(things, coins));
    }

    /// <summary>Whoever does not wait for the coins has them all the same.</summary>
    protected override void OnDisable() => GameCurrency.CoinsInFlight = 0;

    internal static string Got(int coins) =>
        LocaleManager.instance.GetFormattedTextFromID(coins == 1 ? "txtYouGotFreeCoins1" : "txtYouGotFreeCoins", new TextFormation("###", Selling.Count(coins)));

    private IEnumerator<Wait> StartRewardAnimation(List<string> things, int coins)
    {
        yield return Wait.Seconds(FirstPause);
        Object.audio_playOneShot(rewardSound);
        if (gift != null)
        {
            gift.ShowPart("closed", false);
            gift.ShowPart("open", true);
            Tween.RestartAll(gift, "Open");
        }

        var landed = 0;
        foreach (var thing in things)
        {
            if (coin == null || purse == null) yield break;
            var flying = coin.Copy(coin.Parent, active: true);
            flying.Require<ImageView>().Sprite = thing;
            var flight = flying.Add<SlerpTest2>();
            flight.timeToTravel = FlightTime;
            flight.startAnimation(flying.Position, purse.Position);
            flying.DoScale(new Vector3(0.6f, 0.6f, 1), FlightTime).SetEase(Ease.InQuad).OnComplete(() =>
            {
                flying.SetActive(false);
                if (thing != PurchaseRewards.Coins) return;
                landed++;
                Object.audio_playOneShot(coinCollectSound);
                GameCurrency.CoinsInFlight = coins - (coins * landed / Math.Min(coins, Coins));
            });
            yield return Wait.Seconds(NextThing);
        }
    }

    public void OnOKPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnClose));

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
