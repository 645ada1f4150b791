using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Remembers the shape that the window had when the game began. <see cref="DeviceScreen"/> knows the present one.
/// </summary>
public sealed class ScreenShape : Singleton<ScreenShape>
{
    /// <summary>
    /// Longer side of a window by the shorter one: above this it is extra tall. <see cref="Tallness"/> has a limit of
    /// its own.
    /// </summary>
    internal const float ExtraTallRatio = 1.9f;

    /// <summary>Measures the window now, if nobody has asked for its shape yet.</summary>
    internal static void Initialize() => _ = Instance;

    /// <summary>The window was much higher than wide as the game began.</summary>
    public bool IsExtraTall { get; internal set; }

    /// <summary>Height by width as the game began.</summary>
    public float HeightByWidth { get; private set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        HeightByWidth = 1 / Stage.Current.View.Aspect;
        IsExtraTall = HeightByWidth > ExtraTallRatio;
    }
}
