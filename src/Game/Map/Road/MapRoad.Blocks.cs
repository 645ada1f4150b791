using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Chooses the four hundred levels, a block, that the road's ground stands for just now, and gives its buttons their
/// numbers.
/// </summary>
public sealed partial class MapRoad
{
    /// <summary>Height of the whole ground, unless the game ends on it.</summary>
    private const float BlockHeight = 44920;

    /// <summary>
    /// The ground goes on this far behind the last land of the game, and the clouds there begin a little below its end.
    /// </summary>
    private const float RoomAtEnd = 225,
        CloudDepth = 40;

    /// <summary>A new player finds a gift at this level.</summary>
    private const int FreeGiftLevel = 4;

    /// <summary>Raised when the buttons stand for other levels than before.</summary>
    public static event Action? Renumbered;

    private RoadLand First => Lands[0];

    private RoadLand Last => Lands[^1];

    private static int TotalLevels => UserProfile.TotalLevels;

    /// <summary>Makes the ground show the block of a level.</summary>
    /// <param name="isForced">Draws the block again even if it is shown already.</param>
    /// <param name="scrollsToPlayer">Scrolls to the player's newest level, if the block is shown already. A new one is
    /// scrolled in any case.</param>
    public void ShowBlockOf(int levelNumber, bool isForced, bool scrollsToPlayer)
    {
        // Before the first call the lands stand for no levels yet.
        var hasBlock = First.Number > 0;
        var isShown = hasBlock && HoldsLevel(levelNumber);
        if (!isShown || isForced)
            ShowBlock(BlockOf(levelNumber));
        else if (scrollsToPlayer)
            ScrollToLevel(UserProfile.LastUnlockedLevel);
    }

    /// <summary>1 for the levels 1 to 400, 2 for 401 to 800.</summary>
    private static int BlockOf(int level) => Math.Max(level - 1, 0) / UserProfile.LevelsPerMapContent + 1;

    public bool HoldsLevel(int level) => First.StartLevel <= level && level <= Last.EndLevel;

    public bool IsLastBlock() => Last.EndLevel >= TotalLevels;

    /// <summary>Shows a block, counted from 1.</summary>
    public void ShowBlock(int block)
    {
        Renumber((block - 1) * Lands.Count + 1);
        UpdateEnds();
        RedrawButtons(scrollsToPlayer: true);
    }

    /// <summary>Makes the ten lands stand for ten episodes in a row.</summary>
    private void Renumber(int firstEpisode)
    {
        for (var place = 0; place < Lands.Count; place++)
        {
            var land = Lands[place];
            land.ShowEpisode(firstEpisode + place);
            for (var button = 0; button < land.LevelButtons.Count; button++)
                SetLevel(land.LevelButtons[button], land.StartLevel + button);
        }

        EndGround();
        Listeners.Call(Renumbered);
    }

    /// <summary>The ground is lower, and ends in clouds, if the last land of the game lies on it.</summary>
    private void EndGround()
    {
        var height = BlockHeight;
        var lastLand = lands.FindIndex(land => land.HoldsLevel(TotalLevels));
        if (lastLand >= 0)
        {
            var top = LandHeight * (lastLand + 1);
            height = top + RoomAtEnd;
            if (Marker("Cloud") is { } cloud)
                cloud.LocalPosition = new Vector3(0, top - CloudDepth, 0);
        }

        GroundRect!.SetSize(GroundRect.Size with { Y = height });
    }

    /// <summary>Makes a button stand for another level. Gifts that stood on it for its old one disappear.</summary>
    private static void SetLevel(SceneObject button, int level)
    {
        button.Name = $"Level-{level}";
        ShowNumber(button, level);
        foreach (var part in button.Children)
        {
            var isGift = part.Get<LevelGiftButton>() != null;
            if (!BelongsTo(button, part))
                part.SetActive(false);
            else if (isGift)
                part.SetActive(true);
        }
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
    /// Whether a part of a level button is to be seen. Only gifts are not, if they are for another level. A gift for
    /// winning a level stands on the next one.
    /// </summary>
    internal static bool BelongsTo(SceneObject button, SceneObject part)
    {
        if (part.Name == "FreeGiftBox")
            return UserProfile.LastUnlockedLevel <= FreeGiftLevel && NumberOf(button) == FreeGiftLevel;
        var isGift = part.Get<LevelGiftButton>() != null;
        return !isGift || NumberOf(button) == NumberOf(part) + 1;
    }

    /// <summary>What stands after the hyphen of a name; 0 if that is no number.</summary>
    internal static int NumberOf(SceneObject part) =>
        part.Name.Split('-') is [_, var number, ..] ? number.ToIntOrDefault(0) : 0;

    // ---- Levels that came while the game runs ----

    /// <summary>
    /// How many levels the road had when it was last drawn anew for levels from the cloud; 0 if it never was. Static,
    /// because the road itself may make room for the ground of an event, and come back.
    /// </summary>
    private static int knownLevels;

    /// <summary>Draws the road anew if it has become longer since it was drawn last.</summary>
    public void AddNewEpisodes()
    {
        if (TotalLevels <= Math.Max(knownLevels, UserProfile.Instance.Episodes.BuiltInLevelCount))
            return;
        knownLevels = TotalLevels;
        ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: true, scrollsToPlayer: false);
        if (MapController.Instance != null)
            MapController.Instance.RestartReturn();
        MarkNewestLevel();
    }
}
