using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Scrolls the road to a level: to the player's as the map is shown, and to any other that somebody asks for. Where the
/// ground has to lie for that is calculated by <see cref="RoadFraming"/>.
/// </summary>
public sealed class RoadScroller : Component
{
    /// <summary>Seconds in which the map glides to a level.</summary>
    internal const float GlideTime = 0.5f;

    private MapRoad Road => Object.Require<MapRoad>();

    private SceneObject Ground => Road.Ground!;

    /// <summary>The level to which the map was scrolled last. It may still glide there.</summary>
    private int target;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        Stage.Current.View.Resized += OnResized;
    }

    protected override void OnDisable()
    {
        OrientationDetector.OnOrientationChanged -= OnOrientationChanged;
        Stage.Current.View.Resized -= OnResized;
    }

    /// <summary>
    /// Brings a level into the view: into the middle of a wide one, about a third above the lower edge of an upright
    /// one.
    /// </summary>
    /// <param name="time">Seconds of the glide; 0 goes there at once.</param>
    public void ScrollTo(int level, float time = GlideTime)
    {
        var framing = new RoadFraming(Road);
        if (framing.GroundOffsetFor(level) is not { } foot)
            return;
        target = level;
        MoveGround(foot, time);
    }

    /// <param name="foot">As <see cref="RoadFraming.GroundOffsetFor"/> gives it.</param>
    private void MoveGround(float foot, float time)
    {
        var place = new Vector2(0, foot + RoadFraming.RoomBelow);
        Road.Scroll!.StopScrolling();
        Tween.Stop(Ground);
        // From a place beyond the end of a shorter block the ground springs back: it must not run on.
        if (time > 0)
            Ground.DoAnchorPos(place, time).SetEase(Ease.OutSine).OnComplete(Road.Scroll.StopScrolling);
        else
            Ground.AnchoredPosition = place;
        Object.Require<LandCulling>().Show(viewFoot: (int)MathF.Abs(foot / Ground.LocalScale.Y));
    }

    /// <summary>
    /// Goes to the first level of an episode, which the player has tapped in <see cref="MapProgress"/>.
    /// </summary>
    internal void GoToEpisode(int episode)
    {
        const float loadingTime = 2;
        GameUIController.Instance.ShowLoadingScreen(loadingTime, fadesIn: true);
        var firstLevel = (episode - 1) * UserProfile.LevelsPerEpisode + 1;
        Road.DrawBlockOf(firstLevel);
        StartRoutine(ScrollBehindLoadingPicture(firstLevel));
    }

    private IEnumerator<Wait> ScrollBehindLoadingPicture(int level)
    {
        const float fadeTime = 0.5f;
        yield return Wait.Seconds(fadeTime);
        ScrollTo(level);
    }

    // ---- To the player ----

    internal void JumpToPlayer() => ScrollToPlayer(time: 0);

    public void GlideToPlayer() => ScrollToPlayer(GlideTime);

    /// <summary>If it is called again before the glide begins, only the last call counts.</summary>
    internal void GlideToPlayerLater(float delay)
    {
        CancelCalls(nameof(GlideToPlayer));
        CallLater(nameof(GlideToPlayer), delay);
    }

    private void ScrollToPlayer(float time) => ScrollTo(Road.NearestShown(UserProfile.LastUnlockedLevel), time);

    /// <summary>A tap on the player's pin leads back to their level.</summary>
    public void OnPinPressed()
    {
        const float inputPause = 0.5f;
        if (!InputController.IsInputEnabled)
            return;
        GameUIController.Instance.PlayTapSound();
        InputController.Instance.DisableInputFor(inputPause);
        CallLater(nameof(ShowPlayersBlock), GameUIController.TapDelay);
    }

    /// <summary>Brings back the player's level even if the road shows another block of levels.</summary>
    public void ShowPlayersBlock()
    {
        const float loadingTime = 1;
        GameUIController.Instance.ShowLoadingScreen(loadingTime, fadesIn: false);
        var level = UserProfile.LastUnlockedLevel;
        if (Road.ContainsLevel(level))
            ScrollTo(level);
        else
            // This also scrolls to the level.
            Road.DrawBlockOf(level);
    }

    // ---- When the window changes ----

    /// <summary>
    /// Ends a glide and shows its level at once. The level lies elsewhere in a window of another size, and the glide
    /// would end where it lay before.
    /// </summary>
    private void OnResized()
    {
        if (!Tween.IsMoving(Ground))
            return;
        // First, for where the level is seen depends on the scale.
        Ground.Require<RoadScale>().UpdateScale();
        ScrollTo(target, time: 0);
    }

    /// <summary>The window has been turned. A loading picture hides that the map is laid out anew.</summary>
    private void OnOrientationChanged(Orientation orientation)
    {
        const float loadingTime = 2,
            glideDelay = 0.2f;
        Road.Scroll!.StopScrolling();
        if (MapController.Instance != null && MapController.IsMapOnTop)
            GameUIController.Instance.ShowLoadingScreen(loadingTime, fadesIn: false);
        GlideToPlayerLater(glideDelay);
    }
}
