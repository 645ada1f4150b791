/*
 * Places the gift boxes of an event, and the single box of a theme, on the map, and shows where
 * the next gift waits. Both kinds of box are set by routines that wait, block input through
 * BeginPlacing, make each box with MakeBox and let it fall with LetFall. EndPlacing stands in a
 * finally block, so input and scrolling come back however the placing ends. Once a routine has run
 * through, it calls StartFirstEntry, even if it placed nothing.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gift boxes on the levels to come. The box for winning level 10 stands on level 11.</summary>
public partial class EpisodeScreenManager
{
    private const string BoxFolder = "Prefabs/UIScreeens/", BoxName = "LevelGiftBox_";
    private const float BoxScale = 1.15f, BoxHeight = 20, FallHeight = 2500, FallTime = 0.5f, BoxPause = 1;

    public List<SceneObject> levelGiftBoxes = [];
    public bool isGiftAnimationRunning;

    /// <summary>Tells at which level the next gift waits.</summary>
    public SceneObject? giftEventContainer;

    public ImageView? GiftImgToSet;

    public string img_bronze = "", img_silver = "", img_gold = "";

    /// <summary>
    /// Null while the start window is still to be shown or once the time has run out; otherwise the
    /// first gift in the list that is not the one won last.
    /// </summary>
    private static LevelGiftEventRewards? NextGift
    {
        get
        {
            var won = Gifts.GetCompletedLevelRewardDetails("");
            return Gifts.doShowStartScreen || LevelGiftEventTimerController.Instance.RemainingTime <= 0 ? null : Gifts.lstLevelGiftDetails.Find(box => box != won);
        }
    }

    /// <summary>Shows where the next gift waits; hidden whenever that is not known.</summary>
    public void CheckForGiftEventStatus()
    {
        if (isEventLevel) return;
        var next = NextGift;
        Show(giftEventContainer, next is not null);
        if (next is null || giftEventContainer == null) return;
        // Every kind other than wood and silver gets the gold picture.
        if (GiftImgToSet != null) GiftImgToSet.Sprite = next.GiftType switch { GiftboxType.Wood => img_bronze, GiftboxType.Silver => img_silver, _ => img_gold };
        // A gift for winning level 10 is announced for level 11, where its box stands.
        giftEventContainer.Require("img-bg/txt-unlockAt").Require<TextView>()
            .setFormattedTextWithID("txtUnlockAt", new TextFormation("###", (next.Level + 1).ToString(CultureInfo.InvariantCulture)));
    }

    public void OnNextGiftPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.purple_button, nameof(OpenNextGift));

    /// <summary>As its box on the road does.</summary>
    public void OpenNextGift()
    {
        // The gift is looked up anew at the tap, so nothing opens if the time has run out since
        // the button was shown.
        if (NextGift is { } next) LevelGiftEventScreen.Open(next.Level.ToString(CultureInfo.InvariantCulture));
    }

    public void SetLevelGiftboxes(float delay, bool doAnimateBoxes)
    {
        // Old boxes go before the check for a special episode, so none are left standing there.
        foreach (var box in levelGiftBoxes)
            if (box != null) Destroy(box);
        levelGiftBoxes.Clear();
        if (EpisodeData._isSpecialEpisode) return;
        // One that still waits would place them again.
        StopRoutine(placing);
        placing = StartRoutine(SetLevelGiftboxesWithDelay(delay, doAnimateBoxes));
    }

    /// <summary>
    /// The last placing routine of the event's boxes, kept so that a new call can stop it. The
    /// theme's routine is not kept here.
    /// </summary>
    private Routine? placing;

    public void SetLevelGiftboxesTheme(float delay, bool doAnimateBoxes) => StartRoutine(SetLevelGiftboxesThemeWithDelay(delay, doAnimateBoxes));

    private IEnumerator<Wait> SetLevelGiftboxesWithDelay(float delay, bool doAnimateBoxes)
    {
        yield return Wait.Seconds(delay);
        if (!isEventLevel && Gifts.lstLevelGiftDetails.Count > 0 && !Gifts.doShowStartScreen && _container_episodeLevel != null)
        {
            BeginPlacing(doAnimateBoxes);
            try
            {
                // The routine pauses between boxes, and the list may change meanwhile; looping
                // over a copy keeps that from throwing.
                foreach (var gift in Gifts.lstLevelGiftDetails.ToArray())
                {
                    var level = gift.Level + 1;
                    // A box whose level is already reached is left out: with level 11 unlocked,
                    // the gift of level 10 gets none.
                    if (UserProfile.LastUnlokedLevel >= level || LevelButton(level) is not { } button) continue;
                    if (MakeBox(gift.GiftType.ToString(), gift.Level, button) is not { } box) continue;
                    box.LocalScale = new Vector3(BoxScale);
                    box.AnchoredPosition3 = new Vector3(0, BoxHeight, 0);
                    levelGiftBoxes.Add(box);
                    LetFall(box, 0.1f, doAnimateBoxes);
                    // Without animation there is no pause, so all boxes appear in the same step.
                    if (!doAnimateBoxes) continue;
                    if (EpisodeScrollManager.Instance != null) EpisodeScrollManager.Instance.MoveEpisodeToLevel1(level);
                    yield return Wait.Seconds(BoxPause);
                }

                // After the last box the map glides back to the player's newest level, but only in
                // the episode that holds it.
                if (doAnimateBoxes && EpisodeData._currentEpisodeNumber == NewestEpisode && EpisodeScrollManager.Instance != null)
                {
                    EpisodeScrollManager.Instance.MoveEpisodeToLevel1(UserProfile.LastUnlokedLevel);
                    // What waits opens when the map has come to rest.
                    yield return Wait.Seconds(EpisodeScrollManager.GlideTime);
                }
            }
            finally
            {
                EndPlacing();
            }
        }

        StartFirstEntry();
    }

    private IEnumerator<Wait> SetLevelGiftboxesThemeWithDelay(float delay, bool doAnimateBoxes)
    {
        yield return Wait.Seconds(delay);
        var level = UserProfile.instance.themeRewardLevel;
        if (_container_episodeLevel != null && LevelButton(level) is { } button)
        {
            BeginPlacing(false);
            try
            {
                if (MakeBox(nameof(GiftboxType.ThemeReward), level, _container_episodeLevel) is { } box)
                {
                    box.LocalScale = new Vector3(0.8f);
                    // This box hangs on the container, not on the button, so its place is reckoned
                    // from the button's.
                    box.AnchoredPosition3 = button.AnchoredPosition3 + new Vector3(0, 15, 0);
                    LetFall(box, 0.5f, doAnimateBoxes);
                }

                if (doAnimateBoxes)
                {
                    // The position object visits the gift's level for 1.5 seconds, then goes to
                    // the newest level.
                    PutPositionObject(button);
                    yield return Wait.Seconds(1.5f);
                    if (LevelButton(LevelInEpisode) is { } newest) PutPositionObject(newest);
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
            // If the episode before ended at level 20 and level 23 is the newest, this gives 3.
            // Without an earlier episode nothing is subtracted.
            var before = UserProfile.instance.AllEpisodeLastLevelDetails.Find(one => one._episodeNumber + 1 == EpisodeData._currentEpisodeNumber);
            return UserProfile.LastUnlokedLevel - (before?._lastLevelNumber ?? 0);
        }
    }

    private static SceneObject? MakeBox(string kind, int level, SceneObject place)
    {
        var box = StackManager.instance.SpawnPrefabFromResources(BoxFolder + BoxName + kind, true);
        if (box == null) return null;
        // Wood for level 10 becomes "LevelGiftBox_Wood-10". PlaceThemeReward finds its old box by
        // this name, so both must build it alike.
        box.Name = $"{BoxName}{kind}-{level}";
        box.SetParent(place, false);
        return box;
    }

    /// <summary>
    /// The box must already be in its final place, because its present height is taken as the end
    /// of the fall: a Y of 20 makes it start at 2520. A box without a MapGift just stays there.
    /// </summary>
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

    /// <summary>
    /// Each call needs an EndPlacing after it, or the input stays off. The ground is held only for
    /// animated event boxes, when the routine itself moves the map.
    /// </summary>
    private void BeginPlacing(bool holdsGround)
    {
        InputController.instance.DisableInput();
        isGiftAnimationRunning = true;
        if (holdsGround) SetScrolling(false);
    }

    /// <summary>Also when the map is left meanwhile: nobody else would open the input again.</summary>
    private void EndPlacing()
    {
        SetScrolling(true);
        if (InputController.HasInstance) InputController.instance.EnableInput();
        isGiftAnimationRunning = false;
        if (_movingObject != null) _movingObject.Object.SetLastSibling();
    }

    private void SetScrolling(bool isOn)
    {
        if (_container_episodeContent != null && _container_episodeContent.Get<ScrollView>() is { } view) view.Enabled = isOn;
    }

    /// <summary>The reward of a theme stands on its level until that level is reached.</summary>
    private void PlaceThemeReward()
    {
        var level = UserProfile.instance.themeRewardLevel;
        // An earlier box is removed first, so that repeated calls don't stack them.
        if (_container_episodeLevel != null && LevelButton(level) != null) _container_episodeLevel.RemovePart($"{BoxName}{nameof(GiftboxType.ThemeReward)}-{level}");
        // With the reward on level 15, a player at 14 sees the box, one at 15 gets the winner's
        // window unless it was taken, and one at 16 gets neither.
        if (UserProfile.Theme_LastUnlokedLevel < level) SetLevelGiftboxesTheme(0.5f, doAnimateBoxes: false);
        else if (UserProfile.Theme_LastUnlokedLevel == level && Settings.GetInt(LevelGiftEventWinnerTheme.TakenKey) == 0)
            Queue("LevelGiftEventWinnerTheme", PopupPriority.RuntimeCondition);
    }
}
