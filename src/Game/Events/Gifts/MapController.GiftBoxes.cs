using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gift boxes on the levels to come. The box for winning level 10 stands on level 11.</summary>
public partial class MapController
{
    private const string BoxFolder = "Prefabs/UIScreeens/", BoxName = "LevelGiftBox_";
    private const float BoxScale = 1.15f, BoxHeight = 20, FallHeight = 2500, FallTime = 0.5f, BoxPause = 1;

    private readonly List<SceneObject> levelGiftBoxes = [];
    private bool isGiftAnimationRunning;

    /// <summary>Tells at which level the next gift waits.</summary>
    public SceneObject? GiftEventContainer;

    public ImageView? NextGiftImage;

    public string WoodPicture = "", SilverPicture = "", GoldPicture = "";

    private static LevelGiftBox? NextGift
    {
        get
        {
            var won = Gifts.GetWonBox("");
            return Gifts.ShouldShowStartScreen || LevelGiftEventClock.Instance.RemainingTime <= 0 ? null : Gifts.GiftBoxes.FirstOrDefault(box => box != won);
        }
    }

    /// <summary>Shows where the next gift waits; hidden whenever that is not known.</summary>
    public void ShowNextGift()
    {
        if (ShowsTournament) return;
        var next = NextGift;
        Show(GiftEventContainer, next is not null);
        if (next is null || GiftEventContainer == null) return;
        if (NextGiftImage != null) NextGiftImage.Sprite = next.GiftType switch { GiftBoxType.Wood => WoodPicture, GiftBoxType.Silver => SilverPicture, _ => GoldPicture };
        GiftEventContainer.Require("img-bg/txt-unlockAt").Require<TextView>()
            .SetFormattedTextById("txtUnlockAt", new TextPlaceholder("###", (next.Level + 1).ToString(CultureInfo.InvariantCulture)));
    }

    public void OnNextGiftPressed(Button button) => this.Tap(button, nameof(OpenNextGift));

    /// <summary>As its box on the road does.</summary>
    public void OpenNextGift()
    {
        if (NextGift is { } next) LevelGiftEventScreen.Open(next.Level.ToString(CultureInfo.InvariantCulture));
    }

    public void PlaceGiftBoxes(float delay, bool shouldAnimate)
    {
        foreach (var box in levelGiftBoxes)
            if (box != null) Destroy(box);
        levelGiftBoxes.Clear();
        if (State.IsTheme) return;
        // One that still waits would place them again.
        StopRoutine(placing);
        placing = StartRoutine(PlaceGiftBoxesAfter(delay, shouldAnimate));
    }

    private Routine? placing;

    public void PlaceThemeGiftBox(float delay, bool shouldAnimate) => StartRoutine(PlaceThemeGiftBoxAfter(delay, shouldAnimate));

