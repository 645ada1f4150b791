using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Finds the topmost picture or element of the interface that stops a press.</summary>
internal sealed class ElementQuery : PointQuery
{
    private readonly bool throughButtons;

    private ElementQuery(Stage stage, Vector2 point, bool throughButtons)
        : base(stage, point) => this.throughButtons = throughButtons;

    /// <param name="throughButtons">Ignores buttons with all that lies on them.</param>
    internal static SceneObject? Find(Stage stage, Vector2 pixel, bool throughButtons = false) =>
        new ElementQuery(stage, stage.View.ToWorld(pixel), throughButtons).FindTopmost()?.Object;

    protected override bool Blocks(Component component) =>
        component switch
        {
            // A group that has faded out would be an invisible wall.
            GroupAlpha group => !group.TakesTouches || group.Alpha <= 0,
            // A button without a pressed look counts as the background of what lies on it.
            Pressable button => throughButtons && button.PressedLook,
            ClipArea => component.Object.Rect is { } rect && !rect.Contains(LocalPoint(component.Object)),
            _ => false,
        };

    protected override bool IsHit(Component component) =>
        component switch
        {
            ImageView { TakesTouches: true } => IsInRectangle(component.Object),
            Control => IsInRectangle(component.Object) || IsInArea(component.Object),
            _ => false,
        };

    private bool IsInRectangle(SceneObject on) => on.Rect is { } rect && rect.Contains(LocalPoint(on));

    /// <summary>Elements on plain scene objects have a hit area instead of a rectangle.</summary>
    private bool IsInArea(SceneObject on) =>
        on.Rect is null && on.Get<HitArea>() is { IsActiveAndEnabled: true } area && area.Contains(LocalPoint(on));
}
