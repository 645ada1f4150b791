using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A box opens over the screen, and what it holds flies to where it belongs: to a counter of the map, onto the board,
/// or to the button of a power. The code that opens this window also runs one of its Show routines, which closes it at
/// the end. Until then the input is shut.
/// </summary>
public sealed class RewardBoxWindow : Component, IWindow
{
    /// <summary>Seconds that the box takes to open.</summary>
    private const float OpeningTime = 0.85f;

    /// <summary>Seconds in which the box shrinks, while its reward flies away.</summary>
    internal const float FlightTime = 0.4f;

    /// <summary>Has a hidden picture for each reward, named after its <see cref="GameRewardType"/>.</summary>
    public SceneObject? RewardIcons;

    /// <summary>Copied for every coin.</summary>
    public SceneObject? CoinTemplate;

    /// <summary>The box itself, with the rays behind it.</summary>
    public SceneObject? GiftAnimation;

    public string BoxSound = "";

    bool IWindow.HoldsLevel => true;

    /// <summary>A routine of the level's screen goes on if the window has been closed meanwhile.</summary>
    private bool IsGone => this == null;

    protected override void OnEnable() => InputController.Instance.DisableInput();

    protected override void OnDisable()
    {
        if (InputController.HasInstance)
            InputController.Instance.EnableInput();
    }

    public static RewardBoxWindow? Open()
    {
        var window = ScreenStack.Instance.OpenScreen("RewardsCommonPopup");
        return window == null ? null : window.Get<RewardBoxWindow>();
    }

    // ---- Over the board ----

    /// <inheritdoc cref="LevelRewardBox.ShowMoves"/>
    public IEnumerator<Wait> ShowMoves() => new LevelRewardBox(this).ShowMoves();

    /// <inheritdoc cref="LevelRewardBox.ShowPower"/>
    public IEnumerator<Wait> ShowPowerReward(GameRewardType power, SceneObject target, bool landsOnCorner) =>
        new LevelRewardBox(this).ShowPower(power, target, landsOnCorner);

    // ---- On the map ----

    /// <summary>Thanks for an update of the game with coins. They are paid here, before they fly.</summary>
    /// <param name="counter">Where the coins fly to.</param>
    public IEnumerator<Wait> ShowUpdateCoins(SceneObject? counter)
    {
        const int mostCoins = 30;
        const float delay = 0.5f,
            nextCoin = 0.05f,
            lastFlight = 1;
        UpdateReward.Forget();
        var coins = FirebaseController.Instance.Config.CoinsForUpdate;
        if (coins <= 0)
        {
            yield return Wait.Frame;
            Close();
            yield break;
        }

        Wallet.Add(coins, CoinSource.Free);
        yield return Wait.Seconds(delay);
        yield return OpenBox();
        for (var i = 0; i < Math.Min(coins, mostCoins); i++)
        {
            if (IsGone || CoinTemplate == null || counter == null)
                break;
            SendCoin(CoinTemplate, counter);
            yield return Wait.Seconds(nextCoin);
        }

        PutBoxAway();
        yield return Wait.Seconds(lastFlight);
        Close();
    }

    private void SendCoin(SceneObject template, SceneObject counter)
    {
        const float time = 0.8f,
            sizeAtEnd = 0.4f;
        var coin = template.Copy(RewardIcons, active: true);
        var flight = coin.Add<RewardFlight>();
        flight.TimeToTravel = time;
        flight.StartAnimation(coin.Position, counter.Position);
        coin.DoScale(sizeAtEnd, time).SetEase(Ease.InQuad).OnComplete(() => coin.SetActive(false));
    }

    /// <summary>Only the box. <see cref="NewLife"/> lets the life fly out of it.</summary>
    public IEnumerator<Wait> ShowBoxOfLife()
    {
        const float delay = 0.5f,
            heartFlight = 1;
        yield return Wait.Seconds(delay);
        yield return OpenBox();
        PutBoxAway();
        yield return Wait.Seconds(heartFlight);
        Close();
    }

    // ---- The box ----

    internal Wait OpenBox()
    {
        Object.PlaySound(BoxSound);
        if (GiftAnimation != null)
            GiftAnimation.SetActive(true);
        return Wait.Seconds(OpeningTime);
    }

    /// <summary>The empty box shrinks as its reward sets out.</summary>
    internal void PutBoxAway()
    {
        if (!IsGone && GiftAnimation != null)
            GiftAnimation.DoScale(0, FlightTime).SetEase(Ease.InBack);
    }

    /// <summary>
    /// After a lost level, the offer to play on takes the window off the stack, so that the board is the screen on top.
    /// Closing needs it there.
    /// </summary>
    internal void Close()
    {
        if (IsGone)
            return;
        if (!ScreenStack.Instance.OpenScreens.Contains(Object))
            ScreenStack.Instance.PushScreen(Object);
        ScreenStack.Instance.Close(Object);
    }
}
