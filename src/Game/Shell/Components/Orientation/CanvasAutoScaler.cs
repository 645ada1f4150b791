using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Gives a canvas more height on tall screens, so that nothing is squeezed.</summary>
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
        var heightByWidth = 1 / Stage.Current.View.Aspect;
        var growth = MathF.Max(heightByWidth / StandardScreenAspect, 1);
        Object.Require<Canvas>().ReferenceSize = new Vector2(BaseScreenWidth, growth * BaseScreenHeight);
    }
}
