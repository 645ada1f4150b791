using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

// For screens with a canvas of their own. What a canvas shows whole, its width or its height, is its Match: 0 is the
// width, 1 the height.

/// <summary>
/// Gives a canvas more height on tall screens, so that nothing is squeezed. No sample: it changes a whole canvas.
/// </summary>
public sealed class CanvasAutoScaler : Component
{
    public int BaseScreenWidth = 640,
        BaseScreenHeight = 960;

    /// <summary>Height by width of the base size. A window that is no taller than that gets the base size.</summary>
    public float StandardScreenAspect = 1.5f;

    protected override void OnStart()
    {
        Stage.Current.View.Resized += Fit;
        Fit();
    }

    protected override void OnDestroy() => Stage.Current.View.Resized -= Fit;

    public void Fit()
    {
        var growth = MathF.Max(1 / Stage.Current.View.Aspect / StandardScreenAspect, 1);
        Object.Require<Canvas>().ReferenceSize = new Vector2(BaseScreenWidth, growth * BaseScreenHeight);
    }
}

/// <summary>
/// Begins a main screen: fits its canvas, keeps it upright or wide as it is, and starts the music. No sample: it
/// changes a whole canvas.
/// </summary>
public sealed class MainScreenCanvas : Component
{
    private const float MusicDelay = 0.5f;

    protected override void OnStart()
    {
        if (!DeviceScreen.IsWide && Object.Get<Canvas>() is { } canvas)
            canvas.Match = ScreenShape.Instance.IsExtraTall ? 0 : 1;
        OrientationDetector.Instance.LockOrientation(isHard: true);
        CallLater(nameof(StartMusic), MusicDelay);
    }

    public void StartMusic() => GameUIController.Instance.PlayMenuMusic();
}
