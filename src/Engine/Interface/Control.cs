using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Something that takes presses: on its interface rectangle with all pictures in it, or on its hit area.
/// Own elements of the game derive from it too, for example to follow a drag.
/// </summary>
public abstract class Control : Component
{
    /// <summary>Off: a press still stops here, but nothing happens.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Takes presses and clicks. An element that only follows drags leaves them to those above it.</summary>
    protected internal virtual bool TakesPress => true;

    /// <summary>Whether it follows a press that moves this way; asked from the pressed element upward.</summary>
    protected internal virtual bool TakesDrag(Vector2 way) => false;

    protected internal virtual void OnPress(Touch touch) { }

    /// <summary>The finger that pressed it moves, on the element or beside it.</summary>
    protected internal virtual void OnMove(Touch touch) { }

    /// <summary>The press has ended, on the element or beside it.</summary>
    protected internal virtual void OnRelease(Touch touch, bool inside) { }

    /// <summary>The press became a drag of another element, or ended without the player's doing.</summary>
    protected internal virtual void OnCancel() { }

    protected internal virtual void OnDragStart(Touch touch) { }

    protected internal virtual void OnDrag(Touch touch) { }

    protected internal virtual void OnDragEnd(Touch touch) { }

    /// <summary>Tells it of a touch. What goes wrong there is logged, and stops nothing else.</summary>
    /// <param name="step">One of its methods above, such as <see cref="OnPress"/>.</param>
    internal void Notify(Action<Touch> step, Touch touch) => RunGuarded(() => step(touch), step.Method.Name);

    internal void NotifyOfRelease(Touch touch) =>
        RunGuarded(() => OnRelease(touch, inside: IsNear(touch.Position)), nameof(OnRelease));

    /// <summary>Templates set first values before anybody is there to hear of them.</summary>
    protected bool ReportsChanges => Object.IsInScene;

    /// <summary>Where a touch is, in the units of an object.</summary>
    protected internal static Vector2 PositionOn(SceneObject on, Touch touch)
    {
        var local = on.ToLocal(new Vector3(touch.World, 0));
        return new Vector2(local.X, local.Y);
    }

    /// <summary>
    /// Whether a finger that is lifted here still means this element. It may have slipped a little off, or lie on a
    /// picture that belongs to the element and hangs out of it.
    /// </summary>
    internal bool IsNear(Vector2 pixel)
    {
        var view = Stage.Current.View;
        // A pressed element is smaller or lower for a moment: what counts is where it lies otherwise.
        var local = Object.ToLocal(new Vector3(view.ToWorld(pixel), 0));
        var localAtRest = Object.UnpressedPosition(new Vector2(local.X, local.Y));
        if (Contains(localAtRest))
            return true;

        var worldAtRest = Object.ToWorld(new Vector3(localAtRest, 0));
        var pixelAtRest = view.ToPixel(new Vector2(worldAtRest.X, worldAtRest.Y));
        var pressed = InputRouter.FindPressTarget(Stage.Current, pixelAtRest);
        return ReferenceEquals(pressed, this);
    }

    private bool Contains(Vector2 local)
    {
        const float slip = 0.1f;
        return Object.Rect is { } rect
            ? rect.Contains(local, slip)
            : Object.Get<HitArea>() is { } area && area.Contains(local, slip);
    }
}
