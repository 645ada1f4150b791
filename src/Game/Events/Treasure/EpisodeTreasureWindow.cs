using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The window in which the treasure at the end of an episode opens. The player has to claim it, which takes a
/// connection. The treasure of a season is paid at once, and the player can tell others of it. The template is called
/// "coinCollectAnimation".
/// </summary>
public sealed class EpisodeTreasureWindow : OpeningBox, ICloseHandler
{
    private const float OpenDelay = 0.5f,
        FlightTime = 0.5f;

    /// <summary>Seconds for which the next episode is celebrated, and the input is shut.</summary>
    private const float Celebration = 3;

    public SceneObject? Chest,
        ClaimButton,
        CloseButton;

    /// <summary>
    /// The treasure of the first episode, unless <see cref="OpenWith"/> names another.
    /// </summary>
    private TreasureContent treasure = TreasureContent.ForEpisode(1);

    /// <summary>Another window celebrates this episode once the treasure is claimed; null for none.</summary>
    private int? nextEpisode;

    private bool isPaid;

    /// <summary>The player has pressed the button to close, and can claim the treasure another time.</summary>
    private bool isLeftForLater;

    /// <summary>Nothing can be claimed here any more.</summary>
    private bool CanOnlyClose => isPaid || isLeftForLater;

    internal static void OpenWith(TreasureContent treasure, int? nextEpisode = null)
    {
        var window = ScreenStack.Instance.OpenScreen("coinCollectAnimation");
        if (window == null || window.Get<EpisodeTreasureWindow>() is not { } opened)
            return;
        (opened.treasure, opened.nextEpisode) = (treasure, nextEpisode);
    }

    protected override void OnStart()
    {
        if (Chest != null)
            StartRoutine(treasure.IsOfSeason ? OpenForSeason(Chest) : OpenForEpisode(Chest));
    }

    /// <summary>When the last reward has landed, the player can claim them.</summary>
    private IEnumerator<Wait> OpenForEpisode(SceneObject chest)
    {
        yield return Wait.Seconds(OpenDelay);
        GreatButton = ClaimButton;
        Open(chest, treasure.Rewards);
    }

    /// <summary>There is nothing to claim: when the last reward has landed, the player can close the window.</summary>
    private IEnumerator<Wait> OpenForSeason(SceneObject chest)
    {
        FlyFromMap(chest);
        yield return Wait.Seconds(OpenDelay);
        HiddenRewards.Hide();
        GiveRewards();
        GreatButton = CloseButton;
        Open(chest, treasure.Rewards);
    }

    private static void FlyFromMap(SceneObject chest)
    {
        var map = MapController.Instance;
        if (map == null || map.LevelButtonRoot == null)
            return;
        if (map.LevelButtonRoot.Find("Treasure_Box_Animation") is not { ActiveInTree: true } onMap)
            return;
        var place = chest.Position;
        chest.Position = onMap.Position with { Z = place.Z };
        chest.DoMove(place, FlightTime).SetEase(Ease.OutQuad);
    }

    private void GiveRewards()
    {
        isPaid = true;
        treasure.GiveOnce();
    }

    // ---- Claiming it ----

    public void OnClaimClick(Button button)
    {
        if (CanOnlyClose || !ButtonTaps.TryTap(button))
            return;
        if (!Internet.IsReachable)
        {
            // The player can leave without the treasure, which waits on the map.
            CloseButton.SetShown(true);
            ScreenStack.Instance.OpenScreen("CommonPopup_episodeclaim");
            return;
        }

        GiveRewards();
        CallLater(nameof(Leave), GameUIController.TapDelay);
    }

    public void Leave()
    {
        OnClose();
        EpisodeTreasure.RefreshAll();
        if (nextEpisode is not { } next || MapController.Instance == null)
            return;
        InputController.Instance.DisableInputFor(Celebration);
        EpisodeUnlock.Open(next);
    }

    // ---- Closing ----

    public void OnCloseClick(Button button)
    {
        isLeftForLater = true;
        this.CloseWithTap(button);
    }

    bool ICloseHandler.OnCloseRequested() => CanOnlyClose || (CloseButton != null && CloseButton.ActiveSelf);

    // ---- Telling others ----

    protected override bool CanBeShared => treasure.IsOfSeason;

    protected override SharedNews CreateShareCard() =>
        SharedNews.FromTextIds("txtFbHlownTitle", "txtFbHlownMsg", "unlock_episode_banner_special.jpg");
}
