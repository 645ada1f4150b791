namespace Pelloria.Engine;

/// <summary>A component of an object, with the settings that the template gives it.</summary>
internal sealed class ComponentPlan(Type type, TemplateLine line)
{
    internal Type Type => type;

    internal TemplateLine Line => line;

    internal List<SettingPlan> Settings { get; } = [];

    /// <summary>A new component without its settings, or an <see cref="UnmadeComponent"/>.</summary>
    internal Component Make()
    {
        try
        {
            return (Component)Activator.CreateInstance(type, nonPublic: true)!;
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{line.File}:{line.Number}: {type.Name}");
            return new UnmadeComponent();
        }
    }
}

/// <summary>Keeps the place of a component that could not be made, so that the others keep theirs.</summary>
internal sealed class UnmadeComponent : Component { }

/// <summary>
/// A setting of a component with its value. One that refers to objects of the template gets its value only when these
/// have been made; see <see cref="TemplateReferences"/>.
/// </summary>
internal sealed class SettingPlan(Setting setting, string text, TemplateLine line)
{
    internal string Name => setting.Name;

    internal Setting Setting => setting;

    internal string Text => text;

    internal TemplateLine Line => line;

    internal object? Value { get; init; }

    internal bool IsList { get; init; }

    internal bool IsReference { get; init; }

    internal void SetOn(Component component, object? value)
    {
        try
        {
            setting.Set(component, value);
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{line.File}:{line.Number}: {component.GetType().Name}.{Name}");
        }
    }
}
