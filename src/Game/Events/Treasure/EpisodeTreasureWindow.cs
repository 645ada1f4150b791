using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The treasure at the end of an episode flies from the map into this window and opens. It is claimed with a connection only; a
/// theme's is the player's as it opens, and can be shared.
/// </summary>
public sealed class EpisodeTreasureWindow : OpeningBox, IBackKeyHandler
{
    public const int Theme = 101;
    private const float OpenDelay = 0.5f, FlightTime = 0.5f, Celebration = 3;

    private static readonly List<EpisodeReward> ThemeRewards =
    [
        new() { PowerId = PowerIds.Hammer, Count = 1 }, new() { PowerId = PowerIds.Bomb, Count = 1 }, new() { PowerId = PowerIds.PlusThreeMoves, Count = 1 },
        new() { PowerId = PowerIds.RocketPop, Count = 1 }, new() { PowerId = EpisodeReward.InfiniteLives, Count = 3 }, new() { PowerId = EpisodeReward.Coins, Count = 10 },
    ];

    /// <summary>The episode whose reward is given.</summary>
    public int Episode = 1;

    /// <summary>The next episode is celebrated afterwards.</summary>
    public bool CelebratesNextEpisode = true;

    /// <summary>The window may be closed.</summary>
    public bool CanClose;

    public SceneObject? Chest, ClaimButton, CloseButton;

    private static MapController? Map => MapController.Instance;

    private static bool IsTheme => Map != null && Map.State.IsTheme;

    private string TakenKey => Episode == Theme ? EpisodeRewards.ThemeTakenKey : EpisodeRewards.TakenKey(Episode);

    bool IBackKeyHandler.OnBackButton() => CanClose || (CloseButton != null && CloseButton.ActiveSelf);

    protected override void OnStart() => StartRoutine(StartRewardAnimation());

    private IEnumerator<Wait> StartRewardAnimation()
    {
        if (Chest == null) yield break;
        if (IsTheme) Episode = Theme;
        var rewards = FindRewards();
        if (Map != null && Map.LevelButtonRoot != null && Map.LevelButtonRoot.Find("Treasure_Box_Animation") is { ActiveInTree: true } treasure)
        {
            var place = Chest.Position;
            Chest.Position = treasure.Position with { Z = place.Z };
            Chest.DoMove(place, FlightTime).SetEase(Ease.OutQuad);
        }

        yield return Wait.Seconds(OpenDelay);
        if (Episode == Theme)
        {
            AreRewardsHidden = true;
            Take(rewards);
        }

        GreatButton = CanClose ? CloseButton : ClaimButton;
        Open(Chest, rewards, 1);
    }

    protected override bool CanBeShared => Episode == Theme;

    private List<RewardItem> FindRewards() =>
        [.. (Episode == Theme ? ThemeRewards : EpisodeRewards.Find(Episode)).Select(one => one.ToReward())];

    /// <summary>Marked as taken with the payment.</summary>
    private void Take(List<RewardItem> rewards)
    {
        CanClose = true;
        if (Settings.GetInt(TakenKey) == 1) return;
        Settings.SetInt(TakenKey, 1);
        RewardStrip.Pay(rewards);
    }

    public void OnClaimClick(Button button)
    {
        if (CanClose || !WindowTaps.TryTap(button)) return;
        if (!Internet.IsReachable)
        {
            // The treasure waits on the map.
            if (CloseButton != null) CloseButton.SetActive(true);
            ScreenStack.Instance.OpenScreen("CommonPopup_episodeclaim");
            return;
        }

        Take(FindRewards());
        CallLater(nameof(Leave), GameUIController.TapDelay);
    }

    public void Leave()
    {
        OnClose();
        EpisodeTreasure.RefreshAll();
        var celebrates = CelebratesNextEpisode && UserProfile.LastUnlockedLevel != UserProfile.TotalLevels && Map != null;
        if (!celebrates) return;
        InputController.Instance.DisableInputFor(Celebration);
        EpisodeUnlock.Open(Episode + 1);
    }

    public void OnCloseClick(Button button)
    {
        CanClose = true;
        this.CloseWithTap(button, nameof(OnClose));
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.Instance.GetText("txtFbHlownTitle"), LocaleManager.Instance.GetText("txtFbHlownMsg"), "unlock_episode_banner_special.jpg");
}

/// <summary>There is no connection to claim a treasure with; it waits.</summary>
public sealed class ClaimOfflineNotice : MapNotice
{
}
