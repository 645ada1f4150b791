using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells how far a finger has gone sideways when it is lifted here, wherever it came from and even while input is shut. Presses are left to
/// what lies on it.
/// </summary>
public sealed class SwipeArea : Control
{
    /// <summary>Window pixels to the right.</summary>
    public event Action<float>? Swiped;

    protected override bool TakesPress => false;

    protected override bool TakesDrag(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y);

    protected override void OnEnable() => Stage.Current.Service<InputService>().Lifted += OnLifted;

    protected override void OnDisable() => Stage.Current.Service<InputService>().Lifted -= OnLifted;

    private void OnLifted(Touch touch)
    {
        if (Object.Rect!.Contains(PlaceOn(Object, touch))) Listeners.Call(Swiped, touch.Position.X - touch.Start.X);
    }
}
