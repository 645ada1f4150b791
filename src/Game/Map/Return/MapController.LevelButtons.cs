using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the level buttons of tournaments and seasons: which levels are open, their stars, and the mark around the
/// current one. The buttons of the road are drawn by <see cref="MapRoad"/>.
/// </summary>
public partial class MapController
{
    private static readonly Color OtherLevelOutline = Color.Parse("#004587"),
        CurrentLevelOutline = Color.Parse("#146700");

    public string CurrentLevelPicture = "",
        UnlockedLevelPicture = "",
        HardLevelPicture = "",
        LockedLevelPicture = "";

    /// <summary>
    /// Draws the levels of the event that is shown, if there is one, and brings the player's level into view.
    /// </summary>
    private void FillLevels()
    {
        if (LevelButtonRoot == null)
            SetUpGround();
        var isOnRoad = UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad)
            FillEvent();
        else if (State.EpisodeNumber == 0)
            State.ShowEpisode(NewestEpisode);

        if (ShowsTournament && !State.IsTheme)
            StartRoutine(nameof(ScrollToEventLevel));
    }

    internal void FillEvent()
    {
        State.ShowEpisode(1);
        var records = OpenEventLevels();
        for (var level = 1; level <= UserProfile.TotalEventLevels; level++)
        {
            if (LevelButtonOf(level) is not { } button || button.Find($"txt-level-{level}") is not { } number)
                continue;
            var enable = button.Require("enable");
            if (level > records.Count)
                ShowClosed(button, enable, number);
            else
                ShowOpen(button, enable, number, records[level - 1]);
            if (!State.IsTheme)
                continue;
            button.Require("disable").SetLastSibling();
            number.SetLastSibling();
        }

        ShowTreasure();
    }

    /// <summary>The records of all levels of the event that can be played, from the first one.</summary>
    private List<LevelRecord> OpenEventLevels()
    {
        List<LevelRecord> records = [];
        if (AreEventLevelsOpen)
            records =
            [
                .. UserProfile
                    .EventLevelRecords.Where(one =>
                        one.LevelNo <= UserProfile.TotalEventLevels && one.Theme == UserProfile.PlayedEventName
                    )
                    .OrderBy(one => one.LevelNo),
            ];
        // The next level is open, too, but gets its record only when it begins.
        if (ShowsTournament && !State.IsTheme && records.Count == UserProfile.LastUnlockedEventLevel - 1)
            records.Add(new LevelRecord { LevelNo = UserProfile.LastUnlockedEventLevel, status = 1 });
        return records;
    }

    private void ShowClosed(SceneObject button, SceneObject enable, SceneObject number)
    {
        if (State.IsTheme)
        {
            enable.Require<ImageView>().Sprite = LockedLevelPicture;
            number.SetActive(false);
            if (ShowsTournament)
                return;
            ResetPlaces(button);
            enable.SetActive(true);
            enable.ShowPart("star", false);
            return;
        }

        button.ShowPart("disable", UserProfile.LastUnlockedEventLevel != 1);
        enable.SetActive(false);
    }

    private void ShowOpen(SceneObject button, SceneObject enable, SceneObject number, LevelRecord record)
    {
        var (isCurrent, isTheme) = (record.LevelNo == UserProfile.LastUnlockedEventLevel, State.IsTheme);
        var isHard = ShowsTournament
            ? TournamentManager.Instance.HardLevels.Contains(record.LevelNo)
            : HardLevels.IsHardOnRoad(record.LevelNo);
        enable.SetActive(record.status == 1);
        if (record.status == 1)
        {
            enable.Require<ImageView>().Sprite = isHard ? HardLevelPicture : UnlockedLevelPicture;
            if (UserProfile.LastUnlockedEventLevel > 2)
                Settings.SetInt(PlayerPin.IntroducedKey, 2);
            ShowWonStars(enable, record, isCurrent);
        }

        number.SetActive(true);
        if (isTheme)
            button.ShowPart("disable", false);
        var isSeasonComplete = isTheme && IsThemeComplete;
        if (isCurrent && !isSeasonComplete)
            MarkCurrent(button, enable, number, isHard);
        else if (ShowsTournament)
            number.Require<TextView>().OutlineColor = OtherLevelOutline;
        if (!ShowsTournament && isTheme)
            ResetPlaces(button);
    }

    private static void ShowWonStars(SceneObject enable, LevelRecord record, bool isCurrent)
    {
        if (enable.Find("star") is not { } place)
            return;
        place.LocalScale = Vector3.One;
        // The pin draws those of the last level before it walks to the treasure.
        place.SetActive(!(IsTournamentWon && isCurrent));
        // A level that has been passed has at least one star, even if its record was lost.
        SetStars(place, isCurrent ? record.LevelStar : Math.Max(record.LevelStar, 1));
    }

    /// <param name="place">The part of a level button with the stars.</param>
    /// <param name="count">0 to 3.</param>
    internal static void SetStars(SceneObject place, int count)
    {
        place.ShowPart("places", count > 0);
        for (var star = 1; star <= 3; star++)
            place.ShowPart($"star_{star}", star <= count);
    }

    private void MarkCurrent(SceneObject button, SceneObject enable, SceneObject number, bool isHard)
    {
        if (ShowsTournament && !State.IsTheme)
        {
            enable.Require<ImageView>().Sprite = isHard ? HardLevelPicture : CurrentLevelPicture;
            if (LevelButtonRoot!.Find("selected level") is { } mark)
            {
                mark.SetActive(!isHard && !IsTournamentWon);
                mark.Position = enable.Position with { Z = 0 };
            }

            number.Require<TextView>().OutlineColor = CurrentLevelOutline;
        }

        if (State is { IsTheme: true, UnlocksLevel: true })
        {
            // They appear when the level opens.
            number.SetActive(false);
            enable.SetActive(false);
            if (!ShowsTournament)
                button.ShowPart("disable", true);
        }

        if (ShowsTournament)
            button.ShowPart("disable", false);
    }

    /// <summary>
    /// Puts the parts of a season's button where they belong. The shade over a closed level is half as large as its
    /// picture.
    /// </summary>
    private static void ResetPlaces(SceneObject button)
    {
        button.Require("enable").AnchoredPosition = Vector2.Zero;
        var shade = button.Require("disable");
        if (shade.Get<ImageView>() is { NativeSize: { } size } && shade.Rect is { } rect)
            rect.SetSize(size / 2);
        shade.AnchoredPosition = new Vector2(1, 5);
    }

    private void ShowTreasure()
    {
        if (!State.IsTheme || LevelButtonRoot!.Find("Treasure_Box_Animation") is not { } treasure)
            return;
        var isTaken = Settings.GetInt(EpisodeRewards.ThemeTakenKey, -1) > 0;
        if (isTaken && treasure.Get<StateAnimator>() is { } animator)
            animator.SetTrigger("box_opened");
        treasure.ShowPart("tresurebox", !isTaken);
    }

    // ---- Turning the window ----

    public void OnOrientationChanged(int orientation) => CallLater(nameof(FitToWindow), 0.2f);

    public void FitToWindow()
    {
        if (ShowsTournament && Ground != null)
            SetGroundWidth();
        StopEventScroll();
        if (UserProfile.PlayedEventName.Length > 0 && !State.IsTheme)
            StartRoutine(nameof(ScrollToEventLevel));
        if (ShowsTournament && !State.IsTheme)
            MoveMarkToCurrentLevel();
    }

    private void MoveMarkToCurrentLevel()
    {
        if (
            LevelButtonOf(UserProfile.LastUnlockedEventLevel) is not { } button
            || button.Find("enable") is not { } enable
        )
            return;
        if (LevelButtonRoot!.Find("selected level") is not { } mark)
            return;
        mark.Position = enable.Position with { Z = 0 };
        mark.LocalPosition = mark.LocalPosition with { Z = 0 };
    }
}
