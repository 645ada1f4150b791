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

    /// <summary>Begins the glide, and rests after it. It ends when the map closes.</summary>
    private Routine? scrolling;

    /// <summary>
    /// Moves the ground. If the player opens a level meanwhile, it still arrives, and the next return to the map shows
    /// the pin.
    /// </summary>
    private TweenHandle? glide;

    public void ScrollToPlayer()
    {
        if (scrolling is not { IsRunning: true })
            scrolling = StartRoutine(Scroll());
    }

    /// <summary>The window has been turned: a glide that began before would end elsewhere.</summary>
    internal void Stop()
    {
        StopRoutine(scrolling);
        glide?.Kill();
    }

    private IEnumerator<Wait> Scroll()
    {
        if (!OrientationDetector.IsLandscape || FindView() is not { Content: { } ground } view)
            yield break;
        yield return Wait.Frame;
        if (MapController.Instance!.FindLevelButton(EventLevels.LastUnlocked) is not { } level)
            yield break;

        view.StopScrolling();
        Centre(ground);
        // The middle of the window is 0. A level above it has to come down by its own height.
        GlideDown(view, ground, way: level.Position.Y);
        yield return Wait.Seconds(GlideTime + RestTime);
        Centre(ground);
    }

    /// <param name="way">Below 0 the ground glides up.</param>
    private void GlideDown(ScrollView view, SceneObject ground, float way)
    {
        var start = ground.Position.Y;
        glide = ground.DoValue(0, way, GlideTime, MoveBy).SetEase(Ease.Linear);

        void MoveBy(float distance)
        {
            ground.Position = ground.Position with { Y = start - distance };
            // In this frame: in the next one the view would spring back.
            if (StopAtEdge(view, isMovingDown: way > 0))
                glide?.Kill();
        }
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
