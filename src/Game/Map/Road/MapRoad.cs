using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The road through all levels of the game, on which the player scrolls up and down. The levels come in episodes of
/// forty, and each episode is shown on one land. The ground has ten lands (MapRoad.Lands.cs), which stand for any ten
/// episodes in a row (MapRoad.Blocks.cs).
/// </summary>
public sealed partial class MapRoad : Component
{
    /// <summary>Seconds between two looks at how far the player has scrolled.</summary>
    private const float LookPeriod = 0.3f;

    /// <summary>Seconds after which memory is given back, once the map has been shown.</summary>
    private const float ReleaseDelay = 1.5f;

    public static MapRoad? Instance { get; private set; }

    /// <summary>Holds pictures and buttons, and is moved as the player scrolls.</summary>
    public SceneObject? Ground;

    public RectLayout? GroundRect { get; private set; }

    public ScrollView? Scroll;

    /// <summary>Holds the buttons, "Level-1" and so on, and the player's pin.</summary>
    public SceneObject? LevelButtonRoot;

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        GroundRect = Ground!.AddRect();
        FindLands();
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Scroll!.Changed += OnScrolled;
        // First, for where a level is seen depends on the scale.
        Ground!.Require<RoadScale>().SetScale();
        if (!IsCallPending(nameof(FollowScrolling)))
            CallRepeating(nameof(FollowScrolling), 0.1f, LookPeriod);
        RedrawButtons(scrollsToPlayer: false);
        ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: false, scrollsToPlayer: false);
        // At once: what is seen first is where the player is.
        ScrollToLevel(NearestShown(UserProfile.LastUnlockedLevel), time: 0);
        RoadAhead.Remember(UserProfile.LastUnlockedLevel);
        AddNewEpisodes();
        CallLater(nameof(ReleaseMemory), ReleaseDelay);
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Scroll!.Changed -= OnScrolled;
        CancelCalls(nameof(FollowScrolling));
        CancelCalls(nameof(ReleaseMemory));
    }

    /// <summary>
    /// Gives memory back to the system. The picture stands still meanwhile, so this waits until nothing moves on the
    /// map.
    /// </summary>
    public void ReleaseMemory()
    {
        if (IsMapMoving)
            CallLater(nameof(ReleaseMemory), LookPeriod);
        else if (UserProfile.Instance != null)
            SpareMemory.Release();
    }

    private bool IsMapMoving
    {
        get
        {
            var map = MapController.Instance;
            if (map == null)
                return false;
            var isSomethingShown =
                map.IsReturning || !MapController.IsMapOnTop || MapQueue.IsHeld || !InputController.IsInputEnabled;
            var isPlayerScrolling = hasMoved || Touches.Held.Count > 0;
            return isSomethingShown || isPlayerScrolling;
        }
    }
}
