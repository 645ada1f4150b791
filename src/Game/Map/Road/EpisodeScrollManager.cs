using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The road through all levels. Its ground holds ten lands of forty levels, a block; their buttons and pictures serve every
/// block, and of the ten only those near the view are switched on.
/// </summary>
public sealed partial class EpisodeScrollManager : Component
{
    private const float ScreenHeight = 1136, WideScreenHeight = 568, ButtonHeight = 5.5f, RoomBelow = 200;

    /// <summary>Seconds in which the map glides to a level.</summary>
    internal const float GlideTime = 0.5f;
    private const float LookPeriod = 0.3f, MarkHeight = 35, ReleaseDelay = 1.5f;

    /// <summary>From a level to the upper edge: the player's pin beside it, and lives and coins.</summary>
    private const float RoomForPin = 225;

    public static EpisodeScrollManager? Instance;

    public SceneObject? episodeContent;
    public RectLayout? episodeContentRect;
    public ScrollView? episodeScroll;
    public SceneObject? levelContainer;
    public List<VirtualEpisodeContent> episodeData = [];

    /// <summary>Set by whoever fits the ground to the window.</summary>
    public float episodeScale = 1;

    public Color CompletedLevelButtonStroke, UnlockedLevelButtonStroke, HardLevelButtonStroke, LockedLevelButtonStroke;

    /// <summary>Marks the current level.</summary>
    public SceneObject? CurrentLevelParticle;

    public int epsiodeRectHeight = 4480, totalLevelsInEpisode = 40;

    [Names(NameOf.Picture)]
    public string imgLastUnlockLevel = "", imgLockedLevel = "";

    /// <summary>By stars; the first is the current level.</summary>
    [Names(NameOf.Picture)]
    public string[] imgUnlockedLevelSprites = [], imgUnlockedHardLevelSprites = [];

    /// <summary>Height of a block's ground, unless the game ends in it.</summary>
    public float containerHeight = 44920;

    /// <summary>The lands have no numbers yet.</summary>
    public bool isEpisodeUpdte;

    /// <summary>Where the buttons of a land stand, counted from the middle of its lower edge. Every other land mirrors them.</summary>
    public List<Vector2> Places { get; set; } = [];

