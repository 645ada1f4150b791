using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts the gift boxes on their levels of the road. When they are new, they fall there one after the other, and the
/// road follows.
/// </summary>
public partial class MapController
{
    private const float BoxScale = 1.15f,
        BoxHeight = 20;

    /// <summary>Seconds between two boxes that fall.</summary>
    private const float BoxPause = 1;

    private readonly List<SceneObject> placedBoxes = [];

    /// <summary>Waits to place the boxes, or is doing so.</summary>
    private Routine? placing;

    /// <summary>
    /// Boxes are being placed, and the input is shut. News of the ghosts' tournament is left for the next return to the
    /// map, or its window would take no taps.
    /// </summary>
    private bool isPlacingGifts;

    /// <summary>There are boxes, and the player has been told of them.</summary>
    private static bool HasBoxesToPlace => Gifts.GiftBoxes.Count > 0 && !Gifts.ShouldShowStartScreen;

    /// <summary>Places the boxes anew. The map's queue calls this too, with its arguments in this order.</summary>
    /// <param name="delay">Seconds.</param>
    /// <param name="shouldAnimate">The boxes are new, and fall before the player's eyes.</param>
    public void PlaceGiftBoxes(float delay, bool shouldAnimate)
    {
        foreach (var box in placedBoxes)
            if (box != null)
                Destroy(box);
        placedBoxes.Clear();
        if (State.IsSeason)
            return;
        // One that still waits would place them again.
        StopRoutine(placing);
        placing = StartRoutine(PlaceGiftBoxesAfter(delay, shouldAnimate));
    }

    private IEnumerator<Wait> PlaceGiftBoxesAfter(float delay, bool shouldAnimate)
    {
        yield return Wait.Seconds(delay);
        var isRoadShown = !ShowsTournament && LevelButtonRoot != null;
        if (!isRoadShown || !HasBoxesToPlace)
        {
            StartFirstEntry();
            yield break;
        }

        BeginPlacing(locksScrolling: shouldAnimate);
        try
        {
            foreach (var gift in Gifts.GiftBoxes.ToArray())
            {
                var isPlaced = PlaceGiftBox(gift, falls: shouldAnimate);
                if (!isPlaced || !shouldAnimate)
                    continue;
                if (MapRoad.Instance != null)
                    MapRoad.Instance.ScrollToLevel(gift.StandsOnLevel);
                yield return Wait.Seconds(BoxPause);
            }

            var showsNewestLevel = State.EpisodeNumber == NewestEpisode;
            if (shouldAnimate && showsNewestLevel && MapRoad.Instance != null)
            {
                MapRoad.Instance.ScrollToLevel(UserProfile.LastUnlockedLevel);
                // What waits opens when the map has come to rest.
                yield return Wait.Seconds(MapRoad.GlideTime);
            }
        }
        finally
        {
            EndPlacing();
        }

        StartFirstEntry();
    }

    /// <returns>False if the player has passed the level, or the map does not show it.</returns>
    private bool PlaceGiftBox(LevelGiftBox gift, bool falls)
    {
        if (UserProfile.LastUnlockedLevel >= gift.StandsOnLevel || LevelButtonOf(gift.StandsOnLevel) is not { } button)
            return false;
        if (GiftBoxFigure.Make(gift.GiftType, gift.Level, button) is not { } box)
            return false;
        box.LocalScale = new Vector3(BoxScale);
        box.AnchoredPosition3 = new Vector3(0, BoxHeight, 0);
        placedBoxes.Add(box);
        if (falls)
            GiftBoxFigure.Fall(box);
        else
            GiftBoxFigure.Stand(box);
        return true;
    }

    // ---- Meanwhile the player can do nothing ----

    /// <param name="locksScrolling">The road can't be scrolled by hand either.</param>
    private void BeginPlacing(bool locksScrolling)
    {
        InputController.Instance.DisableInput();
        isPlacingGifts = true;
        if (locksScrolling)
            SetScrolling(false);
    }

    /// <summary>Also called when the map is left meanwhile: nobody else would open the input again.</summary>
    private void EndPlacing()
    {
        SetScrolling(true);
        if (InputController.HasInstance)
            InputController.Instance.EnableInput();
        isPlacingGifts = false;
        if (PlayerPin != null)
            PlayerPin.Object.SetLastSibling();
    }

    private void SetScrolling(bool isOn)
    {
        if (Ground != null && Ground.Get<ScrollView>() is { } view)
            view.Enabled = isOn;
    }
}
