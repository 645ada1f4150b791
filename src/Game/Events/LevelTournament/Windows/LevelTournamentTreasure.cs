using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window with the treasure after the last level of the tournament over five or ten levels. It is paid as the
/// window opens; then the box opens, and coins and hearts fly to the counters of the player's coins and
/// lives.
/// </summary>
public sealed class LevelTournamentTreasure : OpeningBox, IWindow
{
    /// <summary>No more coins than this fly, however many there are.</summary>
    private const int MaxFlyingCoins = 10;

    /// <summary>Seconds.</summary>
    private const float PauseBeforeFlight = 1,
        NextCoin = 0.05f,
        CoinTime = 0.5f,
        HeartTime = 1;

    /// <summary>The closed treasure, which opens.</summary>
    public SceneObject? Chest;

    /// <summary>The part of either counter to which coins or hearts fly.</summary>
    private const string CounterIcon = "coin";

    /// <summary>The counters of the player's coins and lives.</summary>
    public SceneObject? Coins,
        Lives;

    [Names(NameOf.Sound)]
    public string TournamentCompleteSound = "",
        CoinCollectSound = "",
        LifeCollectSound = "";

    /// <summary>What was in the treasure.</summary>
    private List<RewardItem> rewards = [];

    protected override void OnEnable()
    {
        // The counters begin with what the player had before.
        WriteValue(Coins, Wallet.Balance);
        WriteValue(Lives, LifeController.Instance == null ? 0 : LifeController.Instance.LivesCount);
        // OpenTreasure pays. The map's header would give away what is in the box while that is still shut.
        HiddenRewards.Hide();
        rewards = LevelTournamentWin.OpenTreasure();

        Coins.SetShown(Has(GameRewardType.Coin));
        Lives.SetShown(Has(GameRewardType.InfiniteLife));
        Object.PlaySound(TournamentCompleteSound);
        if (ShareOffer != null)
            ShareOffer.OnceShared(OnClose);
        Open(Chest, rewards);
    }

    /// <summary>
    /// However the window was closed: the road returns. If the levels will return in a harder form, the wait for them
    /// begins.
    /// </summary>
    void IWindow.OnClosed()
    {
        EventExit.LeaveEvent();
        // Comes last: if the treasure was open for hours, the wait is over already. The window that says so would open
        // over the tournament's map, and not on the road.
        LevelTournamentRepeat.StartOrResumeWait();
    }

    private bool Has(GameRewardType kind) => rewards.Exists(one => one.Kind == kind);

    private static void WriteValue(SceneObject? counter, int number)
    {
        if (counter != null)
            counter.Require("value").Require<TextView>().Text = number.ToString("#,0", CultureInfo.InvariantCulture);
    }

    // ---- Coins and hearts fly ----

    protected override void OnAllReleased()
    {
        if (IconOf(GameRewardType.Coin) is { } coins && Coins != null)
            StartRoutine(FlyCoins(coins, Coins));
        if (IconOf(GameRewardType.InfiniteLife) is { } heart && Lives != null)
            StartRoutine(FlyHeart(heart, Lives));
    }

    /// <summary>The reward's icon in the row of what was in the treasure.</summary>
    private SceneObject? IconOf(GameRewardType kind) =>
        Rewards != null && Has(kind) ? Rewards.Object.Find(kind.ToString()) : null;

    private IEnumerator<Wait> FlyCoins(SceneObject reward, SceneObject counter)
    {
        yield return Wait.Seconds(PauseBeforeFlight);
        var count = rewards.Where(one => one.Kind == GameRewardType.Coin).Sum(one => one.Amount);
        for (var i = 0; i < Math.Min(count, MaxFlyingCoins); i++)
        {
            CounterFlight.Start(Object, reward, counter.Require(CounterIcon), CoinTime, CoinCollectSound);
            yield return Wait.Seconds(NextCoin);
        }

        yield return Wait.Seconds(CoinTime);
        WriteValue(counter, Wallet.Balance);
    }

    private IEnumerator<Wait> FlyHeart(SceneObject reward, SceneObject counter)
    {
        yield return Wait.Seconds(PauseBeforeFlight);
        CounterFlight.Start(Object, reward, counter.Require(CounterIcon), HeartTime, LifeCollectSound);
        yield return Wait.Seconds(HeartTime);
        // From now on it counts the endless time.
        counter.Require<InfiniteLifeTimer>().Enabled = true;
    }

    // ---- Telling others ----

    protected override bool CanBeShared => FacebookManager.Instance.IsLoggedIn();

    protected override SharedNews CreateShareCard() =>
        SharedNews.FromTextIds("share_roundsTitle", "share_rounds", PickBanner());
}
