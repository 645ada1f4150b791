using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A row of other games that is as wide as its icons, but never wider than its parent: then the player can scroll it.
/// </summary>
/// <param name="iconWidth">An icon and the gap beside it.</param>
/// <param name="roomAtEnds">The room before the first icon and after the last one, together.</param>
/// <param name="height">The height of the row.</param>
public abstract class FittedGameStrip(float iconWidth, float roomAtEnds, float height) : GameIconStrip
{
    /// <summary>A moment after the window was turned, the parent has its new size.</summary>
    private const float TurnDelay = 0.2f;

    /// <summary>The visible part of the row.</summary>
    public SceneObject? ScrollRect;

    /// <summary>
    /// The room at the ends until the row is measured again, <see cref="TurnDelay"/> after it has appeared.
    /// </summary>
    protected virtual float RoomAtFirst => roomAtEnds;

    protected override void OnEnable()
    {
        OrientationDetector.OnOrientationChanged += OnOrientationChanged;
        OnOrientationChanged(OrientationDetector.Instance.CurrentOrientation);
    }

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    protected override void OnStart()
    {
        FitToIcons(RoomAtFirst);
        base.OnStart();
    }

    private void OnOrientationChanged(Orientation orientation) => CallLater(nameof(FitAgain), TurnDelay);

    private void FitAgain() => FitToIcons(roomAtEnds);

    private void FitToIcons(float room)
    {
        var wanted = Games.Count * iconWidth + room;
        var most = ScrollRect!.Parent!.Rect!.Size.X;
        ScrollRect.Rect!.SetSize(new Vector2(MathF.Min(wanted, most), height));
    }
}
