using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which four hundred levels the ground shows, and what lies beyond its two ends.</summary>
public sealed partial class MapRoad
{
    private const float RoomAtEnd = 225, CloudDepth = 40, BlockPause = 1, ScrollDelay = 0.1f, FrameDelay = 0.5f, GiftDelay = 0.6f;
    private const int FreeGiftLevel = 4;

    /// <summary>The buttons stand for other levels now.</summary>
    public static event Action? Renumbered;

    private RoadEpisode First => Episodes[0];

    private RoadEpisode Last => Episodes[^1];

    private static int TotalLevels => UserProfile.TotalLevels;

    /// <summary>Makes the ground show the block of a level.</summary>
    /// <param name="isForced">Also when it is shown already.</param>
    /// <param name="scrollsToPlayer">Goes to the player's newest level.</param>
    public void ShowBlockOf(int levelNumber, bool isForced, bool scrollsToPlayer)
    {
        var isNumbered = First.Number > 0;
        if (HoldsLevel(levelNumber) && !isForced && isNumbered)
        {
            if (scrollsToPlayer) ScrollToLevel(UserProfile.LastUnlockedLevel);
            return;
        }

        var block = Math.Max((levelNumber + UserProfile.LevelsPerMapContent - 1) / UserProfile.LevelsPerMapContent, 1);
        ShowBlock(block);
    }

    public bool HoldsLevel(int level) => First.StartLevel <= level && level <= Last.EndLevel;

    public bool IsLastBlock() => Last.EndLevel >= TotalLevels;

    /// <summary>Shows a block, counted from 1.</summary>
    public void ShowBlock(int block)
    {
        Renumber((block - 1) * Episodes.Count + 1);
        UpdateEnds();
        RedrawButtons(true);
    }

    private void Renumber(int firstEpisode)
    {
        var height = BlockHeight;
        for (var place = 0; place < Episodes.Count; place++)
        {
            var (land, episode) = (Episodes[place], firstEpisode + place);
            land.ShowEpisode(episode);
            for (var button = 0; button < land.LevelButtons.Count; button++) SetLevel(land.LevelButtons[button], land.StartLevel + button);
            if (TotalLevels < land.StartLevel || land.EndLevel < TotalLevels) continue;
            var top = EpisodeHeight * (place + 1);
            height = top + RoomAtEnd;
            if (Marker("Cloud") is { } cloud) cloud.LocalPosition = new Vector3(0, top - CloudDepth, 0);
        }

        GroundRect!.SetSize(GroundRect.Size with { Y = height });
        Listeners.Call(Renumbered);
    }

    private static void SetLevel(SceneObject button, int level)
    {
        button.Name = $"Level-{level}";
        ShowNumber(button, level);
        foreach (var part in button.Children)
            if (!IsGiftOf(part, button)) part.SetActive(false);
            else if (part.Get<LevelGiftButton>() != null) part.SetActive(true);
    }

    /// <summary>After the last level the ground goes on without buttons.</summary>
    private static void ShowNumber(SceneObject button, int level)
    {
        var exists = level <= TotalLevels;
        button.Require<ImageView>().Enabled = exists;
        var text = button.Require("txt-level");
        text.Require<TextView>().Text = level.ToString(CultureInfo.InvariantCulture);
        text.LocalScale = new Vector3(exists ? 1 : 0);
    }

    /// <summary>A gift for winning a level stands on the next one. Parts that are no gifts belong to every button.</summary>
    internal static bool IsGiftOf(SceneObject part, SceneObject button)
    {
        if (part.Name == "FreeGiftBox") return UserProfile.LastUnlockedLevel <= FreeGiftLevel && NumberOf(button) == FreeGiftLevel;
        return part.Get<LevelGiftButton>() == null || NumberOf(button) == NumberOf(part) + 1;
    }

    /// <summary>What stands after the hyphen of a name; 0 if that is no number.</summary>
    internal static int NumberOf(SceneObject part) =>
        part.Name.Split('-') is [_, var number, ..] ? GameExtensions.ToIntOrDefault(number, 0) : 0;

    // ---- The two ends ----

    public void OnNextButtonPressed() => PressEnd(nameof(ShowNextBlock));

    public void OnPreviousButtonPressed() => PressEnd(nameof(ShowPreviousBlock));

    private void PressEnd(string step)
    {
        if (!InputController.IsInputEnabled) return;
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        InputController.Instance.DisableInputFor(BlockPause);
        CallLater(step, Constants.TapDelay);
    }

    public void ShowNextBlock() => TurnBlock(Last.EndLevel < TotalLevels, Episodes.Count);

    public void ShowPreviousBlock() => TurnBlock(First.StartLevel > UserProfile.LevelsPerMapContent, -Episodes.Count);

    private void TurnBlock(bool canTurn, int way)
    {
        GameUIController.Instance.ShowLoadingScreen(BlockPause, false);
        if (canTurn) Renumber(First.Number + way);
        UpdateEnds();
        RedrawButtons(false);
        ScrollLater(ScrollDelay);
    }

    public void UpdateEnds()
    {
        var isLast = IsLastBlock();
        Show(Marker("Cloud"), isLast);
        Show(Marker("Next"), !isLast);
        Show(Marker("Pre"), First.StartLevel > UserProfile.LevelsPerMapContent);
        Show(CurrentLevelMark, HoldsPlayer);
        if (HoldsPlayer) MarkNewestLevel();
        CallLater(nameof(ShowPin), FrameDelay);
        if (MapController.Instance != null && MapController.Instance.Object.ActiveInTree)
            MapController.Instance.PlaceGiftBoxes(GiftDelay, false);
    }

