using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The level buttons of tournaments and themes: which are open, their stars, and the mark of the current one. Those of the road
/// are drawn by <see cref="MapRoad"/>.
/// </summary>
public partial class MapController
{
    private static readonly Color OtherLevelOutline = Color.Parse("#004587"), CurrentLevelOutline = Color.Parse("#146700");

    public string CurrentLevelPicture = "", UnlockedLevelPicture = "", HardLevelPicture = "", LockedLevelPicture = "";

    public int FillLevels()
    {
        if (LevelButtonRoot == null) SetUpGround();
        var isOnRoad = UserProfile.PlayedEventName.Length == 0;
        if (!isOnRoad) FillEvent();
        else if (State.EpisodeNumber == 0) State.ShowEpisode(NewestEpisode);

        if (ShowsTournament && !State.IsTheme) StartRoutine(nameof(ScrollToEventLevel));
        return 0;
    }

    internal void FillEvent()
    {
        State.ShowEpisode(1);
        List<LevelRecord> records = [];
        if (UserProfile.ThemeUnlockLevel < UserProfile.LastUnlockedLevel)
            records = [.. UserProfile.EventLevelRecords.Where(one => one.LevelNo <= UserProfile.TotalEventLevels && one.Theme == UserProfile.PlayedEventName)
                .OrderBy(one => one.LevelNo)];
        // The record of the next level is made as it begins, but it is open.
        if (ShowsTournament && !State.IsTheme && records.Count == UserProfile.LastUnlockedEventLevel - 1)
            records.Add(new LevelRecord { LevelNo = UserProfile.LastUnlockedEventLevel, status = 1 });
        for (var level = 1; level <= UserProfile.TotalEventLevels; level++)
        {
            if (LevelButtonOf(level) is not { } button || button.Find($"txt-level-{level}") is not { } number) continue;
            var enable = button.Require("enable");
            if (level > records.Count) ShowClosed(button, enable, number);
            else ShowOpen(button, enable, number, records[level - 1]);
            if (!State.IsTheme) continue;
            button.Require("disable").SetLastSibling();
            number.SetLastSibling();
        }

        ShowTreasure();
    }

    private void ShowClosed(SceneObject button, SceneObject enable, SceneObject number)
    {
        if (State.IsTheme)
        {
            enable.Require<ImageView>().Sprite = LockedLevelPicture;
            number.SetActive(false);
            if (ShowsTournament) return;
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
        var isHard = ShowsTournament ? TournamentManager.Instance.HardLevels.Contains(record.LevelNo) : HardLevels.IsHardOnRoad(record.LevelNo);
        var picture = enable.Require<ImageView>();
        enable.SetActive(record.status == 1);
        if (record.status == 1)
        {
            picture.Sprite = isHard ? HardLevelPicture : UnlockedLevelPicture;
            if (UserProfile.LastUnlockedEventLevel > 2) Settings.SetInt(PlayerPin.IntroducedKey, 2);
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
        if (isCurrent && !(isTheme && IsThemeComplete))
            MarkCurrent(button, enable, number, isHard);
        else if (ShowsTournament) number.Require<TextView>().OutlineColor = OtherLevelOutline;
        if (!ShowsTournament && isTheme) ResetPlaces(button);
    }

    internal static void SetStars(SceneObject place, int count)
    {
        place.ShowPart("places", count > 0);
        for (var star = 1; star <= 3; star++) place.ShowPart($"star_{star}", star <= count);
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
            // The opening of the level shows them.
            number.SetActive(false);
            enable.SetActive(false);
            if (!ShowsTournament) button.ShowPart("disable", true);
        }

        if (ShowsTournament) button.ShowPart("disable", false);
    }

    /// <summary>The shade over a closed level is half as large as the template's, however often this runs.</summary>
    private static void ResetPlaces(SceneObject button)
    {
        button.Require("enable").AnchoredPosition = Vector2.Zero;
        var shade = button.Require("disable");
        if (shade.Get<ImageView>() is { NativeSize: { } size } && shade.Rect is { } rect) rect.SetSize(size / 2);
        shade.AnchoredPosition = new Vector2(1, 5);
    }

    private void ShowTreasure()
    {
        if (!State.IsTheme || LevelButtonRoot!.Find("Treasure_Box_Animation") is not { } treasure) return;
        var isTaken = Settings.GetInt(EpisodeRewards.ThemeTakenKey, -1) > 0;
        if (isTaken && treasure.Get<StateAnimator>() is { } animator) animator.SetTrigger("box_opened");
        treasure.ShowPart("tresurebox", !isTaken);
    }

    // ---- Turning the window ----

    public void OnOrientationChanged(int orientation) => CallLater(nameof(FitToWindow), 0.2f);

    public void FitToWindow()
    {
        if (ShowsTournament && Ground != null) SetGroundWidth();
        StopEventScroll();
        if (UserProfile.PlayedEventName.Length > 0 && !State.IsTheme) StartRoutine(nameof(ScrollToEventLevel));
        if (!ShowsTournament || State.IsTheme || LevelButtonOf(UserProfile.LastUnlockedEventLevel) is not { } button || button.Find("enable") is not { } enable) return;
        if (LevelButtonRoot!.Find("selected level") is not { } mark) return;
        mark.Position = enable.Position with { Z = 0 };
        mark.LocalPosition = mark.LocalPosition with { Z = 0 };
    }
}
