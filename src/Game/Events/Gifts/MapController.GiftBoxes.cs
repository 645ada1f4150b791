using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Puts the gift boxes on their levels of the road. When they are new, they fall there one after the other, and the
/// road follows.
/// </summary>
public partial class MapController
{
    /// <summary>
    /// The templates are called after the kind of box: LevelGiftBox_Wood, _Silver, _Gold and _ThemeReward.
    /// </summary>
    private const string BoxFolder = "Prefabs/UIScreeens/",
        BoxName = "LevelGiftBox_";

    private const float BoxScale = 1.15f,
        BoxHeight = 20;

    /// <summary>Seconds between two boxes that fall.</summary>
    private const float BoxPause = 1;

    private readonly List<SceneObject> placedBoxes = [];

    /// <summary>Waits to place the boxes, or is doing so.</summary>
    private Routine? placing;

    /// <summary>
    /// Boxes are being placed, and the input is shut. News of the ghosts' tournament waits until then, or its window
    /// would take no taps.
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
        if (MakeBox(gift.GiftType.ToString(), gift.Level, button) is not { } box)
            return false;
        box.LocalScale = new Vector3(BoxScale);
        box.AnchoredPosition3 = new Vector3(0, BoxHeight, 0);
        placedBoxes.Add(box);
        PutInPlace(box, falls);
        return true;
    }

    /// <param name="level">The level that earns the box. It becomes a part of its name: "LevelGiftBox_Wood-11".</param>
    private static SceneObject? MakeBox(string kind, int level, SceneObject place)
    {
        var box = ScreenStack.Instance.SpawnTemplate(BoxFolder + BoxName + kind, true);
        if (box == null)
            return null;
        box.Name = $"{BoxName}{kind}-{level}";
        if (box.Get<LevelGiftButton>() is { } button)
            button.Level = level;
        box.SetParent(place, false);
        return box;
    }

    /// <param name="falls">If not, the box stands in its place at once.</param>
    private static void PutInPlace(SceneObject box, bool falls)
    {
        const float height = 2500,
            delay = 0.1f,
            time = 0.5f;
        if (box.Get<MapGift>() is not { } gift)
            return;
        if (!falls)
        {
            gift.SetIdleAnimation();
            return;
        }

        var end = box.LocalPosition.Y;
        box.LocalPosition = box.LocalPosition with { Y = end + height };
        box.DoLocalMoveY(end, time).SetDelay(delay).SetEase(Ease.Linear).OnComplete(gift.OnFallDownComplete);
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
