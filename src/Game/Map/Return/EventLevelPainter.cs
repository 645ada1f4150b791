using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the level buttons of tournaments and seasons: which levels are open, their stars, and in tournaments the ring
/// around the current one. The buttons of the road are drawn by <see cref="RoadPainter"/>.
/// </summary>
public sealed class EventLevelPainter : Component
{
    internal static readonly Color OtherLevelOutline = Color.Parse("#004587");

    private static readonly Color CurrentLevelOutline = Color.Parse("#146700");

    public string CurrentLevelPicture = "",
        UnlockedLevelPicture = "",
        HardLevelPicture = "",
        LockedLevelPicture = "";

    private static MapController Map => MapController.Instance!;

    private static bool IsOpen(int level) => level <= EventLevels.LastUnlocked;

    private static bool IsCurrent(int level) => level == EventLevels.LastUnlocked;

    public void Draw()
    {
        for (var level = 1; level <= EventLevels.Count; level++)
        {
            if (EventLevelButton.Find(level) is not { } button)
                continue;
            if (Map.State.IsSeason)
                DrawSeasonLevel(button, level);
            else if (IsOpen(level))
                DrawOpen(button, level);
            else
                DrawClosed(button);
        }

        if (Map.State.IsSeason)
            Object.Require<SeasonOnMap>().ShowTreasure();
    }

    // ---- Tournaments ----

    private static void DrawClosed(EventLevelButton button)
    {
        // While the first level is the newest, none has a shade.
        button.Shade.SetActive(EventLevels.LastUnlocked != 1);
        button.Picture.SetActive(false);
    }

    private void DrawOpen(EventLevelButton button, int level)
    {
        var isHard = LevelTournamentManager.Instance.Levels.Order.HardPlaces.Contains(level);
        var easyPicture = IsCurrent(level) ? CurrentLevelPicture : UnlockedLevelPicture;
        DrawPictureAndStars(button, level, isHard ? HardLevelPicture : easyPicture);
        button.Number.SetActive(true);
        if (IsCurrent(level))
            MarkCurrent(button, isHard);
        else
            button.SetOutline(OtherLevelOutline);
    }

    /// <summary>
    /// The newest level of a tournament has its own colour, and a ring unless it is hard or only the treasure is left.
    /// </summary>
    private static void MarkCurrent(EventLevelButton button, bool isHard)
    {
        button.SetOutline(CurrentLevelOutline);
        button.Shade.SetActive(false);
        EventLevelRing.PutAround(button, isShown: !isHard && !LevelTournamentMapTreasure.IsWaiting);
    }

    // ---- Seasons ----

    private void DrawSeasonLevel(EventLevelButton button, int level)
    {
        button.ResetPlaces();
        if (IsOpen(level))
            DrawOpenSeasonLevel(button, level);
        else
            DrawClosedSeasonLevel(button);

        // The shade lies over the picture, and the number over both.
        button.Shade.SetLastSibling();
        button.Number.SetLastSibling();
    }

    private void DrawOpenSeasonLevel(EventLevelButton button, int level)
    {
        var isHard = HardLevels.IsHardOnRoad(level);
        DrawPictureAndStars(button, level, isHard ? HardLevelPicture : UnlockedLevelPicture);
        button.Shade.SetActive(false);
        button.Number.SetActive(true);
    }

    /// <summary>The shade of a closed level, with its lock, is there from the start.</summary>
    private void DrawClosedSeasonLevel(EventLevelButton button)
    {
        button.SetPicture(LockedLevelPicture);
        button.Picture.SetActive(true);
        button.Picture.ShowPart("star", false);
        button.Number.SetActive(false);
    }

    // ---- Open levels of both ----

    private static void DrawPictureAndStars(EventLevelButton button, int level, string picture)
    {
        button.Picture.SetActive(true);
        button.SetPicture(picture);
        if (button.Picture.Find("star") is not { } stars)
            return;
        stars.LocalScale = Vector3.One;
        // The pin shows the stars of the last level itself, before it walks to the treasure.
        var doesPinShowThem = LevelTournamentMapTreasure.IsWaiting && IsCurrent(level);
        stars.SetActive(!doesPinShowThem);
        var won = LevelRecords.Find(level, UserProfile.PlayedEventName)?.LevelStar ?? 0;
        // A level that has been passed has at least one star, even if its record was lost.
        EventLevelButton.SetStars(stars, IsCurrent(level) ? won : Math.Max(won, 1));
    }
}
