using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A <see cref="RewardBoxWindow"/> over the map: coins fly out of it to their counter, or a new life.
/// </summary>
internal sealed class MapRewardBox(RewardBoxWindow window)
{
    /// <summary>Seconds until the box opens over the map.</summary>
    internal const float MapDelay = 0.5f;

    /// <summary>Thanks for an update of the game with coins. They are paid here, before they fly.</summary>
    /// <param name="counter">Where the coins fly to.</param>
    public IEnumerator<Wait> ShowUpdateCoins(SceneObject? counter)
    {
        const float lastFlight = 1;
        // The player's claim to the coins is deleted in the frame in which they are added, so they are paid once.
        UpdateReward.Clear();
        var coins = FirebaseController.Instance.Config.CoinsForUpdate;
        if (coins <= 0)
        {
            yield return Wait.Frame;
            window.Close();
            yield break;
        }

        Wallet.Add(coins, CoinSource.Free);
        yield return Wait.Seconds(MapDelay);
        yield return window.OpenBox();
        if (counter != null)
            yield return window.StartRoutine(SendCoins(coins, counter));
        window.HideBox();
        yield return Wait.Seconds(lastFlight);
        window.Close();
    }

    private IEnumerator<Wait> SendCoins(int count, SceneObject counter)
    {
        const int maxCoins = 30;
        const float nextCoin = 0.05f;
        for (var i = 0; i < Math.Min(count, maxCoins); i++)
        {
            if (window.CoinTemplate == null || counter == null)
                yield break;
            SendCoin(window.CoinTemplate, counter);
            yield return Wait.Seconds(nextCoin);
        }
    }

    private void SendCoin(SceneObject template, SceneObject counter)
    {
        const float time = 0.8f,
            sizeAtEnd = 0.4f;
        var coin = template.Copy(window.RewardIcons, active: true);
        var flight = coin.Add<RewardFlight>();
        flight.TimeToTravel = time;
        flight.StartAnimation(coin.Position, counter.Position);
        coin.DoScale(sizeAtEnd, time).SetEase(Ease.InQuad).OnComplete(() => coin.SetActive(false));
    }

    /// <summary>Only the box. <see cref="NewLife"/> lets the life fly out of it.</summary>
    public IEnumerator<Wait> ShowBoxOfLife()
    {
        const float pauseAfter = 0.2f;
        yield return Wait.Seconds(MapDelay);
        yield return window.OpenBox();
        window.HideBox();
        yield return Wait.Seconds(HeartFlight.FlightTime + pauseAfter);
        window.Close();
    }
}
