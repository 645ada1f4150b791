namespace Pelloria.Engine;

/// <summary>
/// The settings of a template that refer to its own objects, as a button's setting names the window that it opens.
/// Which objects are meant is found out once, when the template is read, and kept as their numbers in it
/// (<see cref="ObjectPlan.Number"/>). Each copy of the template then gets its own objects with these numbers.
/// </summary>
internal sealed class TemplateReferences
{
    private readonly List<ReferringSetting> settings = [];

    /// <summary>A setting, and what it refers to.</summary>
    /// <param name="Owner">The number of the object that has the setting.</param>
    /// <param name="ComponentIndex">Which of its components has it.</param>
    private sealed record ReferringSetting(int Owner, int ComponentIndex, SettingPlan Setting, Target[] Targets);

    /// <summary>An object of the template, or a component on it.</summary>
    /// <param name="Number">That of the object.</param>
    /// <param name="Component">None if the object itself is meant.</param>
    private readonly record struct Target(int Number, Type? Component)
    {
        internal EngineObject? FindIn(SceneObject[] copy)
        {
            var target = copy[Number];
            return Component is null ? target : target.Get(Component);
        }
    }

    /// <summary>Finds out what the settings of an object, and of all below it, refer to.</summary>
    internal void Collect(ObjectPlan plan, TemplateFaults faults)
    {
        foreach (var (index, component) in plan.Components.Index())
            foreach (var setting in component.Settings.Where(setting => setting.IsReference))
            {
                var targets = FindTargets(plan, setting, faults);
                settings.Add(new ReferringSetting(plan.Number, index, setting, targets));
            }

        foreach (var child in plan.Children)
            Collect(child, faults);
    }

    /// <summary>Gives the settings of one copy their objects.</summary>
    /// <param name="copy">The objects of the copy by their numbers.</param>
    internal void Set(SceneObject[] copy)
    {
        foreach (var (owner, componentIndex, setting, targets) in settings)
        {
            var component = copy[owner].ComponentList[componentIndex];
            // One that could not be made has an empty one in its place, without settings.
            if (component is not FailedComponent)
                setting.SetOn(component, ValueOf(setting, targets, copy));
        }
    }

    private static object? ValueOf(SettingPlan setting, Target[] targets, SceneObject[] copy)
    {
        if (!setting.IsList)
            return targets.Length == 0 ? null : targets[0].FindIn(copy);
        return TextValue.MakeList(
            setting.Type,
            TextValue.EntryType(setting.Type)!,
            Array.ConvertAll(targets, target => (object?)target.FindIn(copy))
        );
    }

    private static Target[] FindTargets(ObjectPlan plan, SettingPlan setting, TemplateFaults faults)
    {
        var type = setting.IsList ? TextValue.EntryType(setting.Type)! : setting.Type;
        var paths = setting.IsList ? TextValue.SplitEntries(setting.Text) : [setting.Text];
        List<Target> targets = [];
        foreach (var path in paths)
        {
            if (path == "none")
                continue;
            if (FindTarget(plan, path, type, out var fault) is { } target)
                targets.Add(target);
            else
                faults.Add(setting.Line, $"{setting.Name}: {fault}");
        }

        return [.. targets];
    }

    /// <summary>
    /// Finds what a reference such as "../List/Row" or "../List/Row:Button" means. Without a colon it is the object if
    /// the setting takes objects, else the component on it that the setting takes.
    /// </summary>
    /// <param name="type">What the setting takes.</param>
    /// <param name="fault">Why there is no such thing.</param>
    private static Target? FindTarget(ObjectPlan from, string reference, Type type, out string fault)
    {
        var colon = reference.LastIndexOf(':');
        var path = colon < 0 ? reference : reference[..colon];
        var componentName = colon < 0 ? null : reference[(colon + 1)..];
        if (!TryFindComponentType(componentName, type, out var component))
        {
            fault = $"\"{componentName}\" is no {type.Name}";
            return null;
        }

        if (FindObject(from, path) is not { } target)
        {
            fault = $"nothing at \"{path}\"";
            return null;
        }

        if (component is not null && !target.Components.Exists(c => c.Type.IsAssignableTo(component)))
        {
            fault = $"\"{target.Name}\" has no {component.Name}";
            return null;
        }

        fault = "";
        return new Target(target.Number, component);
    }

    /// <param name="name">What stands behind the colon, if there is one.</param>
    /// <param name="type">What the setting takes.</param>
    /// <param name="component">None if an object is meant.</param>
    /// <returns>Whether the setting takes such a component.</returns>
    private static bool TryFindComponentType(string? name, Type type, out Type? component)
    {
        if (name is null)
        {
            var takesObjects = type == typeof(SceneObject) || type == typeof(EngineObject);
            component = takesObjects ? null : type;
            return true;
        }

        component = ComponentTypes.Find(name);
        return component is not null && component.IsAssignableTo(type);
    }

    /// <summary>
    /// From the object itself, or with "/" in front from the top of the template. Within a part that comes from another
    /// template, that is the top of the part.
    /// </summary>
    private static ObjectPlan? FindObject(ObjectPlan from, string path)
    {
        var target = from;
        if (path.StartsWith('/'))
            while (target is { IsTemplateRoot: false, Parent: not null })
                target = target.Parent;

        foreach (var step in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            target = step switch
            {
                "." => target,
                ".." => target.Parent,
                _ => target.Children.Find(c => c.Name == step),
            };
            if (target is null)
                return null;
        }

        return target;
    }
}
