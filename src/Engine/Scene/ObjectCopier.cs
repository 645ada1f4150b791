using System.Collections;

namespace Pelloria.Engine;

/// <summary>
/// Copies an object with all below it. What a component refers to inside the original, its copy refers to inside the
/// copy.
/// </summary>
internal sealed class ObjectCopier
{
    /// <summary>The copy of each object and component.</summary>
    private readonly Dictionary<EngineObject, EngineObject> copies = [];

    /// <returns>A sleeping tree, in no scene yet.</returns>
    internal SceneObject Copy(SceneObject original)
    {
        var copy = CopyTree(original, parent: null);
        // Only now there is a copy of all that settings may refer to.
        foreach (var (from, to) in copies)
            if (from is Component component)
                CopySettings(component, (Component)to);
        return copy;
    }

    private SceneObject CopyTree(SceneObject original, SceneObject? parent)
    {
        var copy = SceneObject.CreateDetached(original.Name, parent, original.ActiveSelf);
        copy.Tag = original.Tag;
        copy.Layer = original.Layer;
        copy.OutlivesScenes = original.OutlivesScenes;
        copy.CopyTransformOf(original);
        copies.Add(original, copy);
        foreach (var component in original.ComponentList)
            copies.Add(component, copy.Add(component.GetType()));
        foreach (var child in original.Children.Unguarded)
            CopyTree(child, copy);
        return copy;
    }

    private void CopySettings(Component from, Component to)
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
                // Only what differs: Alpha is right already once Color is, and some settings refuse the value that a
                // new component has.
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
