using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>For a canvas of its own: fits it, keeps the layout as it is and begins the music.</summary>
public sealed class ManagemainScreen : Component
{
    private const float MusicDelay = 0.5f;

    protected override void OnStart()
    {
        if (!DeviceScreen.IsWide && Object.Get<Canvas>() is { } canvas) canvas.Match = ScreenTest.instance.isDeviceExtraTall ? 0 : 1;
        OrientationDetector.instance.LockOrientation(true);
        CallLater(nameof(StartMusic), MusicDelay);
    }

    public void StartMusic() => GameUIController.instance.EnableBGSoundForUI();
}
