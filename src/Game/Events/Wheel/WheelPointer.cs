using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The pointer above the wheel: it ticks at each peg that passes, and springs back.</summary>
public sealed class WheelPointer : Component
{
    /// <summary>Holds the wheels. The one that is shown turns.</summary>
    public SceneObject? Wheels;

    public string TickSound = "";

    /// <summary>The sector that was under the pointer last.</summary>
    private int lastSector = 1;

    protected override void OnFrame()
    {
        var wheel = Wheels == null ? null : Wheels.Children.FirstOrDefault(one => one.ActiveSelf);
        if (wheel == null)
            return;
        // The pegs stand on the borders of the sectors.
        var sector = WheelMotion.SectorAt(wheel.LocalAngle);
        if (sector == lastSector)
            return;
        lastSector = sector;
        Object.PlaySound(TickSound);
        Tween.RestartAll(Object, "Tick");
    }
}
