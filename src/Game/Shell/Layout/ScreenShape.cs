using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What kind of screen the game runs on.</summary>
public sealed class ScreenShape : Singleton<ScreenShape>
{
    private const float ExtraTall = 1.9f;

    /// <summary>For those who ask when the screen has changed its size.</summary>
    public static event Action? OnScreenSizeChanged;

    /// <summary>A window on a desktop counts as one: its map can be scrolled.</summary>
    public bool IsPhone = true;

    public bool IsExtraTall;

    /// <summary>Height by width as the game began.</summary>
    public float AspectRatio = 1.775f;

    /// <summary>Clips may hold the game.</summary>
    public bool CanVideosPauseGame;

    protected override void OnCreate()
    {
        base.OnCreate();
        AspectRatio = 1 / Stage.Current.View.Aspect;
        if (AspectRatio > ExtraTall) IsExtraTall = true;
    }

    public void TellSize() => Listeners.Call(OnScreenSizeChanged);
}
