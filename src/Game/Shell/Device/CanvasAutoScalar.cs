using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives a canvas more height on tall screens, so that nothing is squeezed.</summary>
public sealed class CanvasAutoScalar : Component
{
    public int BaseScreenWidth = 640, BaseScreenHeight = 960;

    /// <summary>Height by width of the base size.</summary>
    public float StandardScreenAspect = 1.5f;

    /// <summary>How much taller it is now.</summary>
    public float AspectMultiplier = 1;

    protected override void OnStart()
    {
        Stage.Current.View.Resized += calculate_rects;
        calculate_rects();
    }

    protected override void OnDestroy() => Stage.Current.View.Resized -= calculate_rects;

    public void calculate_rects()
    {
        AspectMultiplier = MathF.Max(1 / Stage.Current.View.Aspect / StandardScreenAspect, 1);
        Object.Require<Canvas>().ReferenceSize = new Vector2(BaseScreenWidth, AspectMultiplier * BaseScreenHeight);
    }
}
