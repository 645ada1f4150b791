using System.Numerics;

namespace Pelloria.Engine;

/// <summary>
/// Finds what lies on top at a point, by the same order in which things are drawn. Derived classes say what they look
/// for.
/// </summary>
/// <param name="point">In world units.</param>
internal abstract class PointQuery(Stage stage, Vector2 point)
{
    /// <summary>The topmost hit so far, and its place in the order of drawing.</summary>
    private Component? best;
    private ulong bestKey;

    protected Component? FindTopmost()
    {
        Walk(stage.Root, default);
        return best;
    }

    /// <summary>
    /// Whether a component lets nothing through to its object and what is below it. Not asked of visuals and sorting
    /// groups.
    /// </summary>
    protected virtual bool Blocks(Component component) => false;

    /// <summary>Whether what lies on this object counts.</summary>
    protected virtual bool Includes(SceneObject item) => true;

    /// <summary>Whether this is what is looked for, and lies at the point.</summary>
    protected abstract bool IsHit(Component component);

    /// <summary>The point seen from an object; not a number if the object has no size.</summary>
    protected Vector2 LocalPoint(SceneObject on) =>
        Matrix3x2.Invert(on.WorldMatrix, out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);

    /// <summary>Looks at an object and all below it, unless something there keeps presses out.</summary>
    private void Walk(SceneObject from, SortingContext sorting)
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
            else if (Blocks(component))
                return;
        }

        if (Includes(from))
            foreach (var component in from.ComponentList)
                if (component.IsActiveAndEnabled && IsHit(component))
                    Consider(component, sorting, ownOrder);
        foreach (var child in from.Children.Unguarded)
            if (child.ActiveInTree)
                Walk(child, sorting);
    }

    private void Consider(Component component, SortingContext sorting, int ownOrder)
    {
        var key = DrawList.OrderKey(stage, component.Object, sorting, ownOrder);
        // Of equals the one drawn later lies on top.
        if (best is not null && key < bestKey)
            return;
        bestKey = key;
        best = component;
    }
}
