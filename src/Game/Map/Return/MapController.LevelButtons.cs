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

    /// <summary>The part of a tournament's ground that surrounds the current level.</summary>
    private const string RingName = "selected level";

    public string CurrentLevelPicture = "",
        UnlockedLevelPicture = "",
        HardLevelPicture = "",
        LockedLevelPicture = "";

    /// <summary>
    /// Draws the levels of a tournament or season if one is shown, and brings the player's level of a tournament into
    /// view.
    /// </summary>
    private void FillLevels()
    {
        // The player may have gone back to the road meanwhile.
        if (UserProfile.PlayedEventName.Length == 0)
            return;
        if (LevelButtonRoot == null)
            SetUpGround();
        DrawEventLevels();
        if (ShowsTournament)
            StartRoutine(nameof(ScrollToEventLevel));
    }

    internal void DrawEventLevels()
    {
        State.ShowEpisode(1);
        var records = OpenEventLevels();
        for (var level = 1; level <= EventLevels.Count; level++)
        {
            if (FindEventButton(level) is not { } button)
                continue;
            var record = records.ElementAtOrDefault(level - 1);
            if (State.IsSeason)
                DrawSeasonLevel(button, record);
            else if (record is null)
                DrawClosedLevel(button);
            else
                DrawOpenLevel(button, record);
        }

        if (State.IsSeason)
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
        var records = EventLevels
            .Records.Where(one => one.LevelNo <= EventLevels.Count && one.Theme == UserProfile.PlayedEventName)
            .OrderBy(one => one.LevelNo)
            .ToList();
        // The next level is open, too, but gets its record only when it begins.
        if (ShowsTournament && records.Count == EventLevels.LastUnlocked - 1)
            records.Add(new LevelRecord { LevelNo = EventLevels.LastUnlocked, status = 1 });
        return records;
    }

    private static void DrawClosedLevel(EventButton button)
    {
        button.Shade.SetActive(EventLevels.LastUnlocked != 1);
        button.Picture.SetActive(false);
    }

    private void DrawOpenLevel(EventButton button, LevelRecord record)
    {
        var isHard = TournamentManager.Instance.HardLevels.Contains(record.LevelNo);
        DrawPicture(button, record, isHard);
        button.Number.SetActive(true);
        if (record.LevelNo == EventLevels.LastUnlocked)
            MarkCurrent(button, isHard);
        else
            button.Number.Require<TextView>().OutlineColor = OtherLevelOutline;
    }

    /// <summary>An open level has a picture with its stars.</summary>
    private void DrawPicture(EventButton button, LevelRecord record, bool isHard)
    {
        var isUnlocked = record.status == 1;
        button.Picture.SetActive(isUnlocked);
        if (!isUnlocked)
            return;
        button.Picture.Require<ImageView>().Sprite = isHard ? HardLevelPicture : UnlockedLevelPicture;
        NoteIntroduced();
        ShowWonStars(button.Picture, record);
    }

    /// <summary>Whoever has won two levels knows how the pin goes on.</summary>
    private static void NoteIntroduced()
    {
        if (EventLevels.LastUnlocked > 2)
            Settings.SetInt(PlayerPin.IntroducedKey, 2);
    }

    private static void ShowWonStars(SceneObject picture, LevelRecord record)
    {
        var isCurrent = record.LevelNo == EventLevels.LastUnlocked;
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

    /// <summary>The newest level of a tournament has its own colour, and a ring unless it is hard.</summary>
    private void MarkCurrent(EventButton button, bool isHard)
    {
        button.Picture.Require<ImageView>().Sprite = isHard ? HardLevelPicture : CurrentLevelPicture;
        button.Number.Require<TextView>().OutlineColor = CurrentLevelOutline;
        button.Shade.SetActive(false);
        if (LevelButtonRoot!.Find(RingName) is not { } ring)
            return;
        ring.SetActive(!isHard && !IsTournamentWon);
        ring.Position = button.Picture.Position with { Z = 0 };
    }

    // ---- Turning the window ----

    public void OnOrientationChanged(int orientation) => CallLater(nameof(FitToWindow), 0.2f);

    public void FitToWindow()
    {
        if (ShowsTournament && Ground != null)
            SetGroundWidth();
        StopEventScroll();
        if (!ShowsTournament)
            return;
        StartRoutine(nameof(ScrollToEventLevel));
        MoveRingToCurrentLevel();
    }

    private void MoveRingToCurrentLevel()
    {
        if (FindEventButton(EventLevels.LastUnlocked) is not { } button)
            return;
        if (LevelButtonRoot!.Find(RingName) is not { } ring)
            return;
        ring.Position = button.Picture.Position with { Z = 0 };
        ring.LocalPosition = ring.LocalPosition with { Z = 0 };
    }
}
