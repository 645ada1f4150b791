using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window in which the treasure at the end of an episode opens. The player has to claim it, which takes a
/// connection. The treasure at the end of a season flies in from the map, is paid at once, and can be shared. The
/// template is called "coinCollectAnimation".
/// </summary>
public sealed class EpisodeTreasureWindow : OpeningBox, IBackKeyHandler
{
    private const float OpenDelay = 0.5f,
        FlightTime = 0.5f;

    /// <summary>Seconds for which the next episode is celebrated, and the input is shut.</summary>
    private const float Celebration = 3;

    /// <summary>The episode whose treasure opens.</summary>
    private int episode = 1;

    /// <summary>
    /// The treasure of the running season opens instead. <see cref="OpenOfSeason"/> says so, or the map, if it shows a
    /// season.
    /// </summary>
    private bool isOfSeason;

    /// <summary>Once the treasure is claimed, another window celebrates that the next episode opens.</summary>
    private bool celebratesNext = true;

    /// <summary>
    /// The treasure has been paid, or the player leaves it for later. From then on the window can only be closed.
    /// </summary>
    private bool isDone;

    public SceneObject? Chest,
        ClaimButton,
        CloseButton;

    private static MapController? Map => MapController.Instance;

    private TreasureContent Content => isOfSeason ? TreasureContent.OfSeason() : TreasureContent.OfEpisode(episode);

    bool IBackKeyHandler.OnCloseRequested() => isDone || (CloseButton != null && CloseButton.ActiveSelf);

    /// <param name="celebratesNext">Another window then celebrates that the next episode opens.</param>
    internal static void Open(int episode, bool celebratesNext)
    {
        if (OpenWindow() is not { } window)
            return;
        window.episode = episode;
        window.celebratesNext = celebratesNext;
    }

    internal static void OpenOfSeason()
    {
        if (OpenWindow() is { } window)
            window.isOfSeason = true;
    }

    private static EpisodeTreasureWindow? OpenWindow()
    {
        var window = ScreenStack.Instance.OpenScreen("coinCollectAnimation");
        return window == null ? null : window.Get<EpisodeTreasureWindow>();
    }

    protected override void OnStart()
    {
        if (Map != null && Map.State.IsSeason)
            isOfSeason = true;
        if (Chest != null)
            StartRoutine(OpenTreasure(Chest));
    }

    private IEnumerator<Wait> OpenTreasure(SceneObject chest)
    {
        FlyFromMap(chest);
        yield return Wait.Seconds(OpenDelay);
        if (isOfSeason)
        {
            // The chest is still shut.
            HiddenRewards.Hide();
            Pay();
        }

        // This button appears when the last reward has left the chest.
        GreatButton = isOfSeason ? CloseButton : ClaimButton;
        Open(chest, Content.Rewards);
    }

    /// <summary>Only the maps of seasons have a treasure to fly from.</summary>
    private static void FlyFromMap(SceneObject chest)
    {
        if (Map == null || Map.LevelButtonRoot == null)
            return;
        if (Map.LevelButtonRoot.Find("Treasure_Box_Animation") is not { ActiveInTree: true } treasure)
            return;
        var place = chest.Position;
        chest.Position = treasure.Position with { Z = place.Z };
        chest.DoMove(place, FlightTime).SetEase(Ease.OutQuad);
    }

    private void Pay()
    {
        isDone = true;
        Content.PayOnce();
    }

    // ---- Buttons ----

    public void OnClaimClick(Button button)
    {
        if (isDone || !WindowTaps.TryTap(button))
            return;
        if (!Internet.IsReachable)
        {
            // The player can leave without the treasure, which waits on the map.
            if (CloseButton != null)
                CloseButton.SetActive(true);
            ScreenStack.Instance.OpenScreen("CommonPopup_episodeclaim");
            return;
        }

        Pay();
        CallLater(nameof(Leave), GameUIController.TapDelay);
    }

    public void Leave()
    {
        OnClose();
        EpisodeTreasure.RefreshAll();
        var isAtLastLevel = UserProfile.LastUnlockedLevel == UserProfile.TotalLevels;
        if (!celebratesNext || isAtLastLevel || Map == null)
            return;
        InputController.Instance.DisableInputFor(Celebration);
        EpisodeUnlock.Open(episode + 1);
    }

    public void OnCloseClick(Button button)
    {
        isDone = true;
        this.CloseWithTap(button);
    }

    // ---- Telling others ----

    protected override bool CanBeShared => isOfSeason;

    protected override SharedNews ShareCard() =>
        SharedNews.OfTexts("txtFbHlownTitle", "txtFbHlownMsg", "unlock_episode_banner_special.jpg");
}
