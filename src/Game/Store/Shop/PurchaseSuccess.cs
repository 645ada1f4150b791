using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Thanks for a purchase or a clip: the coins that are on the way fly out of a gift into the counter. All of it is the player's already.</summary>
public sealed class PurchaseSuccess : Component, IWindow
{
    private const float FirstPause = 0.8f, NextThing = 0.1f, FlightTime = 0.8f;
    private const int Coins = 7;

    /// <summary>What was bought; empty for a clip.</summary>
    private string productId = "";

    /// <summary>Where the coins land.</summary>
    public SceneObject? Purse;

    public TextView? HeaderText, GoodsText, ButtonText;

    /// <summary>The gift, with its parts "closed" and "open", and the coin that is copied.</summary>
    public SceneObject? Gift, Coin;

    /// <summary>For those who are free of advertising now.</summary>
    public SceneObject? NoAdsSign;

    public string RewardSound = "", CoinCollectSound = "";

    int IWindow.Order => 6;

    internal static void Open(string productId = "")
    {
        var window = ScreenStack.Instance.OpenScreen(ScreenNames.PurchaseSuccess);
        if (window == null) return;
        window.GetOrAdd<PurchaseSuccess>().productId = productId;
        window.AnchoredPosition3 = new Vector3(0, 0, -3000);
    }

    protected override void OnStart()
    {
        Analytics.Instance.LogScreen("purchase_success");
        var product = PurchaseManager.Instance.FindProduct(productId);
        var isAdRemoval = productId == AdRemoval.Product;
        var coins = CoinLabel.CoinsInFlight;
        if (HeaderText != null) HeaderText.SetTextById(product is null ? "txt_congratulations" : "txt_thank_you");
        if (ButtonText != null) ButtonText.SetTextById(product is null ? "txt_great" : "ok");
        if (GoodsText != null) GoodsText.Text = product is null || isAdRemoval ? Got(coins) : Selling.Describe(product);
        if (NoAdsSign != null) NoAdsSign.SetActive(isAdRemoval);
        List<string> things = [.. Enumerable.Repeat(PurchaseReward.Coins, coins > 0 ? Math.Min(coins, Coins) : 0)];
        if (product is { IsBundle: true }) things.AddRange(product.Rewards.Select(one => one.Kind).Where(type => type is not (PurchaseReward.Coins or PurchaseReward.HoursOfLives)));
        StartRoutine(StartRewardAnimation(things, coins));
    }

    /// <summary>Whoever does not wait for the coins has them all the same.</summary>
    protected override void OnDisable() => CoinLabel.CoinsInFlight = 0;

    internal static string Got(int coins) =>
        LocaleManager.Instance.GetFormattedText(coins == 1 ? "txtYouGotFreeCoins1" : "txtYouGotFreeCoins", new TextPlaceholder("###", Selling.FormatCount(coins)));

    private IEnumerator<Wait> StartRewardAnimation(List<string> things, int coins)
    {
        yield return Wait.Seconds(FirstPause);
        Object.PlaySound(RewardSound);
        if (Gift != null)
        {
            Gift.ShowPart("closed", false);
            Gift.ShowPart("open", true);
            Tween.RestartAll(Gift, "Open");
        }

        var landed = 0;
        foreach (var thing in things)
        {
            if (Coin == null || Purse == null) yield break;
            var flying = Coin.Copy(Coin.Parent, active: true);
            flying.Require<ImageView>().Sprite = thing;
            var flight = flying.Add<RewardFlight>();
            flight.TimeToTravel = FlightTime;
            flight.StartAnimation(flying.Position, Purse.Position);
            flying.DoScale(new Vector3(0.6f, 0.6f, 1), FlightTime).SetEase(Ease.InQuad).OnComplete(() =>
            {
                flying.SetActive(false);
                if (thing != PurchaseReward.Coins) return;
                landed++;
                Object.PlaySound(CoinCollectSound);
                CoinLabel.CoinsInFlight = coins - (coins * landed / Math.Min(coins, Coins));
            });
            yield return Wait.Seconds(NextThing);
        }
    }

    public void OnOkPressed(Button button) => this.Tap(button, nameof(OnClose));

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
