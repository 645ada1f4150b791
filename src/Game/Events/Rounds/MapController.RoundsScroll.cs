using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// In a wide window the map of an event is higher than what is seen. It glides until the player's level is in the
/// middle.
/// </summary>
public partial class MapController
{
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
        if (LevelButtonOf(UserProfile.LastUnlockedEventLevel) is not { } button)
            yield break;
        isEventScrolled = true;
        view.Halt();
        var (start, height) = (ground.Position, button.Position.Y);
        eventGlide = ground
            .DoValue(0, height, 0.5f, way =>
            {
                ground.Position = start with { Y = start.Y - way };
                var place = view.VerticalPosition;
                var isInside = height > 0 ? place <= 1 : place >= 0;
                if (isInside)
                    return;
                // The edge of the map comes before the middle of the window.
                eventGlide!.Kill();
                view.VerticalPosition = Math.Clamp(place, 0, 1);
            })
            .SetEase(Ease.Linear);
        CentreEventGround();
        CallLater(nameof(EndEventScroll), 1);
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
