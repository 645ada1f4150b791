using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// In a wide window the map of an event is higher than what is seen. It glides until the player's level is in the
/// middle.
/// </summary>
public partial class MapController
{
    private const float EventGlideTime = 0.5f;

    private TweenHandle? eventGlide;

    /// <summary>The ground glides, or has just arrived: a second glide would go on from there, and too far.</summary>
    private bool isEventScrolled;

    public IEnumerator<Wait> ScrollToEventLevel()
    {
        // As the event opens, the road is still there for a moment.
        if (Ground == null || Ground.Name == MapContentLoader.RoadGroundName)
            yield break;
        if (Ground.Get<ScrollView>() is not { Content: { } ground } view)
            yield break;
        yield return Wait.Frame;
        if (!OrientationDetector.IsLandscape || isEventScrolled)
            yield break;
        if (LevelButtonOf(EventLevels.LastUnlocked) is not { } button)
            yield break;
        isEventScrolled = true;
        view.Halt();
        var start = ground.Position;
        // Counted from the middle of the window. Above 0, the ground has to move down.
        var levelHeight = button.Position.Y;
        eventGlide = ground
            .DoValue(0, levelHeight, EventGlideTime, way =>
            {
                ground.Position = start with { Y = start.Y - way };
                StopAtEdge(view, isMovingDown: levelHeight > 0);
            })
            .SetEase(Ease.Linear);
        CentreEventGround();
        CallLater(nameof(EndEventScroll), 1);
    }

    /// <summary>The map may come to its edge before the level is in the middle. There the glide ends.</summary>
    private void StopAtEdge(ScrollView view, bool isMovingDown)
    {
        const float top = 1,
            bottom = 0;
        var place = view.VerticalPosition;
        var isBeyondEdge = isMovingDown ? place > top : place < bottom;
        if (!isBeyondEdge)
            return;
        eventGlide!.Kill();
        view.VerticalPosition = Math.Clamp(place, bottom, top);
    }

    /// <summary>The window has been turned: a glide that began before would end elsewhere.</summary>
    private void StopEventScroll()
    {
        eventGlide?.Kill();
        isEventScrolled = false;
    }

    public void CentreEventGround()
    {
        if (Ground != null && Ground.Get<ScrollView>() is { Content: { } ground })
            ground.AnchoredPosition = ground.AnchoredPosition with { X = 0 };
    }

    public void EndEventScroll()
    {
        CentreEventGround();
        isEventScrolled = false;
    }
}
