/*
 * Draws the level buttons of a running event on the ground held in _container_episodeLevel.
 * FillData is the entry: on the road it only sets the episode number and flags, otherwise
 * FillEvent pairs records with buttons and hands each to ShowOpen or ShowClosed. ShowOpen passes
 * the current level on to MarkCurrent, which overrides part of what was just set. The look depends
 * on isEventLevel and EpisodeData._isSpecialEpisode; both can be set at once, so the branches test
 * them separately. After a turn of the window, CheckOrientation moves the mark without filling the
 * buttons again.
 */
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level buttons of tournaments and themes: which are open, their stars, and the mark of the current one. Those of the road
/// are drawn by <see cref="EpisodeScrollManager"/>.
/// </summary>
public partial class EpisodeScreenManager
{
    private static readonly Color OtherLevelOutline = Color.Parse("#004587"), CurrentLevelOutline = Color.Parse("#146700");

    /// <summary>
    /// Pictures for a button's "enable" part. Here img_currentLevel is used only without the
    /// special flag, and img_lockedLevel only with it.
    /// </summary>
    public string img_currentLevel = "", img_unlockedLevel = "", img_hardLevel = "", img_lockedLevel = "";

    /// <summary>
    /// Finds the ground's parts first if they are missing, since the buttons are looked up below
    /// them. The result is always 0 and says nothing about success.
    /// </summary>
    public int FillData()
    {
        if (_container_episodeLevel == null) SetRefrencesForEpsiodeContainer();
        var isOnRoad = UserProfile.RunningEvent.Length == 0;
        if (isOnRoad)
        {
            if (EpisodeData._currentEpisodeNumber == 0) EpisodeData._currentEpisodeNumber = NewestEpisode;
            if (UserProfile.LastUnlokedLevel > 1) Constants.introLevelNo = IntroOver;
        }
        else FillEvent();

        if (!EpisodeData._unlockEpisode && isOnRoad) MoveFrameToPosition = true;
        if (isEventLevel && !EpisodeData._isSpecialEpisode) StartRoutine(nameof(EventEpisodeScroll));
        return 0;
    }

    internal void FillEvent()
    {
        EpisodeData._currentEpisodeNumber = 1;
        List<LevelData> records = [];
        // If this condition fails the list stays empty, and all buttons are drawn closed, except a
        // first level that is added below.
        if (UserProfile.UnlockLevelForTheme < UserProfile.LastUnlokedLevel)
            records = [.. UserProfile.ThemelevelDetails.Where(one => one.LevelNo <= UserProfile.TotalThemeLevles && one.Theme == UserProfile.RunningEvent)
                .OrderBy(one => one.LevelNo)];
        // The record of the next level is made as it begins, but it is open.
        if (isEventLevel && !EpisodeData._isSpecialEpisode && records.Count == UserProfile.Theme_LastUnlokedLevel - 1)
            records.Add(new LevelData { LevelNo = UserProfile.Theme_LastUnlokedLevel, status = 1 });
        // Record and button are paired by position: records[level - 1] is right only if the sorted
        // list has one record for each level from 1 on. With Theme_LastUnlokedLevel 3 and records
        // for 1 and 2, the step above adds level 3, so 1 to 3 are open and 4 onwards closed.
        for (var level = 1; level <= UserProfile.TotalThemeLevles; level++)
        {
            // A ground may have fewer buttons than the event has levels; a missing button or
            // number is passed over.
            if (LevelButton(level) is not { } button || button.Find($"txt-level-{level}") is not { } number) continue;
            var enable = button.Require("enable");
            if (level > records.Count) ShowClosed(button, enable, number);
            else ShowOpen(button, enable, number, records[level - 1]);
            if (!EpisodeData._isSpecialEpisode) continue;
            // The order counts: the number must come after the shade among the siblings.
            button.Require("disable").SetLastSibling();
            number.SetLastSibling();
        }

        ShowTreasure();
    }

    /// <summary>
    /// With the special flag, a closed level keeps its "enable" part, which then carries the locked
    /// picture, and loses its number. Without it, "enable" is hidden and the shade stands in,
    /// except while the player is still on level 1.
    /// </summary>
    private void ShowClosed(SceneObject button, SceneObject enable, SceneObject number)
    {
        if (EpisodeData._isSpecialEpisode)
        {
            enable.Require<ImageView>().Sprite = img_lockedLevel;
            number.SetActive(false);
            if (isEventLevel) return;
            ResetPlaces(button);
            enable.SetActive(true);
            enable.ShowPart("star", false);
            return;
        }

        button.ShowPart("disable", UserProfile.Theme_LastUnlokedLevel != 1);
        enable.SetActive(false);
    }

