using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The road through all levels. Its ground holds ten lands of forty levels, a block; their buttons and pictures serve every
/// block, and of the ten only those near the view are switched on.
/// </summary>
public sealed partial class MapRoad : Component
{
    private const float ScreenHeight = 1136, WideScreenHeight = 568, ButtonHeight = 5.5f, RoomBelow = 200;

    /// <summary>Seconds in which the map glides to a level.</summary>
    internal const float GlideTime = 0.5f;

    internal const int EpisodeHeight = 4480;

    /// <summary>Height of a block's ground, unless the game ends in it.</summary>
    private const float BlockHeight = 44920;

    private const float LookPeriod = 0.3f, MarkHeight = 35, ReleaseDelay = 1.5f;

    /// <summary>From a level to the upper edge: the player's pin beside it, and lives and coins.</summary>
    private const float RoomForPin = 225;

    public static MapRoad? Instance { get; private set; }

    public SceneObject? Ground;
    public RectLayout? GroundRect { get; private set; }
    public ScrollView? Scroll;
    public SceneObject? LevelButtonRoot;
    private readonly List<RoadEpisode> episodes = [];

    /// <summary>The lands that are shown, from the foot of the road upwards.</summary>
    public IReadOnlyList<RoadEpisode> Episodes => episodes;

    public Color CompletedLevelButtonStroke, UnlockedLevelButtonStroke, HardLevelButtonStroke, LockedLevelButtonStroke;

    /// <summary>Marks the current level.</summary>
    public SceneObject? CurrentLevelMark;

    [Names(NameOf.Picture)]
    public string CurrentLevelPicture = "", LockedLevelPicture = "";

    /// <summary>By stars; the first is the current level.</summary>
    [Names(NameOf.Picture)]
    public string[] UnlockedLevelPictures = [], UnlockedHardLevelPictures = [];

