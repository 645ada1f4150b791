namespace Pelloria.Game;

/// <summary>What kind of screen the game runs on.</summary>
public sealed class ScreenTest : Singleton<ScreenTest>
{
    public bool isPhone;
    public bool isDeviceExtraTall;

    public static ScreenTest instance => Instance;
}
