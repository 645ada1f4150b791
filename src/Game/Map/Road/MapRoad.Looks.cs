using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Draws the level buttons of the road: closed, current, or won with their stars; hard levels have pictures of their
/// own.
/// </summary>
public sealed partial class MapRoad
{
    /// <summary>How far above the middle of its button the ring around the current level stands.</summary>
    private const float MarkHeight = 35;

    public Color CompletedLevelButtonStroke,
        UnlockedLevelButtonStroke,
        HardLevelButtonStroke,
        LockedLevelButtonStroke;

    /// <summary>A ring around the current level.</summary>
    public SceneObject? CurrentLevelMark;

    [Names(NameOf.Picture)]
    public string CurrentLevelPicture = "",
        LockedLevelPicture = "";

    /// <summary>
    /// Pictures of a won level with 1, 2 and 3 stars. The first one, for 0, is that of the current level.
    /// </summary>
    [Names(NameOf.Picture)]
    public string[] UnlockedLevelPictures = [],
        UnlockedHardLevelPictures = [];

    /// <summary>Draws all buttons again, after levels have been won or have come from the cloud.</summary>
    /// <param name="scrollsToPlayer">Scrolls to the player's newest level, too.</param>
    public void RedrawButtons(bool scrollsToPlayer)
    {
        foreach (var land in Lands)
        {
            land.NoteChange();
            DrawLand(land);
        }

        if (scrollsToPlayer)
            ScrollToLevel(UserProfile.LastUnlockedLevel);
    }

    private void DrawLand(RoadLand land)
    {
        PlaceTreasures(land);
        var records = RecordsOf(land);
        for (var place = 0; place < records.Length; place++)
        {
            var button = land.LevelButtons[place];
            ShowNumber(button, NumberOf(button));
            DrawButton(button, records[place]);
        }
    }

    /// <summary>One for each button of the land; null for a level that the player has not reached.</summary>
    private static LevelRecord?[] RecordsOf(RoadLand land)
    {
        var records = new LevelRecord?[land.LevelButtons.Count];
        foreach (var record in LevelRecords.Road)
            if (land.HoldsLevel(record.LevelNo))
                records[record.LevelNo - land.StartLevel] ??= record;
        return records;
    }

    /// <param name="record">Null if the player has not reached the level.</param>
    private void DrawButton(SceneObject button, LevelRecord? record)
    {
        var level = NumberOf(button);
        if (record is not { Status: 1 })
        {
            // People who make levels can open all of them.
            if (GameEditor.IsMakingLevels)
                SetCurrentLook(button, level);
            else
                SetLook(button, LockedLevelPicture, LockedLevelButtonStroke);
            return;
        }

        var isWon = level != UserProfile.LastUnlockedLevel || record.LevelScore >= 1;
        if (isWon)
        {
            SetCompletedLook(button, level, Math.Max(record.LevelStar, 1));
            return;
        }

        SetCurrentLook(button, level);
        MarkCurrentLevel(button);
    }

    /// <summary>The treasure of each land stands at its last level.</summary>
    private void PlaceTreasures(RoadLand land)
    {
        var episode = land.Number;
        if (land.LevelButtons.Count == 0)
            return;
        EpisodeTreasure.Place(land.LevelButtons[^1], episode);
        // The land before the first one is not shown. If its treasure has not been taken yet, it waits at the foot of
        // this one.
        if (land == First && EpisodeTreasure.IsReady(episode - 1))
            EpisodeTreasure.Place(land.LevelButtons[0], episode - 1);
        else if (land == First)
            land.LevelButtons[0].RemovePart(nameof(EpisodeTreasure));
    }

    private void SetCurrentLook(SceneObject button, int level)
    {
        if (HardLevels.IsHardOnRoad(level))
            SetLook(button, UnlockedHardLevelPictures[0], HardLevelButtonStroke);
        else
            SetLook(button, CurrentLevelPicture, UnlockedLevelButtonStroke);
    }

    private void SetCompletedLook(SceneObject button, int level, int stars)
    {
        if (HardLevels.IsHardOnRoad(level))
            SetLook(button, UnlockedHardLevelPictures[stars], HardLevelButtonStroke);
        else
            SetLook(button, UnlockedLevelPictures[stars], CompletedLevelButtonStroke);
    }

    private static void SetLook(SceneObject button, string picture, Color stroke)
    {
        button.Require<ImageView>().Sprite = picture;
        button.Require("txt-level").Require<TextView>().OutlineColor = stroke;
    }

    /// <summary>
    /// Draws a level that has just opened, and the won one before it. Nothing in this edition calls it.
    /// </summary>
    public void ShowOpenedLevel(int levelNumber)
    {
        // The first levels are played one after the other, without the map: their buttons have missed it.
        const int introduction = 7;
        if (LevelButtonRoot == null || LevelButtonRoot.Find($"Level-{levelNumber}") is not { } button)
            return;
        var stars = LevelRecords.Road.Find(one => one.LevelNo == levelNumber - 1)?.LevelStar ?? 0;
        if (LevelButtonRoot.Find($"Level-{levelNumber - 1}") is { } before)
            SetCompletedLook(before, levelNumber - 1, stars);
        var missed = levelNumber <= introduction ? levelNumber - 2 : 0;
        for (var level = 1; level <= missed; level++)
            if (LevelButtonRoot.Find($"Level-{level}") is { } played)
                SetLook(played, UnlockedLevelPictures[stars], CompletedLevelButtonStroke);
        SetCurrentLook(button, levelNumber);
        MarkCurrentLevel(button);
    }

    private void MarkCurrentLevel(SceneObject? currentLevel)
    {
        if (CurrentLevelMark == null || currentLevel == null)
            return;
        CurrentLevelMark.LocalPosition = currentLevel.LocalPosition + new Vector3(0, MarkHeight, 0);
        CurrentLevelMark.SetActive(true);
    }

    private void MarkNewestLevel() =>
        MarkCurrentLevel(
            LevelButtonRoot == null ? null : LevelButtonRoot.Find($"Level-{UserProfile.LastUnlockedLevel}")
        );
}
