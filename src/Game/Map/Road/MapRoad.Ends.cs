using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows what stands at the two ends of the block of levels on the road: a sign that leads to the next block, or clouds
/// behind the last level of the game.
/// </summary>
public sealed partial class MapRoad
{
    /// <summary>
    /// Seconds of the loading picture while the block changes, and until the player's pin and the gifts are placed on
    /// it.
    /// </summary>
    private const float BlockPause = 1,
        PinDelay = 0.5f,
        GiftDelay = 0.6f;

    public void OnNextButtonPressed() => PressEnd(nameof(ShowNextBlock));

    public void OnPreviousButtonPressed() => PressEnd(nameof(ShowPreviousBlock));

    private void PressEnd(string step)
    {
        if (!InputController.IsInputEnabled)
            return;
        GameUIController.Instance.PlayTapSound();
        InputController.Instance.DisableInputFor(BlockPause);
        CallLater(step, Constants.TapDelay);
    }

    public void ShowNextBlock() => TurnTo(IsLastBlock() ? First.Number : First.Number + Lands.Count);

    public void ShowPreviousBlock() => TurnTo(IsFirstBlock ? First.Number : First.Number - Lands.Count);

    private bool IsFirstBlock => First.StartLevel <= UserProfile.LevelsPerMapContent;

    /// <param name="firstEpisode">With which the block begins that is shown from now on.</param>
    private void TurnTo(int firstEpisode)
    {
        GameUIController.Instance.ShowLoadingScreen(BlockPause, fadesIn: false);
        if (firstEpisode != First.Number)
            Renumber(firstEpisode);
        UpdateEnds();
        RedrawButtons(scrollsToPlayer: false);
        ScrollLater(0.1f);
    }

    /// <summary>Shows what stands at the two ends of the block, and the player's place if the block holds it.</summary>
    public void UpdateEnds()
    {
        var isLast = IsLastBlock();
        Show(Marker("Cloud"), isLast);
        Show(Marker("Next"), !isLast);
        Show(Marker("Pre"), !IsFirstBlock);
        Show(CurrentLevelMark, HoldsPlayer);
        if (HoldsPlayer)
            MarkNewestLevel();
        CallLater(nameof(ShowPin), PinDelay);
        if (MapController.Instance != null && MapController.Instance.Object.ActiveInTree)
            MapController.Instance.GiftBoxes.Place(GiftDelay, areNew: false);
    }

    private bool HoldsPlayer => HoldsLevel(UserProfile.LastUnlockedLevel);

    public void ShowPin()
    {
        if (LevelButtonRoot != null)
            LevelButtonRoot.ShowPart("MovingObject", HoldsPlayer);
    }

    private SceneObject? Marker(string name) => Ground!.Find("Background/ComingSoon-" + name);

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null)
            part.SetActive(shown);
    }
}
