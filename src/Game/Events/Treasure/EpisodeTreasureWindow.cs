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

    /// <summary>The episode whose reward is given; <see cref="Theme"/> for that of a theme.</summary>
    private int episode = 1;

    /// <summary>The next episode is celebrated afterwards.</summary>
    private bool celebratesNext = true;

    /// <summary>The window may be closed.</summary>
    private bool canClose;

    public SceneObject? Chest, ClaimButton, CloseButton;

    private static MapController? Map => MapController.Instance;

    private static bool IsTheme => Map != null && Map.State.IsTheme;

    private string TakenKey => episode == Theme ? EpisodeRewards.ThemeTakenKey : EpisodeRewards.TakenKey(episode);

    bool IBackKeyHandler.OnBackButton() => canClose || (CloseButton != null && CloseButton.ActiveSelf);

    /// <param name="episode">Its number, or <see cref="Theme"/>.</param>
    /// <param name="celebratesNext">The next episode is celebrated afterwards.</param>
    internal static void Open(int episode, bool celebratesNext)
    {
        var window = ScreenStack.Instance.OpenScreen("coinCollectAnimation");
        if (window != null && window.Get<EpisodeTreasureWindow>() is { } treasure) (treasure.episode, treasure.celebratesNext) = (episode, celebratesNext);
    }

    protected override void OnStart() => StartRoutine(StartRewardAnimation());

    private IEnumerator<Wait> StartRewardAnimation()
    {
        if (Chest == null) yield break;
        if (IsTheme) episode = Theme;
        var rewards = FindRewards();
        if (Map != null && Map.LevelButtonRoot != null && Map.LevelButtonRoot.Find("Treasure_Box_Animation") is { ActiveInTree: true } treasure)
        {
            var place = Chest.Position;
            Chest.Position = treasure.Position with { Z = place.Z };
            Chest.DoMove(place, FlightTime).SetEase(Ease.OutQuad);
        }

        yield return Wait.Seconds(OpenDelay);
        if (episode == Theme)
        {
            HideRewards();
            Take(rewards);
        }

        GreatButton = canClose ? CloseButton : ClaimButton;
        Open(Chest, rewards, 1);
    }

    protected override bool CanBeShared => episode == Theme;

    private List<RewardItem> FindRewards() =>
        [.. (episode == Theme ? ThemeRewards : EpisodeRewards.Find(episode)).Select(one => one.ToReward())];

    /// <summary>Marked as taken with the payment.</summary>
    private void Take(List<RewardItem> rewards)
    {
        canClose = true;
        if (Settings.GetInt(TakenKey) == 1) return;
        Settings.SetInt(TakenKey, 1);
        RewardStrip.Pay(rewards);
    }

    public void OnClaimClick(Button button)
    {
        if (canClose || !WindowTaps.TryTap(button)) return;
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
        var celebrates = celebratesNext && UserProfile.LastUnlockedLevel != UserProfile.TotalLevels && Map != null;
        if (!celebrates) return;
        InputController.Instance.DisableInputFor(Celebration);
        EpisodeUnlock.Open(episode + 1);
    }

    public void OnCloseClick(Button button)
    {
        canClose = true;
        this.CloseWithTap(button, nameof(OnClose));
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.Instance.GetText("txtFbHlownTitle"), LocaleManager.Instance.GetText("txtFbHlownMsg"), "unlock_episode_banner_special.jpg");
}

/// <summary>There is no connection to claim a treasure with; it waits.</summary>
public sealed class ClaimOfflineNotice : MapNotice
{
}
