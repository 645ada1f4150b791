using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What kind of screen the game runs on.</summary>
public sealed class ScreenTest : Singleton<ScreenTest>
{
    private const float ExtraTall = 1.9f;

    /// <summary>For those who ask when the screen has changed its size.</summary>
    public static event Action? OnScreenSizeChanged;

    /// <summary>A window on a desktop counts as one: its map can be scrolled.</summary>
    public bool isPhone = true;

    public bool isDeviceExtraTall;

    /// <summary>Height by width as the game began.</summary>
    public float AspectRatio = 1.775f;

    /// <summary>Clips may hold the game.</summary>
    public bool GamePauseEnable;

    public static ScreenTest instance => Instance;

    protected override void OnCreate()
    {
        base.OnCreate();
        AspectRatio = 1 / Stage.Current.View.Aspect;
        if (AspectRatio > ExtraTall) isDeviceExtraTall = true;
    }

    public void TellSize() => Listeners.Call(OnScreenSizeChanged);
}