    /// <summary>Where the buttons of a land stand, counted from the middle of its lower edge. Every other land mirrors them.</summary>
    public List<Vector2> Places { get; set; } = [];

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
        GroundRect = Ground!.AddRect();
        FindEpisodes();
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Scroll!.Changed += OnScrolled;
        // Where a level is seen depends on it.
        Ground!.Require<RoadScale>().SetScale();
        if (!IsCallPending(nameof(FollowScrolling))) CallRepeating(nameof(FollowScrolling), 0.1f, LookPeriod);
        RedrawButtons(false);
        ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: false, scrollsToPlayer: false);
        // At once: what is seen first is where the player is.
        ScrollToLevel(Shown(UserProfile.LastUnlockedLevel), 0);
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

    /// <summary>Everything stands still for a moment, so it waits until nothing moves: no news, no window that closes, no ground, and no hand.</summary>
    public void ReleaseMemory()
    {
        var map = MapController.Instance;
        if (map != null && (map.IsReturning || !MapController.IsMapOnTop || MapController.IsQueueHeld || !InputController.IsInputEnabled || hasMoved || Touches.Held.Count > 0))
            CallLater(nameof(ReleaseMemory), LookPeriod);
        else if (UserProfile.Instance != null) UserProfile.Instance.ReleaseMemory();
    }

    private void FindEpisodes()
    {
        var background = Ground!.Require("Background");
        var lands = UserProfile.LevelsPerMapContent / UserProfile.LevelsPerEpisode;
        for (var land = 0; land < lands; land++)
        {
            List<SceneObject> pictures = [], buttons = [];
            for (var picture = 1; background.Find($"{land + 1}-{picture}") is { } part; picture++) pictures.Add(part);
            for (var place = 0; place < UserProfile.LevelsPerEpisode; place++)
            {
                var button = LevelButtonRoot!.Require($"Level-{land * UserProfile.LevelsPerEpisode + place + 1}");
                if (place < Places.Count)
                    button.AnchoredPosition = new Vector2(land % 2 == 0 ? Places[place].X : -Places[place].X, land * EpisodeHeight + Places[place].Y);
                buttons.Add(button);
            }

            episodes.Add(new RoadEpisode(pictures, buttons));
        }
    }

    // ---- Which lands are on ----

    /// <summary>The wheel and glides move the ground without a speed: what counts is that it has moved.</summary>
    private bool hasMoved;

    private void OnScrolled(Vector2 place) => hasMoved = true;

    public void FollowScrolling()
    {
        if (!hasMoved) return;
        hasMoved = false;
        ShowEpisodesNear((int)MathF.Abs(Ground!.AnchoredPosition.Y / Ground.LocalScale.Y));
    }

    /// <summary>A land is on from one land's height below its own foot to two above it.</summary>
    private void ShowEpisodesNear(int place)
    {
        foreach (var land in Episodes)
        {
            var aboveFoot = place - land.Pictures[0].LocalPosition.Y;
            if (aboveFoot is >= -EpisodeHeight and <= 2 * EpisodeHeight) land.Activate();
            else land.Deactivate();
        }
    }

    /// <summary>The player looks at the land of this level.</summary>
    internal bool ShowsEpisodeOf(int level)
    {
        var middle = (Ground!.Parent!.Rect!.Size.Y / 2 - Ground.AnchoredPosition.Y) / Ground.LocalScale.Y;
        return Episodes[Math.Clamp((int)(middle / EpisodeHeight), 0, Episodes.Count - 1)].HoldsLevel(level);
    }

    // ---- Going to a level ----

    /// <summary>Brings a level into the view: into the middle of a wide one, about a third above the lower edge of an upright one.</summary>
    public void ScrollToLevel(int level) => ScrollToLevel(level, GlideTime);

    private void ScrollToLevel(int level, float time)
    {
        if (LevelButtonRoot == null || LevelButtonRoot.Find($"Level-{level}") is not { } button) return;
        var (scale, height) = (Ground!.LocalScale.Y, GroundRect!.Size.Y);
        var lift = OrientationDetector.IsLandscape ? WideScreenHeight / 2 - RoomBelow : scale * MathF.Truncate(ScreenHeight / scale) / ButtonHeight;
        // The treasure of the land just left lies behind the play button otherwise.
        if (!OrientationDetector.IsLandscape && level % UserProfile.LevelsPerEpisode == 1 && EpisodeTreasure.IsReady(level / UserProfile.LevelsPerEpisode) && LevelButtonRoot.Find($"Level-{level - 1}") is { } last)
        {
            // In a square window the level itself stands so far above it that the player's pin would be cut off.
            lift = Math.Min(lift, ScreenHeight - RoomBelow - RoomForPin - scale * (button.LocalPosition.Y - last.LocalPosition.Y));
            button = last;
        }

        var way = MathF.Truncate(lift - scale * MathF.Truncate(button.LocalPosition.Y));
        var most = MathF.Truncate(scale * height - (OrientationDetector.IsLandscape ? WideScreenHeight : ScreenHeight)) + RoomBelow;
        way = Math.Clamp(way, -most, 0);
        var target = new Vector2(0, way + RoomBelow);
        Scroll!.Halt();
        Tween.Stop(Ground);
        // From a place beyond the end of a shorter block the ground springs back: it must not run on.
        if (time > 0) Ground.DoAnchorPos(target, time).SetEase(Ease.OutSine).OnComplete(Scroll.Halt);
        else Ground.AnchoredPosition = target;
        ShowEpisodesNear((int)MathF.Abs(way / scale));
    }

    /// <summary>For those who fit the ground to the window; the map scrolls by itself.</summary>
    public void MoveEpisodeToLevel()
    {
    }

    /// <summary>The nearest level of the block that is shown.</summary>
    private int Shown(int level) => Math.Clamp(level, Episodes[0].StartLevel, Episodes[^1].EndLevel);

    private void ScrollLater(float delay)
    {
        CancelCalls(nameof(ScrollToPlayer));
        CallLater(nameof(ScrollToPlayer), delay);
    }

    public void ScrollToPlayer() => ScrollToLevel(Shown(UserProfile.LastUnlockedLevel));

    // ---- The pin as a way home ----

    public void OnPinPressed()
    {
        if (!InputController.IsInputEnabled) return;
        GameUIController.Instance.PlayButtonTapSound(GameUIController.ButtonType.Blue);
        InputController.Instance.DisableInputFor(0.5f);
        CallLater(nameof(GoToPlayer), GameUIController.TapDelay);
    }

    public void GoToPlayer()
    {
        GameUIController.Instance.ShowLoadingScreen(1, fadesIn: false);
        ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: false, scrollsToPlayer: true);
    }

    // ---- Turning the window ----

    public void OnOrientationChanged(int orientation)
    {
        Scroll!.Halt();
        if (MapController.Instance != null && ScreenStack.Instance.PeekScreen() == MapController.Instance.Object)
            GameUIController.Instance.ShowLoadingScreen(2, fadesIn: false);
        ScrollLater(0.2f);
    }
}
