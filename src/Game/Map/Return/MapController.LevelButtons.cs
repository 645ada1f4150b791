using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the level buttons of tournaments and seasons: which levels are open, their stars, and the ring around the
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

        if (ShowsTournamentLevels)
            StartRoutine(nameof(ScrollToEventLevel));
    }

    internal void FillEvent()
    {
        State.ShowEpisode(1);
        var records = OpenEventLevels();
        for (var level = 1; level <= UserProfile.TotalEventLevels; level++)
        {
            if (FindEventButton(level) is not { } button)
                continue;
            if (level > records.Count)
                ShowClosed(button);
            else
                ShowOpen(button, records[level - 1]);
            if (!State.IsSeason)
                continue;
            button.Shade.SetLastSibling();
            button.Number.SetLastSibling();
        }

        ShowTreasure();
    }

    /// <summary>The parts of a level button of an event.</summary>
    /// <param name="Picture">The level itself, with its stars. Hidden while the level is closed, but not in a
    /// season.</param>
    /// <param name="Shade">Lies over a closed level.</param>
    private sealed record EventButton(SceneObject Picture, SceneObject Shade, SceneObject Number);

    /// <returns>Null if the ground has no button, or one without a number, for this level.</returns>
    private EventButton? FindEventButton(int level) =>
        LevelButtonOf(level) is { } button && button.Find($"txt-level-{level}") is { } number
            ? new EventButton(button.Require("enable"), button.Require("disable"), number)
            : null;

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
        if (ShowsTournamentLevels && records.Count == UserProfile.LastUnlockedEventLevel - 1)
            records.Add(new LevelRecord { LevelNo = UserProfile.LastUnlockedEventLevel, status = 1 });
        return records;
    }

    private void ShowClosed(EventButton button)
    {
        if (!State.IsSeason)
        {
            button.Shade.SetActive(UserProfile.LastUnlockedEventLevel != 1);
            button.Picture.SetActive(false);
            return;
        }

        button.Picture.Require<ImageView>().Sprite = LockedLevelPicture;
        button.Number.SetActive(false);
        if (ShowsTournament)
            return;
        ResetPlaces(button);
        button.Picture.SetActive(true);
        button.Picture.ShowPart("star", false);
    }

    private void ShowOpen(EventButton button, LevelRecord record)
    {
        var isCurrent = record.LevelNo == UserProfile.LastUnlockedEventLevel;
        var isHard = ShowsTournament
            ? TournamentManager.Instance.HardLevels.Contains(record.LevelNo)
            : HardLevels.IsHardOnRoad(record.LevelNo);
        var isUnlocked = record.status == 1;
        button.Picture.SetActive(isUnlocked);
        if (isUnlocked)
        {
            button.Picture.Require<ImageView>().Sprite = isHard ? HardLevelPicture : UnlockedLevelPicture;
            NoteIntroduced();
            ShowWonStars(button.Picture, record, isCurrent);
        }

        button.Number.SetActive(true);
        if (State.IsSeason)
            button.Shade.SetActive(false);
        if (isCurrent && !IsSeasonComplete)
            MarkCurrent(button, isHard);
        else if (ShowsTournament)
            button.Number.Require<TextView>().OutlineColor = OtherLevelOutline;
        if (!ShowsTournament && State.IsSeason)
            ResetPlaces(button);
    }

    /// <summary>Whoever has won two levels knows how the pin goes on.</summary>
    private static void NoteIntroduced()
    {
        if (UserProfile.LastUnlockedEventLevel > 2)
            Settings.SetInt(PlayerPin.IntroducedKey, 2);
    }

    private static void ShowWonStars(SceneObject picture, LevelRecord record, bool isCurrent)
    {
        if (picture.Find("star") is not { } place)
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

    private void MarkCurrent(EventButton button, bool isHard)
    {
        if (ShowsTournamentLevels)
        {
            button.Picture.Require<ImageView>().Sprite = isHard ? HardLevelPicture : CurrentLevelPicture;
            button.Number.Require<TextView>().OutlineColor = CurrentLevelOutline;
            if (LevelButtonRoot!.Find("selected level") is { } ring)
            {
                ring.SetActive(!isHard && !IsTournamentWon);
                ring.Position = button.Picture.Position with { Z = 0 };
            }
        }

        if (State is { IsSeason: true, UnlocksLevel: true })
        {
            // They appear when the level opens.
            button.Number.SetActive(false);
            button.Picture.SetActive(false);
            button.Shade.SetActive(!ShowsTournament);
        }

        if (ShowsTournament)
            button.Shade.SetActive(false);
    }

    // ---- Turning the window ----

    public void OnOrientationChanged(int orientation) => CallLater(nameof(FitToWindow), 0.2f);

    public void FitToWindow()
    {
        if (ShowsTournament && Ground != null)
            SetGroundWidth();
        StopEventScroll();
        if (UserProfile.PlayedEventName.Length > 0 && !State.IsSeason)
            StartRoutine(nameof(ScrollToEventLevel));
        if (ShowsTournamentLevels)
            MoveRingToCurrentLevel();
    }

    private void MoveRingToCurrentLevel()
    {
        if (FindEventButton(UserProfile.LastUnlockedEventLevel) is not { } button)
            return;
        if (LevelButtonRoot!.Find("selected level") is not { } ring)
            return;
        ring.Position = button.Picture.Position with { Z = 0 };
        ring.LocalPosition = ring.LocalPosition with { Z = 0 };
    }
}
