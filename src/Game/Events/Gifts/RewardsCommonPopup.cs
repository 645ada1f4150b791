using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A box opens over the screen, and what it holds flies to where it belongs: to a counter of the map, onto the board, or to a
/// power. Who opens it runs one of the three flows on a component of its own. The input is shut until it has closed.
/// </summary>
public sealed class RewardsCommonPopup : Component, IWindow
{
    private const float BoxTime = 0.85f, Rise = 1.5f, Rising = 0.5f, Shown = 0.7f, Flying = 0.4f, NextCoin = 0.05f, CoinFlight = 0.8f;
    private const int MostCoins = 30, Moves = 3;

    /// <summary>Has a hidden picture for each thing, named after its kind.</summary>
    public SceneObject? powerContainer;

    /// <summary>Copied for every coin.</summary>
    public SceneObject? coinObj;

    public SceneObject? giftAnimation;
    public string boxAnimSound = "";

    bool IWindow.HoldsLevel => true;

    protected override void OnEnable() => InputController.instance.DisableInput();

    protected override void OnDisable()
    {
        if (InputController.HasInstance) InputController.instance.EnableInput();
    }

    public static RewardsCommonPopup? Open()
    {
        var window = StackManager.instance.SpawnUIScreen(nameof(RewardsCommonPopup));
        return window == null ? null : window.Get<RewardsCommonPopup>();
    }

    // ---- On the map ----

    /// <summary>Coins are the player's before they fly; a life is added by who opens this.</summary>
    public IEnumerator<Wait> StartRewardsAnimationForEpisode(GameRewardType rewardToGive, SceneObject? endPoint)
    {
        var coins = rewardToGive == GameRewardType.Coin ? FirebaseController.Instance.remoteConfig.gameupdate_coin : 0;
        if (rewardToGive == GameRewardType.Coin) Settings.Delete(GameUpdateScreen.OldVersionKey);
        if (rewardToGive == GameRewardType.Coin && coins <= 0)
        {
            yield return Wait.Frame;
            Close();
            yield break;
        }

        if (coins > 0) UserProfile.AddCurrency(coins, goldType: "Free");
        yield return Wait.Seconds(0.5f);
        yield return OpenBox();
        for (var i = 0; i < Math.Min(coins, MostCoins); i++)
        {
            if (this == null || coinObj == null || endPoint == null) break;
            var coin = coinObj.Copy(powerContainer, active: true);
            var flight = coin.Add<SlerpTest2>();
            flight.timeToTravel = CoinFlight;
            flight.startAnimation(coin.Position, endPoint.Position);
            coin.DoScale(0.4f, CoinFlight).SetEase(Ease.InQuad).OnComplete(() => coin.SetActive(false));
            yield return Wait.Seconds(NextCoin);
        }

        PutBoxAway();
        yield return Wait.Seconds(1);
        Close();
    }

    // ---- In a level ----

    /// <summary>A special flies onto a cell, or three moves to their counter.</summary>
    public IEnumerator<Wait> StartRewardsAnimationForGamePlay(GameRewardType rewardToGive, BlockManager? b, int candyNo, bool isStripe)
    {
        yield return Wait.Seconds(1);
        yield return OpenBoxOverBoard();
        if (rewardToGive == GameRewardType.ThreeMove && GamePlayUI.instance != null) yield return GamePlayUI.instance.StartRoutine(SendMoves());
        else if (IconOf(rewardToGive) is { } icon && PowerOf(rewardToGive, isStripe) is { } power && b?._Candy is { } sweet)
        {
            icon.SetActive(true);
            icon.DoScale(1, Rising).SetEase(Ease.OutSine);
            icon.GetOrAdd<SlerpTrophyTrail>().startAnimation(icon.Position, sweet.Position with { Z = -5 }, b, power, candyNo, true);
            PutBoxAway();
            yield return Wait.Seconds(1);
        }

        Close();
    }

    private static int? PowerOf(GameRewardType kind, bool isStripe) => kind switch
    {
        GameRewardType.Rainbow => PowerType.ColourBomb,
        GameRewardType.BombStripe => isStripe ? PowerType.StripeUp : PowerType.Wrapper,
        _ => null,
    };

    private IEnumerator<Wait> SendMoves()
    {
        var screen = GamePlayUI.instance;
        if (screen != null) screen.Darken();
        if (IconOf(GameRewardType.ThreeMove) is { } icon && screen != null && screen.txtMoves != null)
        {
            icon.Require<ImageView>().Sprite = BoostScreen.PictureOfMoves(GamePlayUI.IsTimed);
            yield return StartRoutine(Send(icon, 1.5f, screen.txtMoves.Object.Position + new Vector3(0, 0.4f, -10)));
        }

        // Whatever became of the show: a clip has paid for them.
        if (GamePlay.instance != null) GamePlay.instance.TimesAndMoves.CreditMoves(Moves);
        if (screen != null && screen.txtMoves != null) ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: screen.txtMoves.Object.Position with { Z = -8 });
        if (screen != null && screen.BlackBG != null) screen.BlackBG.FadeOutAlpha(0.2f, 0, DestroyBlackBg: false);
    }

    /// <param name="b">The button of the power.</param>
    /// <param name="shouldUpdatePosition">Lands on the button's upper right corner.</param>
    public IEnumerator<Wait> StartRewardsAnimationForFreePowers(GameRewardType rewardToGive, SceneObject b, bool shouldUpdatePosition)
    {
        yield return Wait.Seconds(1);
        yield return OpenBoxOverBoard();
        if (IconOf(rewardToGive) is { } icon && b != null)
            yield return StartRoutine(Send(icon, 1, b.Position + new Vector3(shouldUpdatePosition ? 0.3f : 0, shouldUpdatePosition ? 0.4f : 0, -10)));
        Close();
    }

    // ---- What all flows share ----

    private Wait OpenBox()
    {
        Object.audio_playOneShot(boxAnimSound);
        if (giftAnimation != null) giftAnimation.SetActive(true);
        return Wait.Seconds(BoxTime);
    }

    private Wait OpenBoxOverBoard()
    {
        Object.Position = GamePlay.PlayCentre with { Z = Object.Position.Z };
        return OpenBox();
    }

    /// <summary>The empty box shrinks as its prize sets out: the input opens only when the window closes.</summary>
    private void PutBoxAway()
    {
        if (this != null && giftAnimation != null) giftAnimation.DoScale(0, Flying).SetEase(Ease.InBack);
    }

    private SceneObject? IconOf(GameRewardType kind) => powerContainer == null ? null : powerContainer.Find(kind.ToString());

    /// <summary>Rises out of the box, and flies on.</summary>
    private IEnumerator<Wait> Send(SceneObject icon, float size, Vector3 to)
    {
        icon.SetActive(true);
        icon.LocalScale = new Vector3(0.3f);
        icon.DoMoveY(icon.Position.Y + Rise, Rising).SetEase(Ease.OutSine);
        icon.DoScale(size, Rising).SetEase(Ease.OutSine);
        yield return Wait.Seconds(Shown);
        if (icon == null) yield break;
        PutBoxAway();
        icon.DoMove(to, Flying).SetEase(Ease.InSine);
        icon.DoScale(0.5f, Flying).SetEase(Ease.InSine);
        yield return Wait.Seconds(Flying);
        if (icon != null) icon.SetActive(false);
    }

    /// <summary>The offer to play on has taken it off the stack, to make the board the screen on top.</summary>
    private void Close()
    {
        if (this == null) return;
        if (!StackManager.instance.GameWindowStack.Contains(Object)) StackManager.instance.PushScreen(Object);
        StackManager.instance.Close(Object);
    }
}
