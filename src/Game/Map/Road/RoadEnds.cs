using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what stands at the two ends of the block of levels on the road: a sign that leads to the next block, or clouds
/// behind the last level of the game.
/// </summary>
public sealed class RoadEnds : Component
{
    /// <summary>Seconds of the loading picture while the block changes.</summary>
    private const float BlockPause = 1;

    /// <summary>Seconds until the player's pin and the gifts are placed. The picture still hides that.</summary>
    private const float PinDelay = 0.5f,
        GiftDelay = 0.6f;

    private const float ScrollDelay = 0.1f;

    private MapRoad Road => Object.Require<MapRoad>();

    private int FirstEpisode => Road.Lands[0].EpisodeNumber;

    private bool HoldsPlayer => Road.ContainsLevel(UserProfile.LastUnlockedLevel);

    // ---- The signs lead to other blocks ----

    public void OnNextButtonPressed() => TapSign(nameof(ShowNextBlock));

    public void OnPreviousButtonPressed() => TapSign(nameof(ShowPreviousBlock));

    /// <param name="step">The method that shows the other block, a moment later.</param>
    private void TapSign(string step)
    {
        if (!InputController.IsInputEnabled)
            return;
        GameUIController.Instance.PlayTapSound();
        InputController.Instance.DisableInputFor(BlockPause);
        CallLater(step, GameUIController.LongTapDelay);
    }

    /// <summary>On the last block the sign is hidden. Should it be pressed all the same, that block stays.</summary>
    public void ShowNextBlock() => TurnTo(Road.IsLastBlock ? FirstEpisode : FirstEpisode + Road.Lands.Count);

    public void ShowPreviousBlock() => TurnTo(Road.IsFirstBlock ? FirstEpisode : FirstEpisode - Road.Lands.Count);

    /// <param name="firstEpisode">The first one of the block to show. That may be the same block: then only what stands
    /// on it is drawn anew.</param>
    private void TurnTo(int firstEpisode)
    {
        GameUIController.Instance.ShowLoadingScreen(BlockPause, fadesIn: false);
        if (firstEpisode != FirstEpisode)
            Road.ShowEpisodes(firstEpisode);
        Refresh();
        Road.RedrawButtons(scrollsToPlayer: false);
        Object.Require<RoadScroller>().GlideToPlayerLater(ScrollDelay);
    }

    // ---- What is shown ----

    /// <summary>
    /// Another block is shown: shows its ends, and what else belongs to this block alone, which is the player's place
    /// and gift boxes.
    /// </summary>
    internal void Refresh()
    {
        Show("Cloud", Road.IsLastBlock);
        Show("Next", !Road.IsLastBlock);
        Show("Pre", !Road.IsFirstBlock);
        MarkNewestLevel();
        CallLater(nameof(ShowPin), PinDelay);
        if (MapController.Instance != null && MapController.Instance.Object.ActiveInTree)
            MapController.Instance.GiftBoxes.Place(GiftDelay, areNew: false);
    }

    private void MarkNewestLevel()
    {
        var mark = Object.Require<RoadLevelRing>();
        if (HoldsPlayer)
            mark.PutAroundNewestLevel();
        else
            mark.Hide();
    }

    public void ShowPin()
    {
        if (Road.LevelButtonRoot != null)
            Road.LevelButtonRoot.ShowPart("MovingObject", HoldsPlayer);
    }

    private void Show(string end, bool isShown) => Road.Ground!.ShowPart("Background/ComingSoon-" + end, isShown);
}
