using System.Collections;

namespace Pelloria.Engine;

/// <summary>
/// Trees that are built asleep and then enter the scene at once: templates and copies of live objects.
/// </summary>
public sealed partial class SceneObject
{
    /// <summary>Loading another scene leaves this object alone.</summary>
    public bool OutlivesScenes { get; set; }

    internal static SceneObject CreateSleeping(string name, SceneObject? parent, bool active) =>
        new(name, parent, active);

    /// <summary>Hangs a finished tree into the scene and wakes what is active in it.</summary>
    internal void Enter(SceneObject? newParent, bool keepWorldTransform, bool? active)
    {
        if (active is { } wanted)
            activeSelf = wanted;
        if (keepWorldTransform && newParent is not null)
        {
            var place = GetWorldTransform();
            parent = newParent;
            MarkDirty();
            SetWorldTransform(place);
        }

        Awaken(newParent);
    }

    /// <summary>
    /// A copy of this object as it is now, with its children, named "...(Clone)". What a component refers to inside the
    /// original, its copy refers to inside the copy. Listeners and running routines are not copied.
    /// </summary>
    public SceneObject Copy(SceneObject? parent = null, bool keepWorldTransform = false, bool? active = null)
    {
        Dictionary<EngineObject, EngineObject> copies = [];
        var copy = CopyTree(null, copies);
        foreach (var (from, to) in copies)
            if (from is Component component)
                CopySettings(component, (Component)to, copies);
        copy.Name += CopySuffix;
        copy.Enter(parent, keepWorldTransform, active);
        return copy;
    }

    private SceneObject CopyTree(SceneObject? newParent, Dictionary<EngineObject, EngineObject> copies)
    {
        var copy = new SceneObject(Name, newParent, activeSelf)
        {
            Tag = Tag,
            Layer = Layer,
            OutlivesScenes = OutlivesScenes,
        };
        copies.Add(this, copy);
        copy.localPosition = localPosition;
        copy.localAngles = localAngles;
        copy.localScale = localScale;
        if (Rect is not null)
            copy.AddRect().CopyFrom(Rect);
        foreach (var component in components)
            copies.Add(component, copy.Attach((Component)Activator.CreateInstance(component.GetType(), true)!));
        foreach (var child in Children.Raw)
            child.CopyTree(copy, copies);
        return copy;
    }

    private static void CopySettings(Component from, Component to, Dictionary<EngineObject, EngineObject> copies)
    {
        foreach (var setting in SettingLookup.Of(from.GetType()).Values)
        {
            // What no template could hold belongs to the component's running state.
            var entry = TextValue.EntryType(setting.Type);
            if (!TextValue.CanRead(entry ?? setting.Type))
                continue;
            var value = Moved(setting.Get(from));
            if (entry is not null && value is IEnumerable list)
                value = TextValue.MakeList(setting.Type, entry, [.. list.Cast<object?>().Select(Moved)]);
            try
            {
                // Several names for one value are common; some take only what can be chosen.
                if (!Equals(setting.Get(to), value))
                    setting.Set(to, value);
            }
            catch (Exception e)
            {
                Log.Fault(e, $"Copying {from.GetType().Name}.{setting.Name} of {from.Object.Path}");
            }
        }

        object? Moved(object? value) => value is EngineObject target ? copies.GetValueOrDefault(target, target) : value;
    }
}
