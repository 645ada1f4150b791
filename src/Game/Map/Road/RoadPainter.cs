using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the level buttons of the road: closed, current, or won with their stars; hard levels have pictures of their
/// own. Also places the treasures at the ends of the lands.
/// </summary>
public sealed class RoadPainter : Component
{
    public Color CompletedLevelButtonStroke,
        UnlockedLevelButtonStroke,
        HardLevelButtonStroke,
        LockedLevelButtonStroke;

    [Names(NameOf.Picture)]
    public string CurrentLevelPicture = "",
        LockedLevelPicture = "";

    /// <summary>
    /// Pictures of a won level, by its 1 to 3 stars. The first one, for 0, shows a hard level that is the current one;
    /// for others <see cref="CurrentLevelPicture"/> does.
    /// </summary>
    [Names(NameOf.Picture)]
    public string[] UnlockedLevelPictures = [],
        UnlockedHardLevelPictures = [];

    private MapRoad Road => Object.Require<MapRoad>();

    internal void Draw(RoadLand land)
    {
        PlaceTreasures(land);
        var records = RecordsOf(land);
        for (var place = 0; place < records.Length; place++)
        {
            var button = land.LevelButtons[place];
            RoadButton.ShowNumber(button, button.NumberInName());
            DrawButton(button, records[place]);
        }
    }

    /// <summary>The treasure of each land stands at its last level.</summary>
    private void PlaceTreasures(RoadLand land)
    {
        EpisodeTreasure.Place(land.LevelButtons[^1], land.EpisodeNumber);
        if (land != Road.Lands[0])
            return;
        // The land before the first one is not shown. If its treasure has not been taken yet, it waits at the foot of
        // this one.
        var before = land.EpisodeNumber - 1;
        if (EpisodeRewards.IsClaimable(before))
            EpisodeTreasure.Place(land.LevelButtons[0], before);
        else
            land.LevelButtons[0].RemovePart(nameof(EpisodeTreasure));
    }

    /// <summary>One for each button of the land; null for a level that the player has not reached.</summary>
    private static LevelRecord?[] RecordsOf(RoadLand land)
    {
        var records = new LevelRecord?[land.LevelButtons.Count];
        foreach (var record in LevelRecords.Road)
            if (land.ContainsLevel(record.LevelNo))
                records[record.LevelNo - land.StartLevel] ??= record;
        return records;
    }

    /// <param name="record">Null if the player has not reached the level.</param>
    private void DrawButton(SceneObject button, LevelRecord? record)
    {
        var level = button.NumberInName();
        if (record is not { Status: LevelRecord.Unlocked })
        {
            DrawClosed(button, level);
            return;
        }

        // Only the newest level may still have to be won.
        var isNewest = level == UserProfile.LastUnlockedLevel;
        if (isNewest && record.LevelScore < 1)
        {
            SetCurrentLook(button, level);
            Object.Require<RoadLevelRing>().PutAround(button);
        }
        else
        {
            // Every win has a star, and no level has more than three, whatever a damaged record says.
            SetWonLook(button, level, Math.Clamp(record.LevelStar, 1, Score.MaxStars));
        }
    }

    private void DrawClosed(SceneObject button, int level)
    {
        // People who make levels can open all of them.
        if (GameEditor.IsMakingLevels)
            SetCurrentLook(button, level);
        else
            RoadButton.SetLook(button, LockedLevelPicture, LockedLevelButtonStroke);
    }

    internal void SetCurrentLook(SceneObject button, int level)
    {
        if (HardLevels.IsHardOnRoad(level))
            RoadButton.SetLook(button, UnlockedHardLevelPictures[0], HardLevelButtonStroke);
        else
            RoadButton.SetLook(button, CurrentLevelPicture, UnlockedLevelButtonStroke);
    }

    internal void SetWonLook(SceneObject button, int level, int stars)
    {
        if (HardLevels.IsHardOnRoad(level))
            RoadButton.SetLook(button, UnlockedHardLevelPictures[stars], HardLevelButtonStroke);
        else
            RoadButton.SetLook(button, UnlockedLevelPictures[stars], CompletedLevelButtonStroke);
    }
}
