namespace Pelloria.Engine;

/// <summary>The components of the object, and the search for those of others around it.</summary>
public sealed partial class SceneObject
{
    private readonly List<Component> components = [];

    public IReadOnlyList<Component> Components => components;

    /// <summary>For engine loops: walking it allocates nothing.</summary>
    internal List<Component> ComponentList => components;

    /// <summary>Adds a component; on an active object its first steps run inside this call.</summary>
    public T Add<T>()
        where T : Component, new() => (T)Attach(new T());

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type, nonPublic: true)!);

    internal Component Attach(Component component)
    {
        component.Object = this;
        components.Add(component);
        AddDrawingInfo(component);
        if (ActiveInTree)
            component.Show();
        return component;
    }

    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    /// <summary>Like <see cref="Get{T}"/>, for components that the templates guarantee.</summary>
    public T Require<T>()
        where T : class => Get<T>() ?? throw new InvalidOperationException($"{Path} has no {typeof(T).Name}");

    public T GetOrAdd<T>()
        where T : Component, new()
    {
        var found = Get<T>();
        return found == null ? Add<T>() : found;
    }

    /// <summary>The first component of a type here or below, parents first.</summary>
    public T? GetInChildren<T>(bool withInactive = false)
        where T : class
    {
        if (!withInactive && !ActiveInTree)
            return null;
        var found = Get<T>();
        if (found is not null)
            return found;
        foreach (var child in Children.Unguarded)
        {
            found = child.GetInChildren<T>(withInactive);
            if (found is not null)
                return found;
        }

        return null;
    }

    public List<T> GetAllInChildren<T>(bool withInactive = false)
        where T : class
    {
        List<T> found = [];
        Collect(found, withInactive);
        return found;
    }

    private void Collect<T>(List<T> found, bool withInactive)
        where T : class
    {
        if (!withInactive && !ActiveInTree)
            return;
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        foreach (var child in Children.Unguarded)
            child.Collect(found, withInactive);
    }

    /// <summary>The first component of a type here or above.</summary>
    public T? GetInParents<T>()
        where T : class
    {
        for (var current = this; current is not null; current = current.parent)
            if (current.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// Calls a method by name with at most one argument on every component that has it; routines are started.
    /// </summary>
    /// <returns>Whether any component had the method.</returns>
    public bool Call(string method, object? argument = null)
    {
        var any = false;
        foreach (var component in components.ToArray())
            if (!component.IsDestroyed && component.CallByName(method, argument))
                any = true;
        return any;
    }

    internal void Detach(Component component)
    {
        components.Remove(component);
        ClearDrawingInfo();
        foreach (var other in components)
            AddDrawingInfo(other);
    }
}
