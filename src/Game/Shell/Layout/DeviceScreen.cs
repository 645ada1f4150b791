using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the form and the settings of the screen on which the game is shown. A window on a desktop is wide or upright
/// as the player likes; the game never turns it, but for the level editor.
/// </summary>
public static class DeviceScreen
{
    internal const string FullScreenKey = "isFullScreen";

    /// <summary>
    /// Longer side of the window by the shorter one, where it begins to count as tall and as extra tall.
    /// </summary>
    private const float TallRatio = 1.8f,
        ExtraTallRatio = 2;

    /// <summary>The program names its window here as it starts.</summary>
    public static ProgramWindow Window { get; set; } = new();

    /// <summary>
    /// The game stays upright, however wide its window is. Telephone editions set this as they start on a laptop.
    /// </summary>
    public static bool IsAlwaysUpright { get; set; }

    public static bool IsWide => Stage.Current.View.Pixels.X > Stage.Current.View.Pixels.Y;

    /// <summary>Longer side of the window by the shorter one, upright or wide.</summary>
    public static float LongerByShorter
    {
        get
        {
            var size = Stage.Current.View.Pixels;
            return MathF.Max(size.X, size.Y) / MathF.Min(size.X, size.Y);
        }
    }

    public static Tallness Tallness =>
        LongerByShorter >= ExtraTallRatio ? Tallness.ExtraTall
        : LongerByShorter > TallRatio ? Tallness.Tall
        : Tallness.Normal;

    /// <summary>The player has chosen that the game fills the screen. That holds for the next start, too.</summary>
    public static bool IsFullScreen => Settings.GetInt(FullScreenKey) == 1;

    public static void SetFullScreen(bool fills)
    {
        Settings.SetInt(FullScreenKey, fills ? 1 : 0);
        Window.FillScreen(fills);
    }
}

/// <summary>How long the window's longer side is, upright or wide.</summary>
public enum Tallness
{
    Normal,
    Tall,
    ExtraTall,
}
