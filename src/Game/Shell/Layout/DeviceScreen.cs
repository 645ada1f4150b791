using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// What the game knows of the device it runs on. A window on a desktop turns when the player changes its shape; it cannot
/// be turned from here, so a lock only keeps the layout.
/// </summary>
public static class DeviceScreen
{
    /// <summary>The device turns its screen when it is turned itself.</summary>
    public static bool IsAutoRotationOn = true;

    /// <summary>How the device is held by nature; only "portrait" means upright.</summary>
    public static string DefaultOrientation = "portrait";

    /// <summary>A device that always shows the game upright.</summary>
    public static bool IsFixedPortrait;

    /// <summary>Puts the window away; set by the program that has one.</summary>
    public static Action? Minimise;

    public static bool IsWide => Stage.Current.View.Pixels.X > Stage.Current.View.Pixels.Y;

    public static void MoveToBack() => Minimise?.Invoke();
}
