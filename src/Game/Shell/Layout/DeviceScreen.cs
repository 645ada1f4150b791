using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the form and the settings of the screen on which the game is shown. A window on a desktop is wide or upright
/// as the player likes; the game can't turn it.
/// </summary>
public static class DeviceScreen
{
    private const string FullScreenKey = "isFullScreen";

    /// <summary>
    /// Names the device in lists of test devices. A desktop has no name of its own, so all have this.
    /// </summary>
    public const string DeviceId = "1234567890123456789";

    /// <summary>
    /// Seconds until a player who closes the window has seen the message that keeps it open. The second click of a
    /// double-click comes earlier, and doesn't count.
    /// </summary>
    public const float FirstLook = 1;

    /// <summary>The program names its window here as it starts.</summary>
    public static ProgramWindow Window { get; set; } = new();

    /// <summary>The device turns its screen when it is turned itself.</summary>
    public static bool IsAutoRotationOn { get; internal set; } = true;

    /// <summary>How the device is held by nature; only "portrait" means upright.</summary>
    public static string DefaultOrientation { get; internal set; } = "portrait";

    /// <summary>A device that always shows the game upright.</summary>
    public static bool IsFixedPortrait => false;

    public static bool IsWide => Stage.Current.View.Pixels.X > Stage.Current.View.Pixels.Y;

    /// <summary>The player has chosen that the game fills the screen. That holds for the next start, too.</summary>
    public static bool IsFullScreen => Settings.GetInt(FullScreenKey) == 1;

    public static void ChooseFullScreen(bool fills)
    {
        Settings.SetInt(FullScreenKey, fills ? 1 : 0);
        Window.FillScreen(fills);
    }
}
