namespace Pelloria.Engine;

/// <summary>
/// The settings of a template that refer to its own objects, as a button's setting names the window that it opens. What
/// they mean is found out once, when the template is read. Each copy gets its own objects when all of them are made.
/// </summary>
internal sealed class TemplateReferences
{
    private readonly List<ReferringSetting> settings = [];

    /// <summary>A setting, and what it means.</summary>
    /// <param name="Object">The number of the object that has the setting.</param>
    /// <param name="Component">The place of the component that has it among those of the object.</param>
    private sealed record ReferringSetting(int Object, int Component, SettingPlan Setting, Target[] Targets);

    /// <summary>An object of the template by its number, or a component on it.</summary>
    private readonly record struct Target(int Object, Type? Component)
    {
        internal EngineObject? Of(SceneObject[] copy) => Component is null ? copy[Object] : copy[Object].Get(Component);
    }

    internal bool IsEmpty => settings.Count == 0;

    /// <summary>Finds out what the settings of an object, and of all below it, refer to.</summary>
    internal void Collect(ObjectPlan plan, TemplateFaults faults)
    {
        for (var place = 0; place < plan.Components.Count; place++)
            foreach (var setting in plan.Components[place].Settings)
                if (setting.IsReference)
                    settings.Add(new ReferringSetting(plan.Index, place, setting, FindTargets(plan, setting, faults)));

        foreach (var child in plan.Children)
            Collect(child, faults);
    }

    /// <summary>Gives the settings of one copy their objects.</summary>
    /// <param name="copy">The objects of the copy by their numbers.</param>
    internal void Set(SceneObject[] copy)
    {
        foreach (var (index, place, setting, targets) in settings)
        {
            var component = copy[index].ComponentList[place];
            if (component is not UnmadeComponent)
                setting.SetOn(component, ValueOf(setting, targets, copy));
        }
    }

    private static object? ValueOf(SettingPlan setting, Target[] targets, SceneObject[] copy)
    {
        if (!setting.IsList)
            return targets.Length == 0 ? null : targets[0].Of(copy);
        var type = setting.Setting.Type;
        return TextValue.MakeList(
            type,
            TextValue.EntryType(type)!,
            Array.ConvertAll(targets, target => (object?)target.Of(copy))
        );
    }

    private static Target[] FindTargets(ObjectPlan plan, SettingPlan setting, TemplateFaults faults)
    {
        var type = setting.IsList ? TextValue.EntryType(setting.Setting.Type)! : setting.Setting.Type;
        var paths = setting.IsList ? TextValue.Entries(setting.Text) : [setting.Text];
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
    /// Finds what a path such as "../List/Row:Button" means: an object, or with a colon a component on it.
    /// </summary>
    /// <param name="type">What the setting takes.</param>
    /// <param name="fault">Why there is no such thing.</param>
    private static Target? FindTarget(ObjectPlan from, string path, Type type, out string fault)
    {
        fault = "";
        var takesObjects = type == typeof(SceneObject) || type == typeof(EngineObject);
        var component = takesObjects ? null : type;
        var colon = path.LastIndexOf(':');
        if (colon >= 0)
        {
            var name = path[(colon + 1)..];
            path = path[..colon];
            component = ComponentTypes.Find(name);
            if (component is null || !component.IsAssignableTo(type))
            {
                fault = $"\"{name}\" is no {type.Name}";
                return null;
            }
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

        return new Target(target.Index, component);
    }

    /// <summary>From the object itself, or with "/" in front from the top of the template.</summary>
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
