using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pointer above the wheel: it ticks at each peg that passes, and springs back.</summary>
public sealed class WheelPointer : Component
{
    /// <summary>They stand on the wheel's rim, at the borders of its sectors.</summary>
    private const int Pegs = 8;

    /// <summary>Holds the wheels. The one that is shown turns.</summary>
    public SceneObject? Wheels;

    public string TickSound = "";

    private int lastPeg;

    protected override void OnFrame()
    {
        var wheel = Wheels == null ? null : Wheels.Children.FirstOrDefault(one => one.ActiveSelf);
        if (wheel == null)
            return;
        // The pegs stand half a sector aside from the angle 0. This number changes as one of them passes.
        const float halfSector = 180f / Pegs;
        var peg = (int)MathF.Floor((wheel.LocalAngle + halfSector) * Pegs / 360) % Pegs;
        if (peg == lastPeg)
            return;
        lastPeg = peg;
        Object.PlaySound(TickSound);
        Tween.RestartAll(Object, "Tick");
    }
}
