using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the map of a tournament glide until the player's level is in the middle of a wide window, which does not show
/// the whole map.
/// </summary>
public sealed class EventMapScroll : Component
{
    private const float GlideTime = 0.5f;

    /// <summary>Seconds after a glide in which <see cref="ScrollToPlayer"/> begins no other one.</summary>
    private const float RestTime = 0.5f;

    private Routine? glide;

    public void ScrollToPlayer()
    {
        if (glide is not { IsRunning: true })
            glide = StartRoutine(Glide());
    }

    /// <summary>The window has changed: a glide that began before would end elsewhere.</summary>
    internal void Stop() => StopRoutine(glide);

    /// <summary>
    /// Brings the pin to the middle at once. Players who open the next level quickly close the map before it has glided
    /// there, and after a few levels the pin would walk out of sight.
    /// </summary>
    internal static void JumpToPin() => MoveTowardsPin(shareOfWay: 1);

    /// <summary>
    /// Called in each frame while the pin walks back over the map: brings it a little nearer to the middle.
    /// </summary>
    internal void FollowPin()
    {
        const float shareInSecond = 4;
        // A glide leads to the player's level, which the pin has not reached yet.
        Stop();
        MoveTowardsPin(Math.Min(shareInSecond * Clock.StepTime, 1));
    }

    /// <param name="shareOfWay">1 brings the pin to the middle.</param>
    private static void MoveTowardsPin(float shareOfWay)
    {
        if (!OrientationDetector.IsLandscape || FindView() is not { Content: { } ground } view)
            return;
        if (MapController.Instance!.PlayerPin is not { } pin)
            return;
        var wayDown = pin.Object.Position.Y * shareOfWay;
        ground.Position = ground.Position with { Y = ground.Position.Y - wayDown };
        StopAtEdge(view, isMovingDown: wayDown > 0);
    }

    private static IEnumerator<Wait> Glide()
    {
        if (!OrientationDetector.IsLandscape || FindView() is not { Content: { } ground } view)
            yield break;
        yield return Wait.Frame;
        if (MapController.Instance!.FindLevelButton(EventLevels.LastUnlocked) is not { } level)
            yield break;

        view.StopScrolling();
        Centre(ground);
        // The middle of the window is 0. A level above it has to come down by its own height.
        var wayDown = level.Position.Y;
        var start = ground.Position.Y;
        var shareOfWay = 0f;
        while (shareOfWay < 1)
        {
            shareOfWay = Math.Min(shareOfWay + Clock.StepTime / GlideTime, 1);
            ground.Position = ground.Position with { Y = start - wayDown * shareOfWay };
            // In this frame: in the next one the view would spring back.
            if (StopAtEdge(view, isMovingDown: wayDown > 0))
                break;
            yield return Wait.Frame;
        }

        yield return Wait.Seconds(RestTime);
        Centre(ground);
    }

    /// <returns>Null while the road is shown: as the event opens, that is still there for a moment.</returns>
    private static ScrollView? FindView()
    {
        var ground = MapController.Instance!.Ground;
        var isEventShown = ground != null && ground.Name != MapContentLoader.RoadGroundName;
        return isEventShown ? ground!.Get<ScrollView>() : null;
    }

    /// <summary>The ground may have been dragged aside.</summary>
    private static void Centre(SceneObject ground) => ground.AnchoredPosition = ground.AnchoredPosition with { X = 0 };

    /// <summary>The map may come to its end before the level is in the middle.</summary>
    /// <returns>Whether that is so.</returns>
    private static bool StopAtEdge(ScrollView view, bool isMovingDown)
    {
        const float top = 1,
            bottom = 0;
        var isBeyondEdge = isMovingDown ? view.VerticalPosition > top : view.VerticalPosition < bottom;
        if (isBeyondEdge)
            view.VerticalPosition = isMovingDown ? top : bottom;
        return isBeyondEdge;
    }
}
