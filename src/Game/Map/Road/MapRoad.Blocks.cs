using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the four hundred levels, a block, that the road's ground stands for just now, and shows at its two ends a
/// sign that leads to the next block, or clouds behind the last level.
/// </summary>
public sealed partial class MapRoad
{
    /// <summary>
    /// The ground goes on this far behind the last land of the game, and the clouds there begin a little below its end.
    /// </summary>
    private const float RoomAtEnd = 225,
        CloudDepth = 40;

    /// <summary>
    /// Seconds of the loading picture while the block changes, and until the player's pin and the gifts are placed on
    /// it.
    /// </summary>
    private const float BlockPause = 1,
        PinDelay = 0.5f,
        GiftDelay = 0.6f;

    /// <summary>A new player finds a gift at this level.</summary>
    private const int FreeGiftLevel = 4;

    /// <summary>Raised when the buttons stand for other levels than before.</summary>
    public static event Action? Renumbered;

    private RoadEpisode First => Episodes[0];

    private RoadEpisode Last => Episodes[^1];

    private static int TotalLevels => UserProfile.TotalLevels;

    /// <summary>Makes the ground show the block of a level.</summary>
    /// <param name="isForced">Draws the block again even if it is shown already.</param>
    /// <param name="scrollsToPlayer">Scrolls to the player's newest level, if the block is shown already. A new one is
    /// scrolled in any case.</param>
    public void ShowBlockOf(int levelNumber, bool isForced, bool scrollsToPlayer)
    {
        // Before the first call the lands stand for no levels yet.
        var isNumbered = First.Number > 0;
        if (HoldsLevel(levelNumber) && !isForced && isNumbered)
        {
            if (scrollsToPlayer)
                ScrollToLevel(UserProfile.LastUnlockedLevel);
            return;
        }

        var blocksUpToLevel = (levelNumber + UserProfile.LevelsPerMapContent - 1) / UserProfile.LevelsPerMapContent;
        ShowBlock(Math.Max(blocksUpToLevel, 1));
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

    /// <summary>
    /// Makes the ten lands stand for ten episodes in a row. The ground ends with the last level of the game.
    /// </summary>
    private void Renumber(int firstEpisode)
    {
        var height = BlockHeight;
        for (var place = 0; place < Episodes.Count; place++)
        {
            var land = Episodes[place];
            land.ShowEpisode(firstEpisode + place);
            for (var button = 0; button < land.LevelButtons.Count; button++)
                SetLevel(land.LevelButtons[button], land.StartLevel + button);
            if (!land.HoldsLevel(TotalLevels))
                continue;
            var top = EpisodeHeight * (place + 1);
            height = top + RoomAtEnd;
            if (Marker("Cloud") is { } cloud)
                cloud.LocalPosition = new Vector3(0, top - CloudDepth, 0);
        }

        GroundRect!.SetSize(GroundRect.Size with { Y = height });
        Listeners.Call(Renumbered);
    }

    /// <summary>Makes a button stand for another level. Gifts that stood on it for its old one disappear.</summary>
    private static void SetLevel(SceneObject button, int level)
    {
        button.Name = $"Level-{level}";
        ShowNumber(button, level);
        foreach (var part in button.Children)
            if (!IsGiftOf(part, button))
                part.SetActive(false);
            else if (part.Get<LevelGiftButton>() != null)
                part.SetActive(true);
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

    /// <summary>
    /// Whether a part of a level button is to be seen: any part that is no gift, and a gift that belongs to this level.
    /// One for winning a level stands on the next.
    /// </summary>
    internal static bool IsGiftOf(SceneObject part, SceneObject button)
    {
        if (part.Name == "FreeGiftBox")
            return UserProfile.LastUnlockedLevel <= FreeGiftLevel && NumberOf(button) == FreeGiftLevel;
        return part.Get<LevelGiftButton>() == null || NumberOf(button) == NumberOf(part) + 1;
    }

    /// <summary>What stands after the hyphen of a name; 0 if that is no number.</summary>
    internal static int NumberOf(SceneObject part) =>
        part.Name.Split('-') is [_, var number, ..] ? number.ToIntOrDefault(0) : 0;

    // ---- The two ends ----

    public void OnNextButtonPressed() => PressEnd(nameof(ShowNextBlock));

    public void OnPreviousButtonPressed() => PressEnd(nameof(ShowPreviousBlock));

    private void PressEnd(string step)
    {
        if (!InputController.IsInputEnabled)
            return;
        GameUIController.Instance.PlayTapSound();
        InputController.Instance.DisableInputFor(BlockPause);
        CallLater(step, Constants.TapDelay);
    }

    public void ShowNextBlock() => TurnBlock(Last.EndLevel < TotalLevels, Episodes.Count);

    public void ShowPreviousBlock() => TurnBlock(First.StartLevel > UserProfile.LevelsPerMapContent, -Episodes.Count);

    private void TurnBlock(bool canTurn, int way)
    {
        GameUIController.Instance.ShowLoadingScreen(BlockPause, false);
        if (canTurn)
            Renumber(First.Number + way);
        UpdateEnds();
        RedrawButtons(false);
        ScrollLater(0.1f);
    }

    /// <summary>Shows what stands at the two ends of the block, and the player's place if the block holds it.</summary>
    public void UpdateEnds()
    {
        var isLast = IsLastBlock();
        Show(Marker("Cloud"), isLast);
        Show(Marker("Next"), !isLast);
        Show(Marker("Pre"), First.StartLevel > UserProfile.LevelsPerMapContent);
        Show(CurrentLevelMark, HoldsPlayer);
        if (HoldsPlayer)
            MarkNewestLevel();
        CallLater(nameof(ShowPin), PinDelay);
        if (MapController.Instance != null && MapController.Instance.Object.ActiveInTree)
            MapController.Instance.PlaceGiftBoxes(GiftDelay, false);
    }

    private bool HoldsPlayer => HoldsLevel(UserProfile.LastUnlockedLevel);

    public void ShowPin()
    {
        if (LevelButtonRoot != null)
            LevelButtonRoot.ShowPart("MovingObject", HoldsPlayer);
    }

    private SceneObject? Marker(string name) => Ground!.Find("Background/ComingSoon-" + name);

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null)
            part.SetActive(shown);
    }

    // ---- Levels that came while the game runs ----

    /// <summary>
    /// How many levels the road had when it was last drawn anew for levels from the cloud; 0 if it never was. Static,
    /// because the road itself may make room for the ground of an event, and come back.
    /// </summary>
    private static int knownLevels;

    /// <summary>Draws the road anew if it has become longer since it was drawn last.</summary>
    public void AddNewEpisodes()
    {
        if (TotalLevels <= Math.Max(knownLevels, UserProfile.Instance.BuiltInLevelCount))
            return;
        knownLevels = TotalLevels;
        ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: true, scrollsToPlayer: false);
        if (MapController.Instance != null)
            MapController.Instance.RestartReturn();
        MarkNewestLevel();
    }
}
