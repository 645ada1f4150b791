/*
 * Runs one treasure chest from its flight to its payment. The opening routine settles which
 * rewards apply and, for a theme, pays them at once; an episode's wait for a tap on the claim
 * button. Both ways meet in Take, which sets ClaimClicked, and that flag then picks the button on
 * offer, lets the back button work and stops further claims. After a claim, Leave closes the
 * window and may open the one for the next episode.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The treasure at the end of a land flies from the map into this window and opens. It is claimed with a connection only; a
/// theme's is the player's as it opens, and can be shared.
/// </summary>
public sealed class coinCollectAnimation : OpeningBox, INavigationController
{
    /// <summary>
    /// Stands in RewardToShow in place of an episode number, so an episode numbered 101 would be
    /// handled as the theme.
    /// </summary>
    public const int Theme = 101;
    private const float OpenDelay = 0.5f, FlightTime = 0.5f, Celebration = 3;

    private static readonly List<Rewards> ThemeRewards =
    [
        new() { PowerId = PowerIds.Hammer, Count = 1 }, new() { PowerId = PowerIds.Bomb, Count = 1 }, new() { PowerId = PowerIds.PlusThreeMoves, Count = 1 },
        new() { PowerId = PowerIds.RocketPop, Count = 1 }, new() { PowerId = Rewards.EndlessLives, Count = 3 }, new() { PowerId = Rewards.Coins, Count = 10 },
    ];

    /// <summary>The episode whose reward is given.</summary>
    public int RewardToShow = 1;

    /// <summary>The next episode is celebrated afterwards.</summary>
    public bool CallUnlockEpisode = true;

    /// <summary>The window may be closed.</summary>
    public bool ClaimClicked;

    public SceneObject? Chest, btnClaim, btnClose;

    private static EpisodeScreenManager? Map => EpisodeScreenManager.instance;

    private static bool IsTheme => Map != null && Map.EpisodeData._isSpecialEpisode;

    /// <summary>
    /// Follows RewardToShow, so it is right only once the opening routine has had its chance to set
    /// Theme.
    /// </summary>
    private string TakenKey => RewardToShow == Theme ? EpisodeCompleteRewards.ThemeTakenKey : EpisodeCompleteRewards.TakenKey(RewardToShow);

    bool INavigationController.OnBackButton() => ClaimClicked || (btnClose != null && btnClose.ActiveSelf);

    protected override void OnStart() => StartRoutine(StartRewardAnimation());

    private IEnumerator<Wait> StartRewardAnimation()
    {
        if (Chest == null) yield break;
        // Has to come before FindRewards and Take, which both go by this number.
        if (IsTheme) RewardToShow = Theme;
        var rewards = FindRewards();
        if (Map != null && Map._container_episodeLevel != null && Map._container_episodeLevel.Find("Treasure_Box_Animation") is { ActiveInTree: true } treasure)
        {
            // The chest's own place is the goal: it jumps to the treasure's X and Y, keeps its own
            // Z, and glides back.
            var place = Chest.Position;
            Chest.Position = treasure.Position with { Z = place.Z };
            Chest.DoMove(place, FlightTime).SetEase(Ease.OutQuad);
        }

        // As long as the flight, so the chest opens on landing; without a flight the wait is the
        // same.
        yield return Wait.Seconds(OpenDelay);
        if (RewardToShow == Theme)
        {
            IsShut = true;
            Take(rewards);
        }

        // A theme has been paid by now and gets the close button; an unclaimed episode gets the
        // claim button.
        btnGreat = ClaimClicked ? btnClose : btnClaim;
        Open(Chest, rewards, 1);
    }

    protected override bool CanBeShared => RewardToShow == Theme;

    private List<RewardDetails> FindRewards() =>
        [.. (RewardToShow == Theme ? ThemeRewards : EpisodeCompleteRewards.Find(RewardToShow)).Select(one => one.ToReward())];

    /// <summary>Marked as taken with the payment.</summary>
    private void Take(List<RewardDetails> rewards)
    {
        // Set even if the reward was taken before, so the window can still be left, but nothing is
        // paid twice.
        ClaimClicked = true;
        if (Settings.GetInt(TakenKey) == 1) return;
        Settings.SetInt(TakenKey, 1);
        RewardRow.Pay(rewards);
    }

    public void OnClaimClick(Button button)
    {
        if (ClaimClicked || !this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1)) return;
        // ClaimClicked stays false here, so the player can tap again once connected.
        if (!Internet.IsReachable)
        {
            // The treasure waits on the map.
            if (btnClose != null) btnClose.SetActive(true);
            StackManager.instance.SpawnUIScreen("CommonPopup_episodeclaim");
            return;
        }

        Take(FindRewards());
        CallLater(nameof(Leave), GameUIController.instance.OnButtonClickMethodInvokeDelay);
    }

    public void Leave()
    {
        OnClose();
        EpisodeTreasure.RefreshAll();
        // With the last level of the game unlocked there is no next episode to celebrate.
        var celebrates = CallUnlockEpisode && UserProfile.LastUnlokedLevel != UserProfile.TotalLevels && Map != null;
        if (!celebrates) return;
        InputController.instance.DisableInputForDelay(Celebration);
        var window = StackManager.instance.SpawnUIScreen("EpisodeUnlockPopup");
        if (window != null && window.Get<EpisodeUnlock>() is { } popup) popup.episodeToUnlock = RewardToShow + 1;
    }

    public void OnCloseClick(Button button)
    {
        // Blocks a late claim while the window closes. Nothing is paid or marked as taken here.
        ClaimClicked = true;
        this.CloseWithTap(button, nameof(OnClose));
    }

    protected override (string Title, string Message, string Picture) ShareCard() =>
        (LocaleManager.instance.GetTextFromID("txtFbHlownTitle"), LocaleManager.instance.GetTextFromID("txtFbHlownMsg"), "unlock_episode_banner_special.jpg");
}

/// <summary>There is no connection to claim a treasure with; it waits.</summary>
public sealed class CommonPopup_episodeClaim : MapNotice
{
}