    protected override void OnCreate()
    {
        if (Instance == null) Instance = this;
        episodeContentRect = episodeContent!.AddRect();
        FindLands();
        isEpisodeUpdte = true;
        SetupVelocityRange();
    }

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        episodeScroll!.Changed += OnScrolled;
        // Where a level is seen depends on it.
        episodeContent!.Require<SetEpisodeScale>().SetScale();
        if (!IsCallPending(nameof(ObserveEpisodeScroll))) CallRepeating(nameof(ObserveEpisodeScroll), 0.1f, LookPeriod);
        SyncMapProgress(false);
        setEpisodeforLevel(UserProfile.LastUnlokedLevel, isRuntime: false, isFromStaticImage: false);
        // At once: what is seen first is where the player is.
        MoveEpisodeToLevel1(Shown(UserProfile.LastUnlokedLevel), 0);
        RoadAhead.Remember(UserProfile.LastUnlokedLevel);
        PrepareRuntimeEpisodes();
        CallLater(nameof(ReleaseMemory), ReleaseDelay);
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        episodeScroll!.Changed -= OnScrolled;
        foreach (var land in episodeData) land.isInitialized = false;
        CancelCalls(nameof(ObserveEpisodeScroll));
        CancelCalls(nameof(ReleaseMemory));
    }

    /// <summary>Everything stands still for a moment, so it waits until nothing moves: no news, no window that closes, no ground, and no hand.</summary>
    public void ReleaseMemory()
    {
        var map = EpisodeScreenManager.instance;
        if (map != null && (map.isNormalFlowRunning || !EpisodeScreenManager.IsMapOnTop || EpisodeScreen.IsAnimating || !InputController.canInput || hasMoved || Touches.Held.Count > 0))
            CallLater(nameof(ReleaseMemory), LookPeriod);
        else if (UserProfile.instance != null) UserProfile.instance.ReleaseAllMemeory();
    }

    private void FindLands()
    {
        var background = episodeContent!.Require("Background");
        var lands = UserProfile.EpisodeContentTotalLevels / totalLevelsInEpisode;
        for (var land = 0; land < lands; land++)
        {
            var found = new VirtualEpisodeContent();
            for (var picture = 1; background.Find($"{land + 1}-{picture}") is { } part; picture++) found.episodeBg.Add(part);
            for (var place = 0; place < totalLevelsInEpisode; place++)
            {
                var button = levelContainer!.Require($"Level-{land * totalLevelsInEpisode + place + 1}");
                if (place < Places.Count)
                    button.AnchoredPosition = new Vector2(land % 2 == 0 ? Places[place].X : -Places[place].X, land * epsiodeRectHeight + Places[place].Y);
                found.levelButtons.Add(button);
            }

            episodeData.Add(found);
        }
    }

    // ---- Which lands are on ----

    /// <summary>A land is on from one land's height below its own foot to two above it.</summary>
    public void SetupVelocityRange()
    {
        foreach (var land in episodeData)
        {
            land.velocityStartRange = land.episodeBg[0].LocalPosition.Y - epsiodeRectHeight;
            land.velocityEndRange = land.velocityStartRange + 3 * epsiodeRectHeight;
            if (land.isActive) land.InitVirtialEpisode();
        }
    }

    /// <summary>The wheel and glides move the ground without a speed: what counts is that it has moved.</summary>
    private bool hasMoved;

    private void OnScrolled(Vector2 place) => hasMoved = true;

    public void ObserveEpisodeScroll()
    {
        if (!hasMoved) return;
        hasMoved = false;
        GetEpisodeInScrollRange((int)MathF.Abs(episodeContent!.AnchoredPosition.Y / episodeScale));
    }

    private void GetEpisodeInScrollRange(int place)
    {
        foreach (var land in episodeData)
            if (land.velocityStartRange <= place && place <= land.velocityEndRange) land.ActivateEpisode();
            else land.DeActivateEpisode();
    }

    /// <summary>The player looks at the land of this level.</summary>
    internal bool ShowsLandOf(int level)
    {
        var middle = (episodeContent!.Parent!.Rect!.Size.Y / 2 - episodeContent.AnchoredPosition.Y) / episodeContent.LocalScale.Y;
        var land = episodeData[Math.Clamp((int)(middle / epsiodeRectHeight), 0, episodeData.Count - 1)];
        return land.startLevel <= level && level <= land.endLevel;
    }

    // ---- Going to a level ----

    /// <summary>Brings a level into the view: into the middle of a wide one, about a third above the lower edge of an upright one.</summary>
    public void MoveEpisodeToLevel1(int CurrentLevel) => MoveEpisodeToLevel1(CurrentLevel, GlideTime);

    private void MoveEpisodeToLevel1(int level, float time)
    {
        if (levelContainer == null || levelContainer.Find($"Level-{level}") is not { } button) return;
        var (scale, height) = (episodeContent!.LocalScale.Y, episodeContentRect!.Size.Y);
        var lift = OrientationDetector.IsLandscape ? WideScreenHeight / 2 - RoomBelow : scale * MathF.Truncate(ScreenHeight / scale) / ButtonHeight;
        // The treasure of the land just left lies behind the play button otherwise.
        if (!OrientationDetector.IsLandscape && level % totalLevelsInEpisode == 1 && EpisodeTreasure.IsReady(level / totalLevelsInEpisode) && levelContainer.Find($"Level-{level - 1}") is { } last)
        {
            // In a square window the level itself stands so far above it that the player's pin would be cut off.
            lift = Math.Min(lift, ScreenHeight - RoomBelow - RoomForPin - scale * (button.LocalPosition.Y - last.LocalPosition.Y));
            button = last;
        }

        var way = MathF.Truncate(lift - scale * MathF.Truncate(button.LocalPosition.Y));
        var most = MathF.Truncate(scale * height - (OrientationDetector.IsLandscape ? WideScreenHeight : ScreenHeight)) + RoomBelow;
        way = Math.Clamp(way, -most, 0);
        var target = new Vector2(0, way + RoomBelow);
        episodeScroll!.Halt();
        Tween.Stop(episodeContent);
        // From a place beyond the end of a shorter block the ground springs back: it must not run on.
        if (time > 0) episodeContent.DoAnchorPos(target, time).SetEase(Ease.OutSine).OnComplete(episodeScroll.Halt);
        else episodeContent.AnchoredPosition = target;
        GetEpisodeInScrollRange((int)MathF.Abs(way / scale));
    }

    /// <summary>For those who fit the ground to the window; the map scrolls by itself.</summary>
    public void MoveEpisodeToLevel(int CurrentLevel, bool doAnimate)
    {
    }

    /// <summary>The nearest level of the block that is shown.</summary>
    private int Shown(int level) => Math.Clamp(level, episodeData[0].startLevel, episodeData[^1].endLevel);

    private void ScrollLater(float delay)
    {
        CancelCalls(nameof(ScrollToPlayer));
        CallLater(nameof(ScrollToPlayer), delay);
    }

    public void ScrollToPlayer() => MoveEpisodeToLevel1(Shown(UserProfile.LastUnlokedLevel));

    // ---- The frame as a way home ----

    public void OnUserProfileFrameClick()
    {
        if (!InputController.canInput) return;
        GameUIController.instance.PlayButtonTapSound(GameUIController.ButtonTypes.blue_button_type_1);
        InputController.instance.DisableInputForDelay(0.5f);
        CallLater(nameof(OnUserProfileFrame), GameUIController.instance.OnButtonClickMethodInvokeDelay);
    }

    public void OnUserProfileFrame()
    {
        GameUIController.instance.ShowLoadingScreen(1, FadeinLoading: false);
        setEpisodeforLevel(UserProfile.LastUnlokedLevel, isRuntime: false, isFromStaticImage: true);
    }

    // ---- Turning the window ----

    public void OnOrientationChanged(int orientation)
    {
        episodeScroll!.Halt();
        if (EpisodeScreenManager.instance != null && StackManager.instance.PeekScreen() == EpisodeScreenManager.instance.Object)
            GameUIController.instance.ShowLoadingScreen(2, FadeinLoading: false);
        ScrollLater(0.2f);
    }
}
