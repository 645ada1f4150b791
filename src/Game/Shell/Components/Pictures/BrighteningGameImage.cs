using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lights up the picture of another game, which is pale at first, a moment after it has been shown.</summary>
public sealed class BrighteningGameImage : Component
{
    private const float Delay = 1.3f;

    public ImageView? Image;

    protected override void OnEnable() => CallLater(nameof(LightUp), Delay);

    public void LightUp() => GamePictureManager.Instance.ShowBrightIcon(Image);
}
