namespace Pelloria.Engine;

/// <summary>
/// A setting of a component with its value. One that refers to objects of the template gets its value only when these
/// have been made; see <see cref="TemplateReferences"/>.
/// </summary>
internal sealed class SettingPlan(Setting setting, string text, TemplateLine line)
{
    internal string Name => setting.Name;

    internal Setting Setting => setting;

    /// <summary>What the setting takes.</summary>
    internal Type Type => setting.Type;

    internal string Text => text;

    internal TemplateLine Line => line;

    internal object? Value { get; init; }

    internal bool IsList { get; init; }

    internal bool IsReference { get; init; }

    /// <param name="value">The <see cref="Value"/> or a copy of it; for a reference, what it refers to.</param>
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
