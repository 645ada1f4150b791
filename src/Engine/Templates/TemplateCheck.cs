namespace Pelloria.Engine;

/// <summary>
/// Reads every template and names what is wrong in it with file and line: damaged lines, unknown components, settings,
/// templates and references, and names of pictures, sounds and methods that do not exist. Checks the files of effects
/// and animations, too.
/// </summary>
public static class TemplateCheck
{
    public static IReadOnlyList<TemplateFault> Run()
    {
        Templates.ClearCache();
        PictureCatalog.ClearCache();
        SoundLibrary.ClearCache();
        var faults = new TemplateFaults();
        foreach (var source in Templates.AllSources.OrderBy(s => s.Path, StringComparer.Ordinal))
            if (new Template(source).Read(faults) is { } root)
                Check(root);
        Effect.Check(faults);
        AnimationFile.Check(faults);
        return faults.All;

        void Check(ObjectPlan plan)
        {
            foreach (var part in plan.Components)
                foreach (var setting in part.Settings)
                {
                    if (FindMissing(plan, setting) is not { } missing)
                        continue;
                    faults.Add(setting.Line, $"{part.Type.Name}.{setting.Name}: {missing}");
                }

            foreach (var child in plan.Children)
                Check(child);
        }
    }

    private static string? FindMissing(ObjectPlan plan, SettingPlan setting)
    {
        if (setting.Value is IEnumerable<MethodBinding> bindings)
        {
            var unknown = bindings.FirstOrDefault(b => !CanBeCalled(b));
            return unknown is null ? null : $"nothing has the method \"{unknown}\"";
        }

        var names = setting.Value switch
        {
            string text => [text],
            IEnumerable<string> list => list,
            _ => [],
        };
        var kind = NamesAttribute.Of(setting.Setting.Member);
        return names
            .Where(name => name.Length > 0 && !IsThere(plan, kind, name))
            .Select(name => Describe(plan, kind, name))
            .FirstOrDefault();
    }

    private static bool IsThere(ObjectPlan plan, NameOf kind, string name) =>
        kind switch
        {
            NameOf.Picture => PictureCatalog.Exists(name),
            NameOf.Sound => SoundLibrary.Exists(name),
            NameOf.Effect => Effect.Exists(name),
            NameOf.Animation => AnimationFile.Exists(name),
            NameOf.Method => plan.Components.Exists(component => MethodLookup.Exists(component.Type, name)),
            _ => true,
        };

    private static string Describe(ObjectPlan plan, NameOf kind, string name) =>
        kind switch
        {
            NameOf.Animation => $"no animation file \"{name}\"",
            NameOf.Method => $"no component of \"{plan.Name}\" has a method \"{name}\"",
            _ => $"no {kind.ToString().ToLowerInvariant()} \"{name}\"",
        };

    /// <summary>
    /// The one to call may be in the screen around the template, so any component that has the method counts.
    /// </summary>
    private static bool CanBeCalled(MethodBinding binding)
    {
        if (ComponentTypes.Find(binding.On) is { } named)
            return MethodLookup.Exists(named, binding.Method);
        // A method without a name in front of it is never one of the engine: MethodFinder leaves those out, too.
        var mayBeOfEngine = binding.On.Length > 0;
        return ComponentTypes.All.Any(type =>
            (mayBeOfEngine || !IsOfEngine(type)) && MethodLookup.Exists(type, binding.Method)
        );
    }

    private static bool IsOfEngine(Type type) => type.Assembly == typeof(Component).Assembly;
}