    private IEnumerator<Wait> PlaceGiftBoxesAfter(float delay, bool shouldAnimate)
    {
        yield return Wait.Seconds(delay);
        if (!ShowsTournament && Gifts.GiftBoxes.Count > 0 && !Gifts.ShouldShowStartScreen && LevelButtonRoot != null)
        {
            BeginPlacing(shouldAnimate);
            try
            {
                foreach (var gift in Gifts.GiftBoxes.ToArray())
                {
                    var level = gift.Level + 1;
                    if (UserProfile.LastUnlockedLevel >= level || LevelButtonOf(level) is not { } button) continue;
                    if (MakeBox(gift.GiftType.ToString(), gift.Level, button) is not { } box) continue;
                    box.LocalScale = new Vector3(BoxScale);
                    box.AnchoredPosition3 = new Vector3(0, BoxHeight, 0);
                    levelGiftBoxes.Add(box);
                    LetFall(box, 0.1f, shouldAnimate);
                    if (!shouldAnimate) continue;
                    if (MapRoad.Instance != null) MapRoad.Instance.ScrollToLevel(level);
                    yield return Wait.Seconds(BoxPause);
                }

                if (shouldAnimate && State.EpisodeNumber == NewestEpisode && MapRoad.Instance != null)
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
        }

        StartFirstEntry();
    }

    private IEnumerator<Wait> PlaceThemeGiftBoxAfter(float delay, bool shouldAnimate)
    {
        yield return Wait.Seconds(delay);
        var level = UserProfile.ThemeRewardLevel;
        if (LevelButtonRoot != null && LevelButtonOf(level) is { } button)
        {
            BeginPlacing(false);
            try
            {
                if (MakeBox(nameof(GiftBoxType.ThemeReward), level, LevelButtonRoot) is { } box)
                {
                    box.LocalScale = new Vector3(0.8f);
                    box.AnchoredPosition3 = button.AnchoredPosition3 + new Vector3(0, 15, 0);
                    LetFall(box, 0.5f, shouldAnimate);
                }

                if (shouldAnimate)
                {
                    MarkPlace(button);
                    yield return Wait.Seconds(1.5f);
                    if (LevelButtonOf(LevelInEpisode) is { } newest) MarkPlace(newest);
                }
            }
            finally
            {
                EndPlacing();
            }
        }

        StartFirstEntry();
    }

    /// <summary>The newest level, counted from the first one of its episode.</summary>
    private int LevelInEpisode
    {
        get
        {
            var before = UserProfile.Instance.Episodes.FirstOrDefault(one => one._episodeNumber + 1 == State.EpisodeNumber);
            return UserProfile.LastUnlockedLevel - (before?._lastLevelNumber ?? 0);
        }
    }

    private static SceneObject? MakeBox(string kind, int level, SceneObject place)
    {
        var box = ScreenStack.Instance.SpawnTemplate(BoxFolder + BoxName + kind, true);
        if (box == null) return null;
        box.Name = $"{BoxName}{kind}-{level}";
        box.SetParent(place, false);
        return box;
    }

    private static void LetFall(SceneObject box, float delay, bool falls)
    {
        if (box.Get<MapGift>() is not { } gift) return;
        if (!falls)
        {
            gift.SetIdleAnimation();
            return;
        }

        var end = box.LocalPosition.Y;
        box.LocalPosition = box.LocalPosition with { Y = end + FallHeight };
        box.DoLocalMoveY(end, FallTime).SetDelay(delay).SetEase(Ease.Linear).OnComplete(gift.OnFallDownComplete);
    }

    private void BeginPlacing(bool holdsGround)
    {
        InputController.Instance.DisableInput();
        isGiftAnimationRunning = true;
        if (holdsGround) SetScrolling(false);
    }

    /// <summary>Also when the map is left meanwhile: nobody else would open the input again.</summary>
    private void EndPlacing()
    {
        SetScrolling(true);
        if (InputController.HasInstance) InputController.Instance.EnableInput();
        isGiftAnimationRunning = false;
        if (PlayerPin != null) PlayerPin.Object.SetLastSibling();
    }

    private void SetScrolling(bool isOn)
    {
        if (Ground != null && Ground.Get<ScrollView>() is { } view) view.Enabled = isOn;
    }

    /// <summary>The reward of a theme stands on its level until that level is reached.</summary>
    private void PlaceThemeReward()
    {
        var level = UserProfile.ThemeRewardLevel;
        if (LevelButtonRoot != null && LevelButtonOf(level) != null) LevelButtonRoot.RemovePart($"{BoxName}{nameof(GiftBoxType.ThemeReward)}-{level}");
        if (UserProfile.LastUnlockedEventLevel < level) PlaceThemeGiftBox(0.5f, shouldAnimate: false);
        else if (UserProfile.LastUnlockedEventLevel == level && Settings.GetInt(LevelGiftEventWinnerTheme.TakenKey) == 0)
            Queue("LevelGiftEventWinnerTheme", PopupPriority.RuntimeCondition);
    }
}