    private void ShowOpen(SceneObject button, SceneObject enable, SceneObject number, LevelData record)
    {
        var (isCurrent, isTheme) = (record.LevelNo == UserProfile.Theme_LastUnlokedLevel, EpisodeData._isSpecialEpisode);
        var isHard = (isEventLevel ? TournamentManager.Instance.HardLevels : UserProfile.instance.HardLevelDataFromList).Contains(record.LevelNo);
        var picture = enable.Require<ImageView>();
        enable.SetActive(record.status == 1);
        if (record.status == 1)
        {
            picture.Sprite = isHard ? img_hardLevel : img_unlockedLevel;
            // A passed level recorded with 0 stars shows 1; the current level with 0 shows none,
            // as it may not be won yet.
            if (UserProfile.Theme_LastUnlokedLevel > 2) Settings.SetInt(EpisodeScreenFrameMove.IntroducedKey, 2);
            // Whoever has passed a level has won a star there, whatever the record says.
            var stars = isCurrent || record.LevelStar >= 1 ? record.LevelStar : 1;
            if (enable.Find("star") is { } place)
            {
                place.LocalScale = Vector3.One;
                // Those of the last level are drawn on the way to the treasure.
                place.SetActive(!(IsTournamentWon && isCurrent));
                SetStars(place, stars);
            }
        }

        number.SetActive(true);
        if (isTheme) button.ShowPart("disable", false);
        // In a completed theme no level is marked as current, so the last one keeps the look of
        // the others.
        if (isCurrent && !(isTheme && IsThemeComplete))
            MarkCurrent(button, enable, number, isHard);
        else if (isEventLevel) number.Require<TextView>().OutlineColor = OtherLevelOutline;
        if (!isEventLevel && isTheme) ResetPlaces(button);
    }

    internal static void SetStars(SceneObject place, int count)
    {
        place.ShowPart("places", count > 0);
        // A count of 2 shows star_1 and star_2 and hides star_3; 0 hides all three, and the places
        // with them.
        for (var star = 1; star <= 3; star++) place.ShowPart($"star_{star}", star <= count);
    }

    /// <summary>
    /// Must run after ShowOpen has set picture, number and shade, because it replaces some of them.
    /// A hard level keeps its hard picture even when current, and gets no "selected level" mark.
    /// </summary>
    private void MarkCurrent(SceneObject button, SceneObject enable, SceneObject number, bool isHard)
    {
        if (isEventLevel && !EpisodeData._isSpecialEpisode)
        {
            enable.Require<ImageView>().Sprite = isHard ? img_hardLevel : img_currentLevel;
            if (_container_episodeLevel!.Find("selected level") is { } mark)
            {
                mark.SetActive(!isHard && !IsTournamentWon);
                // The mark hangs below the level container, not below the button, so Position is
                // copied rather than LocalPosition.
                mark.Position = enable.Position with { Z = 0 };
            }

            number.Require<TextView>().OutlineColor = CurrentLevelOutline;
        }

        // StateManager clears _unlockLevel before it calls FillData for a special episode, so from
        // there this is skipped and the level is drawn open at once.
        if (EpisodeData is { _isSpecialEpisode: true, _unlockLevel: true })
        {
            // The opening of the level shows them.
            number.SetActive(false);
            enable.SetActive(false);
            if (!isEventLevel) button.ShowPart("disable", true);
        }

        if (isEventLevel) button.ShowPart("disable", false);
    }

    /// <summary>The shade over a closed level is half as large as the template's, however often this runs.</summary>
    private static void ResetPlaces(SceneObject button)
    {
        button.Require("enable").AnchoredPosition = Vector2.Zero;
        var shade = button.Require("disable");
        // Reckoned from the picture's own size, not from the present one, which would halve again
        // on each run: 120 by 80 gives 60 by 40 every time.
        if (shade.Get<ImageView>() is { NativeSize: { } size } && shade.Rect is { } rect) rect.SetSize(size / 2);
        shade.AnchoredPosition = new Vector2(1, 5);
    }

    private void ShowTreasure()
    {
        if (!EpisodeData._isSpecialEpisode || _container_episodeLevel!.Find("Treasure_Box_Animation") is not { } treasure) return;
        // A key that was never stored reads as -1 and counts as not taken; only a value above 0
        // hides the box.
        var isTaken = Settings.GetInt(EpisodeCompleteRewards.ThemeTakenKey, -1) > 0;
        if (isTaken && treasure.Get<StateAnimator>() is { } animator) animator.SetTrigger("box_opened");
        treasure.ShowPart("tresurebox", !isTaken);
    }

    // ---- Turning the window ----

    public void OrientationDetector_OnOrientationChanged(int obj) => CallLater(nameof(CheckOrientation), 0.2f);

    public void CheckOrientation()
    {
        // Comes before the mark is placed below, because a new scale of the ground also moves the
        // buttons that the mark follows.
        if (isEventLevel && _container_episodeContent != null) SetContentWidth();
        // A glide that began before the turn would end elsewhere.
        eventGlide?.Kill();
        ScrollCalled = false;
        if (UserProfile.RunningEvent.Length > 0 && !EpisodeData._isSpecialEpisode) StartRoutine(nameof(EventEpisodeScroll));
        if (!isEventLevel || EpisodeData._isSpecialEpisode || LevelButton(UserProfile.Theme_LastUnlokedLevel) is not { } button || button.Find("enable") is not { } enable) return;
        if (_container_episodeLevel!.Find("selected level") is not { } mark) return;
        mark.Position = enable.Position with { Z = 0 };
        mark.LocalPosition = mark.LocalPosition with { Z = 0 };
    }
}
