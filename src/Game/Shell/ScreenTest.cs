using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What kind of screen the game runs on.</summary>
public sealed class ScreenTest : Singleton<ScreenTest>
{
    public bool isPhone;
    public bool isDeviceExtraTall;

    /// <summary>Height by width as the game began.</summary>
    public float AspectRatio;

    public static ScreenTest instance => Instance;

    protected override void OnCreate()
    {
        base.OnCreate();
        AspectRatio = 1 / Stage.Current.View.Aspect;
    }
}
