using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A box opens over the screen, and what it holds flies to where it belongs: to a counter of the map, onto the board,
/// or to the button of a power. Whoever opens this window runs one of its Show routines, which closes it at the end.
/// Until then the input is shut.
/// </summary>
public sealed class RewardBoxWindow : Component, IWindow
{
    private const float BoxTime = 0.85f,
        Rise = 1.5f,
        Rising = 0.5f,
        Shown = 0.7f,
        Flying = 0.4f,
        NextCoin = 0.05f,
        CoinFlight = 0.8f;
    private const int MostCoins = 30,
        Moves = 3;

    /// <summary>Has a hidden picture for each reward, named after its <see cref="GameRewardType"/>.</summary>
    public SceneObject? RewardIcons;

    /// <summary>Copied for every coin.</summary>
    public SceneObject? CoinTemplate;

    /// <summary>The box itself, with the rays behind it.</summary>
    public SceneObject? GiftAnimation;

    public string BoxSound = "";

    bool IWindow.HoldsLevel => true;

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

    // ---- On the map ----

    /// <summary>Thanks for an update of the game with coins. They are the player's before they fly.</summary>
    /// <param name="counter">Where the coins fly to.</param>
    public IEnumerator<Wait> ShowUpdateCoins(SceneObject? counter)
    {
        Settings.Delete(GameUpdateScreen.OldVersionKey);
        var coins = FirebaseController.Instance.Config.CoinsForUpdate;
        if (coins <= 0)
        {
            yield return Wait.Frame;
            Close();
            yield break;
        }

        UserProfile.AddCoins(coins, source: "Free");
        yield return Wait.Seconds(0.5f);
        yield return OpenBox();
        for (var i = 0; i < Math.Min(coins, MostCoins); i++)
        {
            if (this == null || CoinTemplate == null || counter == null)
                break;
            SendCoin(CoinTemplate, counter);
            yield return Wait.Seconds(NextCoin);
        }

        PutBoxAway();
        yield return Wait.Seconds(1);
        Close();
    }

    private void SendCoin(SceneObject template, SceneObject counter)
    {
        var coin = template.Copy(RewardIcons, active: true);
        var flight = coin.Add<RewardFlight>();
        flight.TimeToTravel = CoinFlight;
        flight.StartAnimation(coin.Position, counter.Position);
        coin.DoScale(0.4f, CoinFlight).SetEase(Ease.InQuad).OnComplete(() => coin.SetActive(false));
    }

    /// <summary>Only the box. <see cref="MapScreen.FlyHeart"/> lets the life fly out of it.</summary>
    public IEnumerator<Wait> ShowBoxOfLife()
    {
        yield return Wait.Seconds(0.5f);
        yield return OpenBox();
        PutBoxAway();
        yield return Wait.Seconds(1);
        Close();
    }

    // ---- In a level ----

    /// <summary>Three more moves, or seconds, fly to their counter.</summary>
    public IEnumerator<Wait> ShowMoves()
    {
        yield return Wait.Seconds(1);
        yield return OpenBoxOverBoard();
        // On the level's screen this goes on whatever becomes of the window.
        if (LevelScreen.Instance != null)
            yield return LevelScreen.Instance.StartRoutine(SendMoves());
        Close();
    }

    private IEnumerator<Wait> SendMoves()
    {
        var screen = LevelScreen.Instance;
        if (screen != null)
            screen.Darken();
        if (IconOf(GameRewardType.ThreeMove) is { } icon && screen != null && screen.MovesText != null)
        {
            icon.Require<ImageView>().Sprite = BoostScreen.PictureOfMoves(LevelScreen.IsTimed);
            yield return StartRoutine(Send(icon, 1.5f, screen.MovesText.Object.Position + new Vector3(0, 0.4f, -10)));
        }

        // Also if nothing could be shown: the player has watched a clip for them.
        if (Board.Instance != null)
            Board.Instance.TimesAndMoves.CreditMoves(Moves);
        if (screen != null && screen.MovesText != null)
            ParticleSpawner.ParticlePool.Spawn(
                "plus_one_collect",
                position: screen.MovesText.Object.Position with
                {
                    Z = -8,
                }
            );
        if (screen != null && screen.DarkLayer != null)
            screen.DarkLayer.FadeOutAlpha(0.2f);
    }

    /// <summary>
    /// A power flies to its button, or a special to the cell on which it will lie. Whoever opens the window puts it
    /// there.
    /// </summary>
    /// <param name="target">The button, or the cell's tile.</param>
    /// <param name="landsOnCorner">It lands on the upper right corner of a button, where the number of powers
    /// stands.</param>
    public IEnumerator<Wait> ShowPowerReward(GameRewardType rewardToGive, SceneObject target, bool landsOnCorner)
    {
        yield return Wait.Seconds(1);
        yield return OpenBoxOverBoard();
        var aside = landsOnCorner ? new Vector3(0.3f, 0.4f, -10) : new Vector3(0, 0, -10);
        if (IconOf(rewardToGive) is { } icon && target != null)
            yield return StartRoutine(Send(icon, 1, target.Position + aside));
        Close();
    }

    // ---- The box, and what flies out of it ----

    private Wait OpenBox()
    {
        Object.PlaySound(BoxSound);
        if (GiftAnimation != null)
            GiftAnimation.SetActive(true);
        return Wait.Seconds(BoxTime);
    }

    private Wait OpenBoxOverBoard()
    {
        Object.Position = Board.PlayCentre with { Z = Object.Position.Z };
        return OpenBox();
    }

    /// <summary>The empty box shrinks as its reward sets out.</summary>
    private void PutBoxAway()
    {
        if (this != null && GiftAnimation != null)
            GiftAnimation.DoScale(0, Flying).SetEase(Ease.InBack);
    }

    private SceneObject? IconOf(GameRewardType kind) => RewardIcons == null ? null : RewardIcons.Find(kind.ToString());

    /// <summary>A picture rises out of the box, grows to a size, and flies on to a place.</summary>
    private IEnumerator<Wait> Send(SceneObject icon, float size, Vector3 to)
    {
        icon.SetActive(true);
        icon.LocalScale = new Vector3(0.3f);
        icon.DoMoveY(icon.Position.Y + Rise, Rising).SetEase(Ease.OutSine);
        icon.DoScale(size, Rising).SetEase(Ease.OutSine);
        yield return Wait.Seconds(Shown);
        if (icon == null)
            yield break;
        PutBoxAway();
        icon.DoMove(to, Flying).SetEase(Ease.InSine);
        icon.DoScale(0.5f, Flying).SetEase(Ease.InSine);
        yield return Wait.Seconds(Flying);
        if (icon != null)
            icon.SetActive(false);
    }

    /// <summary>
    /// After a lost level, the offer to play on takes the window off the stack, so that the board is the screen on top.
    /// Closing needs it there.
    /// </summary>
    private void Close()
    {
        if (this == null)
            return;
        if (!ScreenStack.Instance.OpenScreens.Contains(Object))
            ScreenStack.Instance.PushScreen(Object);
        ScreenStack.Instance.Close(Object);
    }
}