    private bool HoldsPlayer => HoldsLevel(UserProfile.LastUnlockedLevel);

    public void ShowPin()
    {
        if (LevelButtonRoot != null) LevelButtonRoot.ShowPart("MovingObject", HoldsPlayer);
    }

    private SceneObject? Marker(string name) => Ground!.Find("Background/ComingSoon-" + name);

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }

    // ---- What the buttons look like ----

    /// <summary>Draws all buttons again.</summary>
    /// <param name="scrollsToPlayer">Goes to the player's newest level, too.</param>
    public void RedrawButtons(bool scrollsToPlayer)
    {
        foreach (var land in Episodes)
        {
            land.NoteChange();
            ShowProgress(land);
        }

        if (scrollsToPlayer) ScrollToLevel(UserProfile.LastUnlockedLevel);
    }

    private void ShowProgress(RoadEpisode land)
    {
        PlaceTreasures(land);
        var records = new LevelRecord?[land.LevelButtons.Count];
        foreach (var record in UserProfile.LevelRecords)
            if (land.HoldsLevel(record.LevelNo)) records[record.LevelNo - land.StartLevel] ??= record;
        for (var place = 0; place < records.Length; place++)
        {
            var (button, level) = (land.LevelButtons[place], NumberOf(land.LevelButtons[place]));
            ShowNumber(button, level);
            if (records[place] is not { status: 1 } record)
            {
                if (GameEditor.IsMakingLevels) SetCurrentLook(button, level);
                else SetLook(button, LockedLevelPicture, LockedLevelButtonStroke);
            }
            else if (level != UserProfile.LastUnlockedLevel || record.LevelScore >= 1) SetCompletedLook(button, level, Math.Max(record.LevelStar, 1));
            else
            {
                SetCurrentLook(button, level);
                MarkCurrentLevel(button);
            }
        }
    }

    private void PlaceTreasures(RoadEpisode land)
    {
        var episode = land.Number;
        if (land.LevelButtons.Count == 0) return;
        EpisodeTreasure.Place(land.LevelButtons[^1], episode);
        // That of the land before belongs to another ground: whoever has not taken it finds it at the foot of this one.
        if (land == First && EpisodeTreasure.IsReady(episode - 1)) EpisodeTreasure.Place(land.LevelButtons[0], episode - 1);
        else if (land == First) land.LevelButtons[0].RemovePart(nameof(EpisodeTreasure));
    }

    private void SetCurrentLook(SceneObject button, int level)
    {
        if (HardLevels.IsHardOnRoad(level)) SetLook(button, UnlockedHardLevelPictures[0], HardLevelButtonStroke);
        else SetLook(button, CurrentLevelPicture, UnlockedLevelButtonStroke);
    }

    private void SetCompletedLook(SceneObject button, int level, int stars)
    {
        if (HardLevels.IsHardOnRoad(level)) SetLook(button, UnlockedHardLevelPictures[stars], HardLevelButtonStroke);
        else SetLook(button, UnlockedLevelPictures[stars], CompletedLevelButtonStroke);
    }

    private static void SetLook(SceneObject button, string picture, Color stroke)
    {
        button.Require<ImageView>().Sprite = picture;
        button.Require("txt-level").Require<TextView>().OutlineColor = stroke;
    }

    /// <summary>A level has just been opened: the one before it is won.</summary>
    public void ShowOpenedLevel(int levelNumber)
    {
        const int introduction = 7;
        if (LevelButtonRoot == null || LevelButtonRoot.Find($"Level-{levelNumber}") is not { } button) return;
        var stars = UserProfile.LevelRecords.Find(one => one.LevelNo == levelNumber - 1)?.LevelStar ?? 0;
        if (LevelButtonRoot.Find($"Level-{levelNumber - 1}") is { } before) SetCompletedLook(before, levelNumber - 1, stars);
        for (var level = 1; levelNumber <= introduction && level < levelNumber - 1; level++)
            if (LevelButtonRoot.Find($"Level-{level}") is { } played) SetLook(played, UnlockedLevelPictures[stars], CompletedLevelButtonStroke);
        SetCurrentLook(button, levelNumber);
        MarkCurrentLevel(button);
    }

    public void MarkCurrentLevel(SceneObject? currentLevel)
    {
        if (CurrentLevelMark == null || currentLevel == null) return;
        CurrentLevelMark.LocalPosition = currentLevel.LocalPosition + new Vector3(0, MarkHeight, 0);
        CurrentLevelMark.SetActive(true);
    }

    public void MarkNewestLevel() =>
        MarkCurrentLevel(LevelButtonRoot == null ? null : LevelButtonRoot.Find($"Level-{UserProfile.LastUnlockedLevel}"));

    // ---- Levels that came while the game runs ----

    /// <summary>Levels on the road when it was shown anew for levels that had come. Other grounds take its place, and it comes back: it must know then.</summary>
    private static int knownLevels;

    public void AddNewEpisodes()
    {
        if (TotalLevels <= Math.Max(knownLevels, UserProfile.Instance.BuiltInLevelCount)) return;
        knownLevels = TotalLevels;
        ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: true, scrollsToPlayer: false);
        if (MapController.Instance != null) MapController.Instance.RestartReturn();
        MarkNewestLevel();
    }
}
