/*
 * Moves one set of buttons along the road, block after block, by renaming and redrawing them
 * instead of building new ones. A change of block goes through Renumber, which gives each land its
 * episode and level range, names the buttons and sets the height of the ground. CloudEnableDisable
 * and SyncMapProgress come after it, because they read those ranges and names. A button carries
 * its level in its name, and lookups, gifts and looks depend on that. FindLands must have filled
 * episodeData before any of this runs.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which four hundred levels the ground shows, and what lies beyond its two ends.</summary>
public sealed partial class EpisodeScrollManager
{
    /// <summary>
    /// The first two are lengths on the ground, the rest are seconds. BlockPause is both how long
    /// input stays off after a tap on an end and how long the loading screen is asked for.
    /// </summary>
    private const float RoomAtEnd = 225, CloudDepth = 40, BlockPause = 1, ScrollDelay = 0.1f, FrameDelay = 0.5f, GiftDelay = 0.6f;
    private const int FreeGiftLevel = 4;

    /// <summary>The buttons stand for other levels now.</summary>
    public static event Action? Renumbered;

    /// <summary>
    /// First and Last index straight into episodeData, so they throw while it is empty.
    /// </summary>
    private VirtualEpisodeContent First => episodeData[0];

    private VirtualEpisodeContent Last => episodeData[^1];

    private static int TotalLevels => UserProfile.TotalLevels;

    /// <summary>Makes the ground show the block of a level.</summary>
    /// <param name="isRuntime">Also when it is shown already.</param>
    /// <param name="isFromStaticImage">Goes to the player's newest level.</param>
    public void setEpisodeforLevel(int levelNo, bool isRuntime, bool isFromStaticImage)
    {
        // OnCreate sets isEpisodeUpdte, so the first call numbers the lands even if the level
        // seems to lie in range. Later calls for a level already shown stop here unless isRuntime
        // forces them on.
        if (isEpisodeContentThisLevel(levelNo) && !isRuntime && !isEpisodeUpdte)
        {
            if (isFromStaticImage) MoveEpisodeToLevel1(UserProfile.LastUnlokedLevel);
            return;
        }

        isEpisodeUpdte = false;
        // Rounds up to a block counted from 1. With 400 levels to a block, level 400 gives 799 /
        // 400 = 1 and level 401 gives 800 / 400 = 2. Level 0 would give 0, which Max lifts to 1.
        var block = Math.Max((levelNo + UserProfile.EpisodeContentTotalLevels - 1) / UserProfile.EpisodeContentTotalLevels, 1);
        SetCurrentEpisodeContentData(block, isFromStaticImage);
    }

    public bool isEpisodeContentThisLevel(int Level) => First.startLevel <= Level && Level <= Last.endLevel;

    /// <summary>
    /// The exact opposite of the condition in SetNextEpisodeData: if the last level closes the
    /// block, this is true and there is no next block to turn to.
    /// </summary>
    public bool isLastEpisodeContainer() => Last.endLevel >= TotalLevels;

    public int GetLastEpisodeNumber() => UserProfile.instance.PredefinedEpisodes;

    /// <summary>Shows a block, counted from 1.</summary>
    public void SetCurrentEpisodeContentData(int CurrentEpisodeContent, bool isFromStaticImage)
    {
        // Turns a block into its first episode: with ten lands, block 2 starts at episode 11.
        Renumber((CurrentEpisodeContent - 1) * episodeData.Count + 1);
        CloudEnableDisable();
        SyncMapProgress(true);
    }

    /// <summary>
    /// Gives the lands consecutive episodes from firstEpisode on. With 40 levels to a land, episode
    /// 11 runs from level 401 to 440. MoveEpisodeToLevel1 limits its scrolling by the height set
    /// here, so a new block must be numbered before the map moves to a level in it.
    /// </summary>
    private void Renumber(int firstEpisode)
    {
        // Stays the full height unless the game's last level lies in one of these lands.
        var height = containerHeight;
        for (var place = 0; place < episodeData.Count; place++)
        {
            var (land, episode) = (episodeData[place], firstEpisode + place);
            land.episodeNo = episode.ToString(CultureInfo.InvariantCulture);
            land.startLevel = totalLevelsInEpisode * (episode - 1) + 1;
            land.endLevel = totalLevelsInEpisode * episode;
            for (var button = 0; button < land.levelButtons.Count; button++) SetLevel(land.levelButtons[button], land.startLevel + button);
            // Only the land that holds the last level gets past this. If that is the third, its
            // top is 3 * 4480 = 13440, so the ground ends at 13665 and the cloud stands at 13400.
            if (TotalLevels < land.startLevel || land.endLevel < TotalLevels) continue;
            var top = epsiodeRectHeight * (place + 1);
            height = top + RoomAtEnd;
            if (Marker("Cloud") is { } cloud) cloud.LocalPosition = new Vector3(0, top - CloudDepth, 0);
        }

        episodeContentRect!.SetSize(episodeContentRect.Size with { Y = height });
        // Raised after the loop, so listeners find all buttons under their new names.
        Listeners.Call(Renumbered);
    }

    private static void SetLevel(SceneObject button, int level)
    {
        // The name has to change first: IsGiftOf below compares against the number in it, and
        // other methods find the button by it.
        button.Name = $"Level-{level}";
        ShowNumber(button, level);
        // Gifts of other levels are switched off and a LevelGiftButton that belongs here is
        // switched on. Other parts keep the state they had.
        foreach (var part in button.Children)
            if (!IsGiftOf(part, button)) part.SetActive(false);
            else if (part.Get<LevelGiftButton>() != null) part.SetActive(true);
    }

    /// <summary>After the last level the ground goes on without buttons.</summary>
    private static void ShowNumber(SceneObject button, int level)
    {
        // Only the picture and the text are hidden. The button itself stays on and keeps its name,
        // so it can still be found and take another level later.
        var exists = level <= TotalLevels;
        button.Require<ImageView>().Enabled = exists;
        var text = button.Require("txt-level");
        text.Require<TextView>().Text = level.ToString(CultureInfo.InvariantCulture);
        text.LocalScale = new Vector3(exists ? 1 : 0);
    }

    /// <summary>A gift for winning a level stands on the next one. Parts that are no gifts belong to every button.</summary>
    internal static bool IsGiftOf(SceneObject part, SceneObject button)
    {
        // The free gift stands on the button of level 4 itself, and only until the player's newest
        // level is beyond 4.
        if (part.Name == "FreeGiftBox") return UserProfile.LastUnlokedLevel <= FreeGiftLevel && NumberOf(button) == FreeGiftLevel;
        // A gift named with 7 after the hyphen belongs on Level-8.
        return part.Get<LevelGiftButton>() == null || NumberOf(button) == NumberOf(part) + 1;
    }

    /// <summary>What stands after the hyphen of a name; 0 if that is no number.</summary>
    internal static int NumberOf(SceneObject part) =>
        part.Name.Split('-') is [_, var number, ..] ? ExtentionMenthods.TryParseInt(number, 0) : 0;

    // ---- The two ends ----

    public void OnNextButtonPressed() => PressEnd(nameof(SetNextEpisodeData));

    public void OnPreviousButtonPressed() => PressEnd(nameof(SetPreviousEpisodeData));

    /// <summary>
    /// The step is called by its name after a delay, so it must name a method of this component.
    /// Input goes off at once, and a second tap in that time ends at the check above.
    /// </summary>
    private void PressEnd(string step)
    {
        if (!InputController.canInput) return;
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        InputController.instance.DisableInputForDelay(BlockPause);
        CallLater(step, Constants.MethodInvokeDelay);
    }

    public void SetNextEpisodeData() => TurnBlock(Last.endLevel < TotalLevels, episodeData.Count);

    /// <summary>
    /// The first block starts at level 1, so there is no way back from it; the second starts beyond
    /// the length of a block.
    /// </summary>
    public void SetPreviousEpisodeData() => TurnBlock(First.startLevel > UserProfile.EpisodeContentTotalLevels, -episodeData.Count);

    /// <summary>
    /// Moves on or back by as many episodes as there are lands: from episode 11 on to 21 or back to
    /// 1. Where there is no such block, the numbers stay and the map is only drawn again.
    /// </summary>
    private void TurnBlock(bool canTurn, int way)
    {
        GameUIController.instance.ShowLoadingScreen(BlockPause, false);
        if (canTurn) Renumber(ExtentionMenthods.TryParseInt(First.episodeNo, 0) + way);
        CloudEnableDisable();
        // No glide from here, as the newest level may have no button in this block. ScrollLater
        // goes to the nearest level that is shown instead: with newest level 350 and block 2, that
        // is 401.
        SyncMapProgress(false);
        ScrollLater(ScrollDelay);
    }

    public void CloudEnableDisable()
    {
        var isLast = isLastEpisodeContainer();
        Show(Marker("Cloud"), isLast);
        Show(Marker("Next"), !isLast);
        Show(Marker("Pre"), First.startLevel > UserProfile.EpisodeContentTotalLevels);
        Show(CurrentLevelParticle, HoldsPlayer);
        if (HoldsPlayer) SetcurrentUnlockParticle_sync();
        // ShowFrame asks HoldsPlayer when the delay is over, so it goes by the block shown then
        // and not by the one shown now.
        CallLater(nameof(ShowFrame), FrameDelay);
        if (EpisodeScreenManager.instance != null && EpisodeScreenManager.instance.Object.ActiveInTree)
            EpisodeScreenManager.instance.SetLevelGiftboxes(GiftDelay, false);
    }

    private bool HoldsPlayer => isEpisodeContentThisLevel(UserProfile.LastUnlokedLevel);

    public void ShowFrame()
    {
        if (levelContainer != null) levelContainer.ShowPart("MovingObject", HoldsPlayer);
    }

    /// <summary>
    /// Null if the ground has no such part, which callers have to allow for.
    /// </summary>
    private SceneObject? Marker(string name) => episodeContent!.Find("Background/ComingSoon-" + name);

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }

    // ---- What the buttons look like ----

    /// <summary>Draws all buttons again.</summary>
    /// <param name="refreshEpisode">Goes to the player's newest level, too.</param>
    public void SyncMapProgress(bool refreshEpisode)
    {
        foreach (var land in episodeData)
        {
            land.isInitialized = land.isActive = false;
            land.InitVirtialEpisode();
        }

        if (refreshEpisode) MoveEpisodeToLevel1(UserProfile.LastUnlokedLevel);
    }

    /// <summary>
    /// Draws the buttons of one land from the player's records. It takes the level from each
    /// button's name, so the land must be numbered already.
    /// </summary>
    public void InitializeEpisodeContent(VirtualEpisodeContent content)
    {
        PlaceTreasures(content, ExtentionMenthods.TryParseInt(content.episodeNo, 0));
        var records = new LevelData?[content.levelButtons.Count];
        // Sorts the records by place in the land: level 425 in a land that starts at 401 goes to
        // index 24. If a level has two records, the first one counts.
        foreach (var record in UserProfile.LevelDetails)
            if (content.startLevel <= record.LevelNo && record.LevelNo <= content.endLevel) records[record.LevelNo - content.startLevel] ??= record;
        for (var place = 0; place < records.Length; place++)
        {
            var (button, level) = (content.levelButtons[place], NumberOf(content.levelButtons[place]));
            ShowNumber(button, level);
            // A level without a record, or whose status is not 1, counts as not open.
            if (records[place] is not { status: 1 } record)
            {
                if (GameEditor.withCreator) SetCurrentLook(button, level);
                else SetLook(button, imgLockedLevel, LockedLevelButtonStroke);
            }
            else if (level != UserProfile.LastUnlokedLevel || record.LevelScore >= 1) SetCompletedLook(button, level, Math.Max(record.LevelStar, 1));
            else
            {
                SetCurrentLook(button, level);
                SetCurrentLevelParticle(button);
            }
        }
    }

    private void PlaceTreasures(VirtualEpisodeContent land, int episode)
    {
        // Without buttons, the access to the last one below would throw.
        if (land.levelButtons.Count == 0) return;
        EpisodeTreasure.Place(land.levelButtons[^1], episode);
        // That of the land before belongs to another ground: whoever has not taken it finds it at the foot of this one.
        if (land == First && EpisodeTreasure.IsReady(episode - 1)) EpisodeTreasure.Place(land.levelButtons[0], episode - 1);
        else if (land == First) land.levelButtons[0].RemovePart(nameof(EpisodeTreasure));
    }

    private static bool IsHard(int level) => UserProfile.instance.HardLevelDataFromList.Contains(level);

    private void SetCurrentLook(SceneObject button, int level)
    {
        if (IsHard(level)) SetLook(button, imgUnlockedHardLevelSprites[0], HardLevelButtonStroke);
        else SetLook(button, imgLastUnlockLevel, UnlockedLevelButtonStroke);
    }

    private void SetCompletedLook(SceneObject button, int level, int stars)
    {
        if (IsHard(level)) SetLook(button, imgUnlockedHardLevelSprites[stars], HardLevelButtonStroke);
        else SetLook(button, imgUnlockedLevelSprites[stars], CompletedLevelButtonStroke);
    }

    private static void SetLook(SceneObject button, string picture, Color stroke)
    {
        button.Require<ImageView>().Sprite = picture;
        button.Require("txt-level").Require<TextView>().OutlineColor = stroke;
    }

    /// <summary>A level has just been opened: the one before it is won.</summary>
    public void SetCurrentUnlockLevelImage(int levelNo)
    {
        const int introduction = 7;
        if (levelContainer == null || levelContainer.Find($"Level-{levelNo}") is not { } button) return;
        var stars = UserProfile.LevelDetails.Find(one => one.LevelNo == levelNo - 1)?.LevelStar ?? 0;
        // The level before may lie in another block, as 400 does when 401 opens. Then there is no
        // button to change.
        if (levelContainer.Find($"Level-{levelNo - 1}") is { } before) SetCompletedLook(before, levelNo - 1, stars);
        // When one of the first seven levels opens, those further back are drawn again, too: if 5
        // opens, 4 is done above and 1 to 3 here.
        for (var level = 1; levelNo <= introduction && level < levelNo - 1; level++)
            if (levelContainer.Find($"Level-{level}") is { } played) SetLook(played, imgUnlockedLevelSprites[stars], CompletedLevelButtonStroke);
        SetCurrentLook(button, levelNo);
        SetCurrentLevelParticle(button);
    }

    public void SetCurrentLevelParticle(SceneObject? currentLevel)
    {
        if (CurrentLevelParticle == null || currentLevel == null) return;
        // Takes over the button's local position, so the mark has to hang under the same parent as
        // the buttons.
        CurrentLevelParticle.LocalPosition = currentLevel.LocalPosition + new Vector3(0, MarkHeight, 0);
        CurrentLevelParticle.SetActive(true);
    }

    public void SetcurrentUnlockParticle_sync() =>
        SetCurrentLevelParticle(levelContainer == null ? null : levelContainer.Find($"Level-{UserProfile.LastUnlokedLevel}"));

    // ---- Levels that came while the game runs ----

    public void PrepareRuntimeEpisodes()
    {
        // Whole-number division: an episode counts only once all its levels are there.
        if (TotalLevels / UserProfile.EpisodeTotalLevels > GetLastEpisodeNumber())
        {
            UserProfile.instance.UpdatePredefinedEpisodesAfterRuntime();
            // The newest level is usually in the block shown already, so without isRuntime nothing
            // would be numbered again.
            setEpisodeforLevel(UserProfile.LastUnlokedLevel, isRuntime: true, isFromStaticImage: false);
            if (EpisodeScreenManager.instance != null) EpisodeScreenManager.instance.RestartReturn();
            SetcurrentUnlockParticle_sync();
        }

        SetupVelocityRange();
    }
}
