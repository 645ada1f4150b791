using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The road through all levels of the game. The levels come in episodes of forty, and each episode is shown on one land.
/// The ground has ten <see cref="RoadLands"/>, so it shows four hundred levels at a time, a block.
/// <para>Drawing, scrolling and the two ends have components of their own beside this one.</para>
/// </summary>
public sealed class MapRoad : Component
{
    /// <summary>Levels that the road shows at a time.</summary>
    internal const int LevelsPerBlock = 400;

    private RoadLands lands = null!;

    public static MapRoad? Instance { get; private set; }

    /// <summary>Raised when the buttons have been given their levels, even if these are the same as before.</summary>
    public static event Action? Renumbered;

    /// <summary>Holds pictures and buttons, and is moved as the player scrolls.</summary>
    public SceneObject? Ground;

    public RectLayout? GroundRect { get; private set; }

    public ScrollView? Scroll;

    /// <summary>Holds the buttons, "Level-1" and so on, and the player's pin.</summary>
    public SceneObject? LevelButtonRoot;

    /// <summary>Where the buttons stand on each of the <see cref="RoadLands"/>.</summary>
    public List<Vector2> Places { get; set; } = [];

    public IReadOnlyList<RoadLand> Lands => lands.All;

    public RoadScroller Scroller => Object.Require<RoadScroller>();

    private RoadPainter Painter => Object.Require<RoadPainter>();

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        GroundRect = Ground!.GetOrAddRect();
        lands = new RoadLands(Ground, LevelButtonRoot!, Places);
    }

    protected override void OnEnable()
    {
        // First, for where a level is seen depends on the scale.
        Ground!.Require<RoadScale>().UpdateScale();
        var newest = UserProfile.LastUnlockedLevel;
        if (ContainsLevel(newest))
            RedrawButtons(scrollsToPlayer: false);
        else
            DrawBlockOf(newest);
        // At once: what is seen first is where the player is.
        Scroller.JumpToPlayer();
        RoadAhead.Remember(newest);
        Object.Require<RoadGrowth>().DrawNewLevels();
    }

    // ---- Which levels it shows ----

    /// <summary>The level is in the block that is shown.</summary>
    public bool ContainsLevel(int level) => lands.ContainsLevel(level);

    internal bool IsFirstBlock => lands.First.StartLevel <= LevelsPerBlock;

    internal bool IsLastBlock => lands.Last.EndLevel >= UserProfile.TotalLevels;

    /// <summary>The level itself or, if another block is shown, the nearest one there.</summary>
    internal int NearestShown(int level) => Math.Clamp(level, lands.First.StartLevel, lands.Last.EndLevel);

    /// <returns>Null if another block is shown.</returns>
    internal SceneObject? FindLevelButton(int level) =>
        LevelButtonRoot == null ? null : LevelButtonRoot.Find($"Level-{level}");

    /// <summary>
    /// Draws the block of a level, even if it is shown already, and scrolls to the player's newest level if that is in
    /// it.
    /// </summary>
    public void DrawBlockOf(int level)
    {
        // 0 for the levels 1 to 400, 1 for 401 to 800.
        var block = Math.Max(level - 1, 0) / LevelsPerBlock;
        ShowEpisodes(first: block * Lands.Count + 1);
        Object.Require<RoadEnds>().Refresh();
        RedrawButtons(scrollsToPlayer: true);
    }

    /// <summary>Makes the ten lands stand for ten episodes in a row.</summary>
    internal void ShowEpisodes(int first)
    {
        lands.ShowEpisodes(first);
        GroundHeight.Fit(Ground!, lands);
        Listeners.Call(Renumbered);
    }

    /// <summary>Draws all buttons again, after levels have been won or have come from the cloud.</summary>
    /// <param name="scrollsToPlayer">Scrolls to the player's newest level, too.</param>
    public void RedrawButtons(bool scrollsToPlayer)
    {
        foreach (var land in Lands)
        {
            land.MarkChanged();
            Painter.Draw(land);
        }

        if (scrollsToPlayer)
            Scroller.ScrollTo(UserProfile.LastUnlockedLevel);
    }
}
