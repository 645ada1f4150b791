using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the level buttons of tournaments and seasons: which levels are open, their stars, and the ring around the
/// current one. The buttons of the road are drawn by <see cref="MapRoad"/>.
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

    public void Draw()
    {
        var records = FindOpenLevels();
        for (var level = 1; level <= EventLevels.Count; level++)
        {
            if (EventLevelButton.Find(level) is not { } button)
                continue;
            var record = records.ElementAtOrDefault(level - 1);
            if (Map.State.IsSeason)
                DrawOfSeason(button, record);
            else if (record is null)
                DrawClosed(button);
            else
                DrawOpen(button, record);
        }

        if (Map.State.IsSeason)
            Object.Require<SeasonOnMap>().ShowTreasure();
    }

    /// <summary>The records of all levels of the event that can be played, from the first one.</summary>
    private static List<LevelRecord> FindOpenLevels()
    {
        var records = EventLevels
            .Records.Where(one => one.LevelNo <= EventLevels.Count && one.Theme == UserProfile.PlayedEventName)
            .OrderBy(one => one.LevelNo)
            .ToList();
        // The next level is open, too, but gets its record only when it begins.
        if (Map.ShowsTournament && records.Count == EventLevels.LastUnlocked - 1)
            records.Add(new LevelRecord { LevelNo = EventLevels.LastUnlocked, Status = LevelRecord.Unlocked });
        return records;
    }

    // ---- Tournaments ----

    private static void DrawClosed(EventLevelButton button)
    {
        // Before the first win no level has a shade.
        button.Shade.SetActive(EventLevels.LastUnlocked != 1);
        button.Picture.SetActive(false);
    }

    private void DrawOpen(EventLevelButton button, LevelRecord record)
    {
        var isHard = LevelTournamentManager.Instance.Levels.Order.HardPlaces.Contains(record.LevelNo);
        DrawPicture(button, record, isHard);
        button.Number.SetActive(true);
        if (record.LevelNo == EventLevels.LastUnlocked)
            MarkCurrent(button, isHard);
        else
            button.SetOutline(OtherLevelOutline);
    }

    /// <summary>The newest level of a tournament has its own colour, and a ring unless it is hard.</summary>
    private void MarkCurrent(EventLevelButton button, bool isHard)
    {
        button.SetPicture(isHard ? HardLevelPicture : CurrentLevelPicture);
        button.SetOutline(CurrentLevelOutline);
        button.Shade.SetActive(false);
        EventLevelRing.PutAround(button, isShown: !isHard && !RoundsTreasure.IsWaiting);
    }

    // ---- Seasons ----

    /// <param name="record">Null if the level is closed.</param>
    private void DrawOfSeason(EventLevelButton button, LevelRecord? record)
    {
        button.ResetPlaces();
        button.Number.SetActive(record is not null);
        if (record is null)
        {
            button.SetPicture(LockedLevelPicture);
            button.Picture.SetActive(true);
            button.Picture.ShowPart("star", false);
        }
        else
        {
            DrawPicture(button, record, HardLevels.IsHardOnRoad(record.LevelNo));
            button.Shade.SetActive(false);
        }

        button.Shade.SetLastSibling();
        button.Number.SetLastSibling();
    }

    // ---- Both ----

    /// <summary>Gives a level its picture and its stars, if it can be played.</summary>
    private void DrawPicture(EventLevelButton button, LevelRecord record, bool isHard)
    {
        var isUnlocked = record.Status == LevelRecord.Unlocked;
        button.Picture.SetActive(isUnlocked);
        if (!isUnlocked)
            return;
        button.SetPicture(isHard ? HardLevelPicture : UnlockedLevelPicture);
        ShowWonStars(button.Picture, record);
    }

    private static void ShowWonStars(SceneObject picture, LevelRecord record)
    {
        var isCurrent = record.LevelNo == EventLevels.LastUnlocked;
        if (picture.Find("star") is not { } place)
            return;
        place.LocalScale = Vector3.One;
        // The pin draws those of the last level before it walks to the treasure.
        place.SetActive(!(RoundsTreasure.IsWaiting && isCurrent));
        // A level that has been passed has at least one star, even if its record was lost.
        EventLevelButton.SetStars(place, isCurrent ? record.LevelStar : Math.Max(record.LevelStar, 1));
    }
}
