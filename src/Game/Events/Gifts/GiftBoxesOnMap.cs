using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts the gift boxes on their levels of the road. When they are new, they fall there one after the other, and the
/// road follows.
/// </summary>
public sealed class GiftBoxesOnMap : Component
{
    private const float BoxScale = 1.15f,
        BoxHeight = 20;

    /// <summary>Seconds between two boxes that fall.</summary>
    private const float BoxPause = 1;

    private readonly List<SceneObject> placedBoxes = [];

    /// <summary>Waits to place the boxes, or is doing so.</summary>
    private Routine? placing;

    internal GiftPause Pause { get; } = new();

    private static MapController Map => MapController.Instance!;

    private static LevelGiftEventController Gifts => LevelGiftEventController.Instance;

    /// <summary>There are boxes, and the player has been told of them.</summary>
    private static bool HasBoxesToPlace => Gifts.GiftBoxes.Count > 0 && !Gifts.ShouldShowStartScreen;

    /// <summary>Lets new boxes fall onto the road when it is their turn in the map's queue.</summary>
    internal static QueuedAction NewBoxes =>
        new("PlaceGiftBoxes", PopupPriority.Urgent, () => Map.GiftBoxes.Place(delay: 0, areNew: true))
        {
            CallsNextEntry = true,
        };

    /// <summary>Places the boxes again, on the road. Afterwards the map's queue goes on.</summary>
    /// <param name="delay">Seconds.</param>
    /// <param name="areNew">The boxes fall before the player's eyes, one after the other, and the road scrolls
    /// along.</param>
    public void Place(float delay, bool areNew)
    {
        foreach (var box in placedBoxes)
            if (box != null)
                Destroy(box);
        placedBoxes.Clear();
        if (Map.State.IsSeason)
            return;
        // If an earlier call still waits for its delay, it would place them twice. The map's queue, which may wait for
        // its end, goes on after this one.
        StopRoutine(placing);
        placing = StartRoutine(PlaceAfter(delay, areNew));
    }

    private IEnumerator<Wait> PlaceAfter(float delay, bool areNew)
    {
        yield return Wait.Seconds(delay);
        var isRoadShown = !Map.ShowsTournament && Map.LevelButtonRoot != null;
        if (isRoadShown && HasBoxesToPlace)
        {
            Pause.Start(locksScrolling: areNew);
            try
            {
                foreach (var wait in PlaceAll(areNew))
                    yield return wait;
            }
            finally
            {
                // Also if the map is left while boxes fall: nobody else would open the input again.
                Pause.End();
            }
        }

        // The map's queue has waited for this: see CallsNextEntry above.
        Map.QueueRunner.ShowNext();
    }

    private IEnumerable<Wait> PlaceAll(bool areNew)
    {
        foreach (var gift in Gifts.GiftBoxes.ToArray())
        {
            var isPlaced = PutBoxOnLevel(gift, falls: areNew);
            if (!isPlaced || !areNew)
                continue;
            ScrollTo(gift.StandsOnLevel);
            yield return Wait.Seconds(BoxPause);
        }

        if (areNew && CanReturnToPlayer)
        {
            ScrollTo(UserProfile.LastUnlockedLevel);
            // Windows that wait in the map's queue open when the road has come to rest.
            yield return Wait.Seconds(RoadScroller.GlideTime);
        }
    }

    /// <summary>The road that is shown has the player's newest level.</summary>
    private static bool CanReturnToPlayer => Map.State.EpisodeNumber == Map.NewestEpisode && MapRoad.Instance != null;

    private static void ScrollTo(int level)
    {
        if (MapRoad.Instance != null)
            MapRoad.Instance.Scroller.ScrollTo(level);
    }

    /// <returns>False if the player has passed the level, or the map does not show it.</returns>
    private bool PutBoxOnLevel(LevelGiftBox gift, bool falls)
    {
        if (UserProfile.LastUnlockedLevel >= gift.StandsOnLevel)
            return false;
        if (Map.FindLevelButton(gift.StandsOnLevel) is not { } button)
            return false;
        if (GiftBoxSpawner.Make(gift.GiftType, gift.Level, button) is not { } box)
            return false;
        box.LocalScale = new Vector3(BoxScale);
        box.AnchoredPosition3 = new Vector3(0, BoxHeight, 0);
        placedBoxes.Add(box);
        if (falls)
            GiftBoxSpawner.DropIn(box);
        else
            GiftBoxSpawner.PlayIdle(box);
        return true;
    }
}
