using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The gift box on a level of a season. It stands there until that level is reached, and then it opens.
/// </summary>
public sealed class SeasonGiftOnMap : Component
{
    /// <summary>Waits to place the box.</summary>
    private Routine? placing;

    private static MapController Map => MapController.Instance!;

    /// <summary>The map of the season is shown again.</summary>
    internal void Refresh()
    {
        RemoveBox();
        var levelsToGo = Seasons.GiftLevel - EventLevels.LastUnlocked;
        var isTaken = Settings.GetInt(LevelGiftEventWinnerTheme.TakenKey) != 0;
        if (levelsToGo > 0)
        {
            // If the map is shown twice in a row, two boxes would be placed.
            StopRoutine(placing);
            placing = StartRoutine(PlaceBoxSoon());
        }
        else if (levelsToGo == 0 && !isTaken)
            MapQueue.Enqueue(nameof(LevelGiftEventWinnerTheme), PopupPriority.Urgent);
    }

    private static void RemoveBox()
    {
        var level = Seasons.GiftLevel;
        if (Map.LevelButtonRoot != null && Map.FindLevelButton(level) != null)
            Map.LevelButtonRoot.RemovePart(GiftBoxSpawner.NameOf(GiftBoxType.ThemeReward, level));
    }

    /// <summary>Puts the box on its level, once the map stands.</summary>
    private static IEnumerator<Wait> PlaceBoxSoon()
    {
        const float delay = 0.5f;
        yield return Wait.Seconds(delay);
        if (Map.LevelButtonRoot != null && Map.FindLevelButton(Seasons.GiftLevel) is { } button)
            PlaceBox(Map.LevelButtonRoot, button);
        // If something still waits in the map's queue, it opens now.
        Map.QueueRunner.ShowNext();
    }

    private static void PlaceBox(SceneObject levels, SceneObject button)
    {
        Map.GiftBoxes.Pause.Start(locksScrolling: false);
        if (GiftBoxSpawner.Make(GiftBoxType.ThemeReward, Seasons.GiftLevel, levels) is { } box)
            PutAbove(button, box);
        // This also brings the player's pin in front of the box.
        Map.GiftBoxes.Pause.End();
    }

    private static void PutAbove(SceneObject levelButton, SceneObject box)
    {
        const float boxSize = 0.8f,
            heightAboveButton = 15;
        box.LocalScale = new Vector3(boxSize);
        box.AnchoredPosition3 = levelButton.AnchoredPosition3 + new Vector3(0, heightAboveButton, 0);
        GiftBoxSpawner.PlayIdle(box);
    }
}
