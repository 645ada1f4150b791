using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lets the map of an event glide until the player's level is in the middle of a wide window, which does not show the
/// whole map.
/// </summary>
public sealed class EventMapScroll : Component
{
    private const float GlideTime = 0.5f;

    /// <summary>Seconds after which the ground may glide again.</summary>
    private const float RestTime = 1;

    private TweenHandle? glide;

    /// <summary>The ground glides, or has just arrived: a second glide would go on from there, and too far.</summary>
    private bool hasJustScrolled;

    private static SceneObject? Ground => MapController.Instance!.Ground;

    public void ScrollToPlayer() => StartRoutine(Scroll());

    private IEnumerator<Wait> Scroll()
    {
        // As the event opens, the road is still there for a moment.
        if (Ground == null || Ground.Name == MapContentLoader.RoadGroundName)
            yield break;
        if (Ground.Get<ScrollView>() is not { Content: { } content } view)
            yield break;
        yield return Wait.Frame;
        if (!OrientationDetector.IsLandscape || hasJustScrolled)
            yield break;
        if (MapController.Instance!.LevelButtonOf(EventLevels.LastUnlocked) is not { } button)
            yield break;

        hasJustScrolled = true;
        view.Halt();
        // The middle of the window is 0. A level above it has to come down by its own height.
        Glide(view, content, wayDown: button.Position.Y);
        Centre();
        CallLater(nameof(EndScroll), RestTime);
    }

    /// <param name="wayDown">Below 0 the ground glides up.</param>
    private void Glide(ScrollView view, SceneObject ground, float wayDown)
    {
        var start = ground.Position;
        glide = ground
            .DoValue(0, wayDown, GlideTime, wayMoved =>
            {
                ground.Position = start with { Y = start.Y - wayMoved };
                StopAtEdge(view, isMovingDown: wayDown > 0);
            })
            .SetEase(Ease.Linear);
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
        glide!.Kill();
        view.VerticalPosition = Math.Clamp(place, bottom, top);
    }

    /// <summary>The window has been turned: a glide that began before would end elsewhere.</summary>
    internal void Stop()
    {
        glide?.Kill();
        hasJustScrolled = false;
    }

    public void EndScroll()
    {
        Centre();
        hasJustScrolled = false;
    }

    private static void Centre()
    {
        if (Ground != null && Ground.Get<ScrollView>() is { Content: { } content })
            content.AnchoredPosition = content.AnchoredPosition with { X = 0 };
    }
}
