using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What the program that shows the game can do with its window. Without a window, in tests for one, nothing happens.</summary>
public sealed class ProgramWindow
{
    /// <summary>Makes the window fill the screen (true), or gives it its own size back.</summary>
    public Action<bool> FillScreen { get; init; } = _ => { };

    /// <summary>Makes the window wide for a tool that is meant so (true), or gives it its own shape back.</summary>
    public Action<bool> Widen { get; init; } = _ => { };

    /// <summary>Gives the mouse the look of a picture.</summary>
    public Action<string> SetCursor { get; init; } = _ => { };

    /// <summary>Ends the program, as the window's own button does.</summary>
    public Action Close { get; init; } = () => { };
}

/// <summary>
/// What the game knows of the device it runs on. A window on a desktop turns when the player changes its shape; it cannot
/// be turned from here, so a lock only keeps the layout.
/// </summary>
public static class DeviceScreen
{
    private const string FullScreenKey = "isFullScreen";

    /// <summary>Names the device to those who know it. A desktop has no name of its own.</summary>
    public const string DeviceId = "1234567890123456789";

    /// <summary>Seconds until a player who closes the window has seen the message. The second click of a double-click comes earlier.</summary>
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

    /// <summary>The player's choice; it holds for the next start too.</summary>
    public static bool IsFullScreen => Settings.GetInt(FullScreenKey) == 1;

    public static void ChooseFullScreen(bool fills)
    {
        Settings.SetInt(FullScreenKey, fills ? 1 : 0);
        Window.FillScreen(fills);
    }
}
