using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Three windows of the tournament over five or ten levels: one announces it, one shows what its treasure holds, and
/// one opens the treasure after the last level. The treasure is paid as that window opens; then coins and hearts are
/// seen to fly.
/// </summary>
public sealed class LevelTournamentWindow : OpeningBox, IWindow
{
    private const int MostCoins = 10;
    private const float FirstPause = 1,
        NextCoin = 0.05f,
        CoinTime = 0.5f,
        HeartTime = 1;

    /// <summary>Set by the template of the window after the last level, Interface/RoundsWon.</summary>
    public bool OpensTreasure;

    /// <summary>
    /// Set by LevelTournament_5_Rewards and LevelTournament_10_Rewards: their button closes the window, and leads
    /// nowhere.
    /// </summary>
    public bool ShowsOnlyRewards;

    /// <summary>The closed treasure, which opens.</summary>
    public SceneObject? Chest;

    /// <summary>The player's coins and lives, each with the parts "coin" (the icon) and "value".</summary>
    public SceneObject? Coins,
        Lives;

    [Names(NameOf.Sound)]
    public string StartSound = "",
        TournamentCompleteSound = "",
        CoinCollectSound = "",
        LifeCollectSound = "";

    private List<RewardItem> rewards = [];

    private static LevelTournamentManager Tournament => LevelTournamentManager.Instance;

    protected override void OnEnable()
    {
        if (OpensTreasure)
        {
            Complete();
            return;
        }

        LevelTournamentManager.NoteTold();
        if (Rewards != null)
            Rewards.Show(Tournament.CurrentTournament.Rewards);
        if (ShowsOnlyRewards)
            return;
        Object.PlaySound(StartSound);
        Analytics.Instance.LogScreen(
            Tournament.CurrentTournament.TournamentType == TournamentType.Level_5 ? "level_5_start" : "level_10_start"
        );
    }

    public void OnOkPressed(Button button) => this.Tap(button, ShowsOnlyRewards ? nameof(OnClose) : nameof(Enter));

    /// <summary>
    /// Leads to the tournament's map. What else the road had to tell waits until the player is back there.
    /// </summary>
    public void Enter()
    {
        MapController.ForgetEntries();
        OnClose();
        if (Tournament.CurrentTournament.Exists && MapController.Instance != null)
            MapScreen.ShowTournamentMap();
    }

    // ---- The treasure ----

    /// <summary>Pays and opens the treasure. The counters begin with what the player had before.</summary>
    private void Complete()
    {
        Write(Coins, UserProfile.CoinBalance);
        Write(Lives, LifeController.Instance == null ? 0 : LifeController.Instance.LivesCount);
        HideRewards();
        rewards = Tournament.OpenTreasure();
        Show(Coins, GameRewardType.Coin);
        Show(Lives, GameRewardType.InfiniteLife);
        Object.PlaySound(TournamentCompleteSound);
        if (ShareOffer != null)
            ShareOffer.OnceShared(OnClose);
        Open(Chest, rewards);
    }

    private void Show(SceneObject? counter, GameRewardType kind)
    {
        if (counter != null)
            counter.SetActive(rewards.Exists(one => one.Kind == kind));
    }

    private static void Write(SceneObject? counter, int number)
    {
        if (counter != null)
            counter.Require("value").Require<TextView>().Text = number.ToString("#,0", CultureInfo.InvariantCulture);
    }

    protected override bool CanBeShared => FacebookManager.Instance.IsLoggedIn();

    protected override void OnAllOut()
    {
        if (IconOf(GameRewardType.Coin) is { } coins && Coins != null)
            StartRoutine(StartCoinAnimation(coins, Coins));
        if (IconOf(GameRewardType.InfiniteLife) is { } heart && Lives != null)
            StartRoutine(StartLifeAnimation(heart, Lives));
    }

    private SceneObject? IconOf(GameRewardType kind) =>
        Rewards == null || !rewards.Exists(one => one.Kind == kind) ? null : Rewards.Object.Find(kind.ToString());

    private IEnumerator<Wait> StartCoinAnimation(SceneObject reward, SceneObject counter)
    {
        yield return Wait.Seconds(FirstPause);
        var count = rewards.Where(one => one.Kind == GameRewardType.Coin).Sum(one => one.Value);
        for (var i = 0; i < Math.Min(count, MostCoins); i++)
        {
            Fly(reward, counter.Require("coin"), CoinTime, CoinCollectSound);
            yield return Wait.Seconds(NextCoin);
        }

        yield return Wait.Seconds(CoinTime);
        Write(counter, UserProfile.CoinBalance);
    }

    private IEnumerator<Wait> StartLifeAnimation(SceneObject reward, SceneObject counter)
    {
        yield return Wait.Seconds(FirstPause);
        Fly(reward, counter.Require("coin"), HeartTime, LifeCollectSound);
        yield return Wait.Seconds(HeartTime);
        // From now on it counts the endless time.
        counter.Require<InfiniteLifeTimer>().Enabled = true;
    }

    /// <summary>A copy of the reward's picture flies to the counter.</summary>
    private void Fly(SceneObject reward, SceneObject target, float time, string sound)
    {
        var picture = reward.Require("Image/Image").Copy(target.Parent, active: true);
        picture.Position = reward.Position;
        picture.Add<SortingGroup>().SortingOrder = 1;
        picture.DoScale(0.5f, time).SetEase(Ease.Linear);
        picture
            .DoMove(target.Position, time)
            .SetEase(Ease.Linear)
            .OnComplete(() =>
            {
                Object.PlaySound(sound);
                ParticleSpawner.SpawnBefore(target, "count increase gift event");
                Destroy(picture);
            });
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (
            LocaleManager.Instance.GetText("share_roundsTitle"),
            LocaleManager.Instance.GetText("share_rounds"),
            $"level_completed_banner_{Chance.Pick<int>([1, 3, 4])}.jpg"
        );

    /// <summary>However it was closed: the road returns, and the wait for harder levels begins.</summary>
    void IWindow.OnClosed()
    {
        if (!OpensTreasure)
            return;
        TournamentManager.Instance.StartRepeatWait();
        MapScreen.LeaveEvent();
    }
}
