using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A box opens over the screen, and what it holds flies to where it belongs: to a counter of the map, onto the board, or to a
/// power. Who opens it runs one of the three flows on a component of its own. The input is shut until it has closed.
/// </summary>
public sealed class RewardBoxWindow : Component, IWindow
{
    private const float BoxTime = 0.85f, Rise = 1.5f, Rising = 0.5f, Shown = 0.7f, Flying = 0.4f, NextCoin = 0.05f, CoinFlight = 0.8f;
    private const int MostCoins = 30, Moves = 3;

    /// <summary>Has a hidden picture for each thing, named after its kind.</summary>
    public SceneObject? RewardIcons;

    /// <summary>Copied for every coin.</summary>
    public SceneObject? CoinTemplate;

    public SceneObject? GiftAnimation;
    public string BoxSound = "";

    bool IWindow.HoldsLevel => true;

    protected override void OnEnable() => InputController.Instance.DisableInput();

    protected override void OnDisable()
    {
        if (InputController.HasInstance) InputController.Instance.EnableInput();
    }

    public static RewardBoxWindow? Open()
    {
        var window = ScreenStack.Instance.OpenScreen("RewardsCommonPopup");
        return window == null ? null : window.Get<RewardBoxWindow>();
    }

    // ---- On the map ----

    /// <summary>Coins are the player's before they fly; a life is added by who opens this.</summary>
    public IEnumerator<Wait> ShowRewardOnMap(GameRewardType rewardToGive, SceneObject? endPoint)
    {
        var coins = rewardToGive == GameRewardType.Coin ? FirebaseController.Instance.Config.gameupdate_coin : 0;
        if (rewardToGive == GameRewardType.Coin) Settings.Delete(GameUpdateScreen.OldVersionKey);
        if (rewardToGive == GameRewardType.Coin && coins <= 0)
        {
            yield return Wait.Frame;
            Close();
            yield break;
        }

        if (coins > 0) UserProfile.AddCoins(coins, source: "Free");
        yield return Wait.Seconds(0.5f);
        yield return OpenBox();
        for (var i = 0; i < Math.Min(coins, MostCoins); i++)
        {
            if (this == null || CoinTemplate == null || endPoint == null) break;
            var coin = CoinTemplate.Copy(RewardIcons, active: true);
            var flight = coin.Add<RewardFlight>();
            flight.TimeToTravel = CoinFlight;
            flight.StartAnimation(coin.Position, endPoint.Position);
            coin.DoScale(0.4f, CoinFlight).SetEase(Ease.InQuad).OnComplete(() => coin.SetActive(false));
            yield return Wait.Seconds(NextCoin);
        }

        PutBoxAway();
        yield return Wait.Seconds(1);
        Close();
    }

    // ---- In a level ----

    /// <summary>A special flies onto a cell, or three moves to their counter.</summary>
    public IEnumerator<Wait> ShowRewardInLevel(GameRewardType rewardToGive, Cell? cell, int colour, bool isStripe)
    {
        yield return Wait.Seconds(1);
        yield return OpenBoxOverBoard();
        if (rewardToGive == GameRewardType.ThreeMove && LevelScreen.Instance != null) yield return LevelScreen.Instance.StartRoutine(SendMoves());
        else if (IconOf(rewardToGive) is { } icon && PowerOf(rewardToGive, isStripe) is { } power && cell?.Piece is { } sweet)
        {
            icon.SetActive(true);
            icon.DoScale(1, Rising).SetEase(Ease.OutSine);
            icon.GetOrAdd<WonSpecialFlight>().StartAnimation(icon.Position, sweet.Position with { Z = -5 }, cell, power, colour, true);
            PutBoxAway();
            yield return Wait.Seconds(1);
        }

        Close();
    }

    private static int? PowerOf(GameRewardType kind, bool isStripe) => kind switch
    {
        GameRewardType.Rainbow => SpecialType.ColourBomb,
        GameRewardType.BombStripe => isStripe ? SpecialType.StripeUp : SpecialType.Wrapper,
        _ => null,
    };

    private IEnumerator<Wait> SendMoves()
    {
        var screen = LevelScreen.Instance;
        if (screen != null) screen.Darken();
        if (IconOf(GameRewardType.ThreeMove) is { } icon && screen != null && screen.MovesText != null)
        {
            icon.Require<ImageView>().Sprite = BoostScreen.PictureOfMoves(LevelScreen.IsTimed);
            yield return StartRoutine(Send(icon, 1.5f, screen.MovesText.Object.Position + new Vector3(0, 0.4f, -10)));
        }

        // Whatever became of the show: a clip has paid for them.
        if (Board.Instance != null) Board.Instance.TimesAndMoves.CreditMoves(Moves);
        if (screen != null && screen.MovesText != null) ParticleSpawner.ParticlePool.Spawn("plus_one_collect", position: screen.MovesText.Object.Position with { Z = -8 });
        if (screen != null && screen.DarkLayer != null) screen.DarkLayer.FadeOutAlpha(0.2f, 0, destroys: false);
    }

    /// <param name="button">The button of the power.</param>
    /// <param name="landsOnCorner">Lands on the button's upper right corner.</param>
    public IEnumerator<Wait> ShowPowerReward(GameRewardType rewardToGive, SceneObject button, bool landsOnCorner)
    {
        yield return Wait.Seconds(1);
        yield return OpenBoxOverBoard();
        if (IconOf(rewardToGive) is { } icon && button != null)
            yield return StartRoutine(Send(icon, 1, button.Position + new Vector3(landsOnCorner ? 0.3f : 0, landsOnCorner ? 0.4f : 0, -10)));
        Close();
    }

    // ---- What all flows share ----

    private Wait OpenBox()
    {
        Object.PlaySound(BoxSound);
        if (GiftAnimation != null) GiftAnimation.SetActive(true);
        return Wait.Seconds(BoxTime);
    }

    private Wait OpenBoxOverBoard()
    {
        Object.Position = Board.PlayCentre with { Z = Object.Position.Z };
        return OpenBox();
    }

    /// <summary>The empty box shrinks as its prize sets out: the input opens only when the window closes.</summary>
    private void PutBoxAway()
    {
        if (this != null && GiftAnimation != null) GiftAnimation.DoScale(0, Flying).SetEase(Ease.InBack);
    }

    private SceneObject? IconOf(GameRewardType kind) => RewardIcons == null ? null : RewardIcons.Find(kind.ToString());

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
        if (!ScreenStack.Instance.OpenScreens.Contains(Object)) ScreenStack.Instance.PushScreen(Object);
        ScreenStack.Instance.Close(Object);
    }
}
