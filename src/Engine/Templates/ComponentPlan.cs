namespace Pelloria.Engine;

/// <summary>A component of an object, with the settings that the template gives it.</summary>
internal sealed class ComponentPlan(Type type, TemplateLine line)
{
    internal Type Type => type;

    internal List<SettingPlan> Settings { get; } = [];

    /// <summary>
    /// A new component without its settings, or a <see cref="FailedComponent"/> and a line in the log.
    /// </summary>
    internal Component Make()
    {
        try
        {
            return (Component)Activator.CreateInstance(type, nonPublic: true)!;
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{line.File}:{line.Number}: {type.Name}");
            return new FailedComponent();
        }
    }
}

/// <summary>
/// Keeps the place of a component that could not be made, so that the others keep theirs. It gets none of the settings.
/// </summary>
internal sealed class FailedComponent : Component { }
