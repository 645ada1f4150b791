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

    /// <summary>Names the device to those who know it. A desktop has no name of its own.</summary>
    public const string DeviceId = "1234567890123456789";

    /// <summary>Two letters for where the player lives; empty if the system does not say.</summary>
    public static string CountryCode = System.Globalization.RegionInfo.CurrentRegion.TwoLetterISORegionName is { Length: 2 } code && char.IsLetter(code[0]) ? code : "";

    /// <summary>Gives the mouse the look of a picture; set by a program that can.</summary>
    public static Action<string>? SetCursor;

    public static bool IsWide => Stage.Current.View.Pixels.X > Stage.Current.View.Pixels.Y;

    private const string FullScreenKey = "isFullScreen";

    /// <summary>Makes the window fill the screen, or not; set by the program that has one.</summary>
    public static Action<bool>? SetFullScreen;

    /// <summary>The player's choice; it holds for the next start too.</summary>
    public static bool IsFullScreen
    {
        get => Settings.GetInt(FullScreenKey) == 1;
        set
        {
            Settings.SetInt(FullScreenKey, value ? 1 : 0);
            SetFullScreen?.Invoke(value);
        }
    }

    /// <summary>Makes the window wide for a tool that is meant so (true), and gives it its own shape back; set by the program that has one.</summary>
    public static Action<bool>? SetWide;

    /// <summary>Asked before the window closes. Who says no still has a question, and closes it afterwards.</summary>
    public static Func<bool>? MayClose;

    /// <summary>Seconds until a player who closes the window has seen the message. The second click of a double-click comes earlier.</summary>
    public const float FirstLook = 1;

    /// <summary>Ends the program, as the window's own button does.</summary>
    public static Action? Close;
}
