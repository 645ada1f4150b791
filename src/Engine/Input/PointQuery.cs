using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Finds what lies on top at a point, by the same order in which things are drawn.</summary>
internal struct PointQuery
{
    private const int AllLayers = ~0;

    private readonly Stage stage;
    private readonly Vector2 point;
    private readonly int layerMask;

    /// <summary>Looks for hit areas; otherwise for pictures and elements of the interface.</summary>
    private readonly bool findsAreas;
    private readonly bool throughButtons;

    /// <summary>The topmost hit so far, and its place in the order of drawing.</summary>
    private Component? best;
    private ulong bestKey;

    private PointQuery(Stage stage, Vector2 point, int layerMask, bool findsAreas, bool throughButtons = false)
    {
        this.stage = stage;
        this.point = point;
        this.layerMask = layerMask;
        this.findsAreas = findsAreas;
        this.throughButtons = throughButtons;
    }

    internal static HitArea? FindArea(Stage stage, Vector2 point, int layerMask) =>
        (HitArea?)new PointQuery(stage, point, layerMask, findsAreas: true).Run();

    /// <summary>The topmost picture or element that stops a press.</summary>
    /// <param name="throughButtons">Ignores buttons, except those without a pressed look: they are the background of
    /// what lies on them.</param>
    internal static SceneObject? FindElement(Stage stage, Vector2 pixel, bool throughButtons = false)
    {
        var point = stage.View.ToWorld(pixel);
        return new PointQuery(stage, point, AllLayers, findsAreas: false, throughButtons).Run()?.Object;
    }

    private Component? Run()
    {
        Walk(stage.Root, default);
        return best;
    }

    /// <summary>Looks at an object and all below it, unless something there keeps presses out.</summary>
    private void Walk(SceneObject from, SortingPlace sorting)
    {
        var ownOrder = 0;
        foreach (var component in from.ComponentList)
        {
            if (!component.IsActiveAndEnabled)
                continue;
            if (component is SortingGroup group)
                sorting = sorting.Within(group);
            else if (component is Visual visual)
                ownOrder = visual.SortingOrder;
            else if (!findsAreas && KeepsOut(component))
                return;
        }

        var isOnMask = (layerMask >> from.Layer & 1) != 0;
        if (isOnMask)
            foreach (var component in from.ComponentList)
                if (component.IsActiveAndEnabled && IsHit(component))
                    Consider(component, sorting, ownOrder);
        foreach (var child in from.Children.Raw)
            if (child.ActiveInTree)
                Walk(child, sorting);
    }

    /// <summary>Whether a component lets no press through to its object and what is below it.</summary>
    private readonly bool KeepsOut(Component component) =>
        component switch
        {
            // A group that has faded out would be an invisible wall.
            GroupAlpha group => !group.TakesTouches || group.Alpha <= 0,
            Pressable button => throughButtons && button.PressedLook,
            ClipArea => component.Object.Rect is { } rect && !rect.Contains(LocalPoint(component.Object)),
            _ => false,
        };

    private readonly bool IsHit(Component component) =>
        component switch
        {
            HitArea area => findsAreas && area.Contains(LocalPoint(area.Object)),
            ImageView { TakesTouches: true } => !findsAreas && IsInRectangle(component.Object),
            Control => !findsAreas && (IsInRectangle(component.Object) || IsInArea(component.Object)),
            _ => false,
        };

    private readonly bool IsInRectangle(SceneObject on) => on.Rect is { } rect && rect.Contains(LocalPoint(on));

    /// <summary>Elements on plain scene objects have a hit area instead of a rectangle.</summary>
    private readonly bool IsInArea(SceneObject on) =>
        on.Rect is null && on.Get<HitArea>() is { IsActiveAndEnabled: true } area && area.Contains(LocalPoint(on));

    private readonly Vector2 LocalPoint(SceneObject on) =>
        Matrix3x2.Invert(on.WorldMatrix, out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);

    private void Consider(Component component, SortingPlace sorting, int ownOrder)
    {
        var key = DrawList.OrderKey(stage, component.Object, sorting, ownOrder);
        // Of equals the one drawn later lies on top.
        if (best is not null && key < bestKey)
            return;
        bestKey = key;
        best = component;
    }
}
