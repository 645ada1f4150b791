namespace Pelloria.Engine;

/// <summary>
/// Finds the component whose method a template names. "OnClose" is that of the nearest object, from the element upward,
/// that has such a method. "Board.OnStop" is that of the object "Board", or of a component of this type: on the
/// element, below it, on or below an object above it, or at last anywhere in the scene.
/// </summary>
/// <param name="name">The name of an object, of a path to one ("Window/list"), or of a component; empty for
/// none.</param>
internal readonly struct MethodFinder(string name, string method)
{
    private bool HasName => name.Length > 0;

    internal Component? Find(SceneObject element)
    {
        for (var item = element; item is not null; item = item.Parent)
        {
            var found = HasName ? FindNamed(item) : FindMethodOn(item);
            if (found is not null)
                return found;
        }

        return HasName ? FindAnywhere() : null;
    }

    /// <summary>The name may be that of this object, of one of its components, or of a path below it.</summary>
    private Component? FindNamed(SceneObject item)
    {
        if (item.Name == name && FindMethodOn(item) is { } own)
            return own;
        foreach (var component in item.Components)
            if (IsNamed(component))
                return component;
        return item.Find(name) is { } below ? FindMethodOn(below) : null;
    }

    private Component? FindAnywhere()
    {
        if (Stage.Current.Find(name) is { } item && FindMethodOn(item) is { } found)
            return found;
        return Stage.Current.FindAll<Component>().Find(IsNamed);
    }

    private Component? FindMethodOn(SceneObject item)
    {
        foreach (var component in item.Components)
            if (HasMethod(component))
                return component;
        return null;
    }

    private bool IsNamed(Component component) => component.GetType().Name == name && HasMethod(component);

    private bool HasMethod(Component component)
    {
        var type = component.GetType();
        var isOfEngine = type.Assembly == typeof(Control).Assembly;
        // A method without a name in front is one of the game, and none of a button or list that lies between.
        if (isOfEngine && !HasName)
            return false;
        return MethodLookup.Exists(type, method);
    }
}
