using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells how far a finger has gone sideways when it is lifted over this object, wherever it was put down and even while
/// the game takes no taps. Buttons that lie here still get their presses.
/// </summary>
public sealed class SwipeArea : Control
{
    /// <summary>The way to the right, in pixels of the window; less than 0 to the left.</summary>
    public event Action<float>? Swiped;

    protected override bool TakesPress => false;

    protected override bool TakesDrag(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y);

    protected override void OnEnable() => Stage.Current.Service<InputService>().Lifted += OnLifted;

    protected override void OnDisable() => Stage.Current.Service<InputService>().Lifted -= OnLifted;

    private void OnLifted(Touch touch)
    {
        if (Object.Rect!.Contains(PositionOn(Object, touch)))
            Listeners.Call(Swiped, touch.Position.X - touch.Start.X);
    }
}
