using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets coins and powers fly out of a gift to the counter of coins. They are the player's already, but the counter
/// leaves the coins out until they have landed: see <see cref="CoinLabel.CoinsInFlight"/>.
/// </summary>
public sealed class FlyingRewards : Component
{
    private const float FirstPause = 0.8f,
        PauseBetweenPictures = 0.1f,
        FlightTime = 0.8f;

    /// <summary>Everything shrinks to this share of its size while it flies.</summary>
    private const float SizeAtLanding = 0.6f;

    /// <summary>
    /// So many coins are seen flying, or fewer if the player gets fewer. Each stands for its share: if the player gets
    /// 70 coins, the counter rises by 10 whenever one lands.
    /// </summary>
    private const int MaxFlyingCoins = 7;

    /// <summary>The parts "closed" and "open" show the gift before and after.</summary>
    public SceneObject? Gift;

    /// <summary>The hidden coin that is copied for everything that flies.</summary>
    public SceneObject? Coin;

    /// <summary>Where everything lands.</summary>
    public SceneObject? Purse;

    public string RewardSound = "",
        CoinCollectSound = "";

    /// <param name="coins">How many coins the player gets.</param>
    /// <param name="powers">The powers that the player gets, by the names of their pictures.</param>
    internal void Play(int coins, IEnumerable<string> powers) => StartRoutine(FlyOneByOne(coins, powers.ToList()));

    /// <summary>If the player closes the window early, the counter shows all coins at once.</summary>
    protected override void OnDisable() => CoinLabel.CoinsInFlight = 0;

    private IEnumerator<Wait> FlyOneByOne(int coins, List<string> powers)
    {
        yield return Wait.Seconds(FirstPause);
        Object.PlaySound(RewardSound);
        if (Gift != null)
            OpenGift(Gift);
        if (Coin == null || Purse == null)
            yield break;

        var flyingCoins = Math.Clamp(coins, 0, MaxFlyingCoins);
        var landedCoins = 0;
        for (var i = 0; i < flyingCoins; i++)
        {
            Fly(PurchaseReward.Coins, Coin, Purse, landed: () =>
            {
                landedCoins++;
                ShowLanded(coins * landedCoins / flyingCoins, coins);
            });
            yield return Wait.Seconds(PauseBetweenPictures);
        }

        foreach (var power in powers)
        {
            Fly(power, Coin, Purse, landed: null);
            yield return Wait.Seconds(PauseBetweenPictures);
        }
    }

    private void ShowLanded(int landed, int all)
    {
        Object.PlaySound(CoinCollectSound);
        CoinLabel.CoinsInFlight = all - landed;
    }

    private static void OpenGift(SceneObject gift)
    {
        gift.ShowPart("closed", false);
        gift.ShowPart("open", true);
        Tween.RestartAll(gift, "Open");
    }

    /// <param name="picture">What the copy of the coin shows.</param>
    private static void Fly(string picture, SceneObject coin, SceneObject purse, Action? landed)
    {
        var flying = coin.Copy(coin.Parent, active: true);
        flying.Require<ImageView>().Sprite = picture;
        var flight = flying.Add<RewardFlight>();
        flight.TimeToTravel = FlightTime;
        flight.StartAnimation(flying.Position, purse.Position);
        flying
            .DoScale(new Vector3(SizeAtLanding, SizeAtLanding, 1), FlightTime)
            .SetEase(Ease.InQuad)
            .OnComplete(() =>
            {
                flying.SetActive(false);
                landed?.Invoke();
            });
    }
}
