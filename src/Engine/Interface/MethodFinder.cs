namespace Pelloria.Engine;

/// <summary>
/// Finds the component whose method a template names. "OnClose" is that of the nearest object, from the element upward,
/// that has such a method. "Board.OnStop" is that of the object "Board", or of a component of this type. It is looked
/// for on the element and on the objects above it; by name also among their children, but no deeper; and at last
/// anywhere in the scene.
/// </summary>
/// <param name="name">
/// The name of an object, a path to one ("Window/list"), or the type of a component; empty for none.
/// </param>
internal readonly struct MethodFinder(string name, string method)
{
    internal Component? Find(SceneObject element) => name.Length > 0 ? FindNamed(element) : FindNearest(element);

    // ---- "OnClose" ----

    private Component? FindNearest(SceneObject element)
    {
        for (var item = element; item is not null; item = item.Parent)
            foreach (var component in item.Components)
                if (!IsOfEngine(component) && HasMethod(component))
                    return component;
        return null;
    }

    /// <summary>Buttons and lists may have a method of that name, too. It is never the one that is meant.</summary>
    private static bool IsOfEngine(Component component) => component.GetType().Assembly == typeof(Control).Assembly;

    // ---- "Board.OnStop" ----

    /// <summary>
    /// Looks at the element and then at each object above it, and at their children of that name. Only if none of these
    /// has the method, it looks for an object of that name in the scene, and at last for any component.
    /// </summary>
    private Component? FindNamed(SceneObject element)
    {
        for (var item = element; item is not null; item = item.Parent)
            if (FindOnOrInChildren(item) is { } near)
                return near;

        if (Stage.Current.Find(name) is { } other && FindMethodOn(other) is { } found)
            return found;
        return Stage.Current.FindAll<Component>().Find(IsNamed);
    }

    /// <summary>The name may be that of this object, of one of its components, or of a path below it.</summary>
    private Component? FindOnOrInChildren(SceneObject item)
    {
        if (item.Name == name && FindMethodOn(item) is { } own)
            return own;
        foreach (var component in item.Components)
            if (IsNamed(component))
                return component;
        return item.Find(name) is { } below ? FindMethodOn(below) : null;
    }

    private Component? FindMethodOn(SceneObject item)
    {
        foreach (var component in item.Components)
            if (HasMethod(component))
                return component;
        return null;
    }

    private bool IsNamed(Component component) => component.GetType().Name == name && HasMethod(component);

    private bool HasMethod(Component component) => MethodLookup.Exists(component.GetType(), method);
}
