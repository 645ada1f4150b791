using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The road through all levels of the game, on which the player scrolls up and down. The levels lie in lands, or
/// episodes, of forty. The ground has room for ten of them, which stand for any ten in a row (MapRoad.Blocks.cs); only
/// those near the view are switched on.
/// </summary>
public sealed partial class MapRoad : Component
{
    /// <summary>Height of a land, in units of the ground.</summary>
    internal const int EpisodeHeight = 4480;

    /// <summary>Height of the whole ground, unless the game ends on it.</summary>
    private const float BlockHeight = 44920;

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

    private readonly List<RoadEpisode> episodes = [];

    /// <summary>The lands that are shown, from the foot of the road upwards.</summary>
    public IReadOnlyList<RoadEpisode> Episodes => episodes;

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

    /// <summary>
    /// Where the buttons of a land stand, counted from the middle of its lower edge. Every other land mirrors them.
    /// </summary>
    public List<Vector2> Places { get; set; } = [];

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        GroundRect = Ground!.AddRect();
        FindEpisodes();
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
            UserProfile.Instance.ReleaseMemory();
    }

    private bool IsMapMoving
    {
        get
        {
            var map = MapController.Instance;
            if (map == null)
                return false;
            var isSomethingShown =
                map.IsReturning
                || !MapController.IsMapOnTop
                || MapController.IsQueueHeld
                || !InputController.IsInputEnabled;
            var isPlayerScrolling = hasMoved || Touches.Held.Count > 0;
            return isSomethingShown || isPlayerScrolling;
        }
    }

    /// <summary>
    /// Finds pictures and buttons of the ten lands in the template, and puts each button in its place.
    /// </summary>
    private void FindEpisodes()
    {
        var background = Ground!.Require("Background");
        var lands = UserProfile.LevelsPerMapContent / UserProfile.LevelsPerEpisode;
        for (var land = 0; land < lands; land++)
        {
            List<SceneObject> pictures = [],
                buttons = [];
            for (var picture = 1; background.Find($"{land + 1}-{picture}") is { } part; picture++)
                pictures.Add(part);
            for (var place = 0; place < UserProfile.LevelsPerEpisode; place++)
            {
                var level = land * UserProfile.LevelsPerEpisode + place + 1;
                var button = LevelButtonRoot!.Require($"Level-{level}");
                if (place < Places.Count)
                    button.AnchoredPosition = PlaceOnGround(land, Places[place]);
                buttons.Add(button);
            }

            episodes.Add(new RoadEpisode(pictures, buttons));
        }
    }

    /// <param name="land">Counted from 0 at the foot of the ground.</param>
    /// <param name="placeInLand">One of <see cref="Places"/>.</param>
    private static Vector2 PlaceOnGround(int land, Vector2 placeInLand)
    {
        var isMirrored = land % 2 == 1;
        return new Vector2(isMirrored ? -placeInLand.X : placeInLand.X, land * EpisodeHeight + placeInLand.Y);
    }

    // ---- Which lands are on ----

    /// <summary>
    /// The ground has moved since <see cref="FollowScrolling"/> has looked last. Its speed would not tell: the wheel
    /// and glides move it without one.
    /// </summary>
    private bool hasMoved;

    private void OnScrolled(Vector2 place) => hasMoved = true;

    public void FollowScrolling()
    {
        if (!hasMoved)
            return;
        hasMoved = false;
        ShowEpisodesNear((int)MathF.Abs(Ground!.AnchoredPosition.Y / Ground.LocalScale.Y));
    }

    /// <summary>
    /// Switches on the lands that can be seen soon, and all others off. A land is on from one land's height below its
    /// own foot to two above it.
    /// </summary>
    /// <param name="place">How far up the ground is scrolled, in its own units.</param>
    private void ShowEpisodesNear(int place)
    {
        foreach (var land in Episodes)
        {
            var aboveFoot = place - land.Pictures[0].LocalPosition.Y;
            if (aboveFoot is >= -EpisodeHeight and <= 2 * EpisodeHeight)
                land.Activate();
            else
                land.Deactivate();
        }
    }

    /// <summary>Whether the player looks at the land of this level.</summary>
    internal bool ShowsEpisodeOf(int level)
    {
        var middleOfView = Ground!.Parent!.Rect!.Size.Y / 2;
        var seenPlace = (middleOfView - Ground.AnchoredPosition.Y) / Ground.LocalScale.Y;
        var land = Math.Clamp((int)(seenPlace / EpisodeHeight), 0, Episodes.Count - 1);
        return Episodes[land].HoldsLevel(level);
    }
}
