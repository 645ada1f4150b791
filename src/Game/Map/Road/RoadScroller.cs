using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Scrolls the road to a level: to the player's as the map is shown, and to any other that somebody asks for. Heights
/// are in units of the screen, unless they are said to be the ground's.
/// </summary>
public sealed class RoadScroller : Component
{
    /// <summary>
    /// The ground can be scrolled this far below its foot, so that the first levels are not covered by the buttons
    /// there. All heights in the view are counted from here.
    /// </summary>
    private const float RoomBelow = 200;

    /// <summary>From a level to the upper edge: the player's pin beside it, and lives and coins.</summary>
    private const float RoomForPin = 225;

    /// <summary>
    /// In an upright window a level stands above <see cref="RoomBelow"/> by the window's height, divided by this.
    /// </summary>
    private const float LevelHeightDivisor = 5.5f;

    /// <summary>Seconds in which the map glides to a level.</summary>
    internal const float GlideTime = 0.5f;

    private MapRoad Road => Object.Require<MapRoad>();

    private SceneObject Ground => Road.Ground!;

    private static float ScreenHeight =>
        OrientationDetector.IsLandscape ? RoadScale.WideHeight : RoadScale.UprightHeight;

    /// <summary>Units of the screen for one of the ground, which is scaled to fit the window.</summary>
    private float GroundScale => Ground.LocalScale.Y;

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    /// <summary>
    /// Brings a level into the view: into the middle of a wide one, about a third above the lower edge of an upright
    /// one.
    /// </summary>
    /// <param name="time">Seconds of the glide; 0 goes there at once.</param>
    public void ScrollTo(int level, float time = GlideTime)
    {
        if (Road.ButtonOf(level) is not { } button)
            return;
        // Where the level would stand, the play button covers a treasure below it. So the treasure takes that place.
        var groundHeight = WaitingTreasureBefore(level) is { } treasure
            ? GroundHeightFor(treasure, TreasureHeightInView(treasure, button))
            : GroundHeightFor(button, LevelHeightInView);
        MoveGround(groundHeight, time);
    }

    /// <summary>At which height of the view a level is to stand.</summary>
    private float LevelHeightInView
    {
        get
        {
            if (OrientationDetector.IsLandscape)
                return ScreenHeight / 2 - RoomBelow;
            var seenGround = MathF.Truncate(ScreenHeight / GroundScale);
            return GroundScale * seenGround / LevelHeightDivisor;
        }
    }

    /// <summary>
    /// At which height of the view a treasure is to stand: that of a level or, in a square window, lower. There the
    /// level above the treasure would be cut off with the player's pin.
    /// </summary>
    private float TreasureHeightInView(SceneObject treasure, SceneObject levelAbove)
    {
        var wayToLevel = GroundScale * (levelAbove.LocalPosition.Y - treasure.LocalPosition.Y);
        var highestPlace = ScreenHeight - RoomBelow - RoomForPin - wayToLevel;
        return Math.Min(LevelHeightInView, highestPlace);
    }

    /// <summary>
    /// The level before this one, if it is the last of its land, and the treasure there has not been opened yet. Null
    /// in a wide window, which shows both.
    /// </summary>
    private SceneObject? WaitingTreasureBefore(int level)
    {
        var isFirstOfLand = level % UserProfile.LevelsPerEpisode == 1;
        if (OrientationDetector.IsLandscape || !isFirstOfLand)
            return null;
        var landBefore = level / UserProfile.LevelsPerEpisode;
        return EpisodeRewards.IsReady(landBefore) ? Road.ButtonOf(level - 1) : null;
    }

    /// <summary>
    /// Where the ground must lie so that a button stands at a height of the view. That is 0 to show the foot of the
    /// road, and further below 0 the higher the button is. The ground stops at its upper end.
    /// </summary>
    private float GroundHeightFor(SceneObject button, float heightInView)
    {
        var hiddenGround = MathF.Truncate(GroundScale * Road.GroundRect!.Size.Y - ScreenHeight) + RoomBelow;
        var groundHeight = MathF.Truncate(heightInView - GroundScale * button.LocalPosition.Y);
        return Math.Clamp(groundHeight, -hiddenGround, 0);
    }

    private void MoveGround(float height, float time)
    {
        var place = new Vector2(0, height + RoomBelow);
        Road.Scroll!.Halt();
        Tween.Stop(Ground);
        // From a place beyond the end of a shorter block the ground springs back: it must not run on.
        if (time > 0)
            Ground.DoAnchorPos(place, time).SetEase(Ease.OutSine).OnComplete(Road.Scroll.Halt);
        else
            Ground.AnchoredPosition = place;
        Object.Require<NearLands>().Show(scrolledUp: (int)MathF.Abs(height / GroundScale));
    }

    // ---- To the player ----

    /// <param name="time">Seconds of the glide; 0 goes there at once.</param>
    internal void ScrollToPlayer(float time) => ScrollTo(Road.NearestShown(UserProfile.LastUnlockedLevel), time);

    internal void ScrollToPlayerLater(float delay)
    {
        CancelCalls(nameof(GlideToPlayer));
        CallLater(nameof(GlideToPlayer), delay);
    }

    public void GlideToPlayer() => ScrollToPlayer(GlideTime);

    /// <summary>A tap on the player's pin leads back to their level.</summary>
    public void OnPinPressed()
    {
        if (!InputController.IsInputEnabled)
            return;
        GameUIController.Instance.PlayTapSound();
        InputController.Instance.DisableInputFor(0.5f);
        CallLater(nameof(GoToPlayer), GameUIController.TapDelay);
    }

    public void GoToPlayer()
    {
        GameUIController.Instance.ShowLoadingScreen(1, fadesIn: false);
        Road.ShowBlockOf(UserProfile.LastUnlockedLevel, isForced: false, scrollsToPlayer: true);
    }

    /// <summary>The window has been turned.</summary>
    private void OnOrientationChanged(int orientation)
    {
        Road.Scroll!.Halt();
        if (MapController.Instance != null && MapController.IsMapOnTop)
            GameUIController.Instance.ShowLoadingScreen(2, fadesIn: false);
        ScrollToPlayerLater(0.2f);
    }
}
