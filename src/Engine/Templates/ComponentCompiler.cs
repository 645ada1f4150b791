namespace Pelloria.Engine;

/// <summary>Reads the lines of a template that give an object its components, or change those that it has.</summary>
internal sealed class ComponentCompiler(TemplateFaults faults)
{
    /// <summary>
    /// Reads "+ Button sound=tap", which adds a component, or "~ Button sound=tap", which changes one that another
    /// template has made.
    /// </summary>
    internal void Read(ObjectPlan into, TemplateLine line, Placeholders scope)
    {
        if (line.Words.Count < 2 || line.Words[1].Key is not null)
        {
            faults.Add(line, $"\"{line.FirstWord}\" needs the name of a component");
            return;
        }

        foreach (var below in line.Children)
            faults.Add(below, "nothing can stand below a component");
        var name = scope.Fill(line.Words[1].Value);
        if (ComponentTypes.Find(name) is not { } type)
        {
            faults.Add(line, $"no component \"{name}\"");
            return;
        }

        var isChange = line.FirstWord == "~";
        var part = isChange ? into.Components.Find(c => c.Type == type) : null;
        if (part is null)
        {
            // It is added all the same, so that faults in its settings are told, too.
            if (isChange)
                faults.Add(line, $"\"{into.Name}\" has no {type.Name} to change");
            part = new ComponentPlan(type, line);
            into.Components.Add(part);
        }

        ReadSettings(part, line, scope);
    }

    private void ReadSettings(ComponentPlan part, TemplateLine line, Placeholders scope)
    {
        var settings = SettingLookup.Of(part.Type);
        // Behind the "+" or "~" and the name.
        foreach (var word in line.Words.Skip(2))
        {
            var key = word.Key ?? word.Value;
            if (!settings.TryGetValue(key, out var setting))
            {
                faults.Add(line, $"{part.Type.Name} has no setting \"{key}\"");
                continue;
            }

            // A word alone switches something on.
            var text = word.Key is null ? "true" : scope.Fill(word.Value);
            if (ReadSetting(setting, text, line) is not { } plan)
                continue;
            // A later value takes the place of an earlier one.
            part.Settings.RemoveAll(s => s.Setting == setting);
            part.Settings.Add(plan);
        }
    }

    private SettingPlan? ReadSetting(Setting setting, string text, TemplateLine line)
    {
        var entry = TextValue.EntryType(setting.Type);
        if ((entry ?? setting.Type).IsAssignableTo(typeof(EngineObject)))
            return new SettingPlan(setting, text, line) { IsReference = true, IsList = entry is not null };
        if (TextValue.TryRead(setting.Type, text, out var value))
            return new SettingPlan(setting, text, line) { Value = value, IsList = entry is not null };
        faults.Add(line, $"{setting.Name}: \"{text}\" is no {Readable(setting.Type)}");
        return null;
    }

    /// <summary>What a setting takes, in words for a message: "list of Color".</summary>
    private static string Readable(Type type)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return Readable(inner);
        if (TextValue.EntryType(type) is { } entry)
            return "list of " + Readable(entry);
        return type.IsEnum ? $"{type.Name} ({string.Join(", ", Enum.GetNames(type).Take(20))})" : type.Name;
    }
}
