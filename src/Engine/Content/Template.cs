using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A tree of objects that can be made again and again. Read once, at the first copy.</summary>
public sealed class Template
{
    private readonly TemplateSource source;

    /// <summary>Settings that refer to objects of the template. They are set when all these have been made.</summary>
    private readonly List<(int Object, int Component, SettingPlan Setting)> references = [];
    private ObjectPlan? root;

    /// <summary>Of all its objects.</summary>
    private int count;
    private bool read;

    internal Template(TemplateSource source) => this.source = source;

    public string Path => source.Path;

    public string Name => source.Name;

    /// <summary>
    /// Makes a copy named "...(Clone)" below the parent or at the top of the scene. It wakes inside this call unless
    /// the template is stored inactive; the opener may decide otherwise.
    /// </summary>
    public SceneObject Spawn(SceneObject? parent = null, bool keepWorldTransform = false, bool? active = null)
    {
        Prepare();
        var objects = references.Count > 0 ? new SceneObject[count] : null;
        var made = root is null
            ? SceneObject.CreateSleeping(Name, parent: null, active: true)
            : Build(root, null, objects);
        foreach (var (index, place, setting) in references)
            if (objects![index].ComponentList[place] is not Unmade and var component)
                Apply(component, setting, Resolve(setting, objects));
        made.Name += SceneObject.CopySuffix;
        made.Enter(parent, keepWorldTransform, active);
        return made;
    }

    /// <summary>Reads the file now instead of at the first copy.</summary>
    public void Prepare()
    {
        if (read)
            return;
        var faults = new TemplateFaults();
        Read(faults);
        faults.WriteToLog();
    }

    internal ObjectPlan? Read(TemplateFaults faults)
    {
        read = true;
        count = 0;
        references.Clear();
        root = new TemplateCompiler(faults).Compile(source, null, []);
        if (root is null)
            return null;
        Number(root);
        Connect(root, faults);
        return root;
    }

    /// <summary>Gives each object its number, and each rectangle without a size that of its picture.</summary>
    private void Number(ObjectPlan plan)
    {
        plan.Index = count++;
        if (plan.Rect is { Size: null } rect && PictureOf(plan) is { } picture)
            rect.NaturalSize = picture.Size;
        foreach (var child in plan.Children)
            Number(child);
    }

    private static PictureInfo? PictureOf(ObjectPlan plan)
    {
        foreach (var part in plan.Components)
            if (part.Type.IsAssignableTo(typeof(ImageView)))
                foreach (var setting in part.Settings)
                    if (setting.Setting.Name == nameof(ImageView.Sprite))
                        return PictureCatalog.Find((string)setting.Value!);
        return null;
    }

    // ---- References inside the template ----

    /// <summary>Finds out what the settings of an object, and of all below it, refer to.</summary>
    private void Connect(ObjectPlan plan, TemplateFaults faults)
    {
        for (var i = 0; i < plan.Components.Count; i++)
            foreach (var setting in plan.Components[i].Settings)
            {
                if (!setting.IsReference)
                    continue;
                var type = setting.IsList ? TextValue.EntryType(setting.Setting.Type)! : setting.Setting.Type;
                List<Reference> targets = [];
                foreach (var path in setting.IsList ? TextValue.Entries(setting.Text) : [setting.Text])
                    if (path != "none" && Follow(plan, path, type, setting, faults) is { } target)
                        targets.Add(target);
                setting.Targets = [.. targets];
                references.Add((plan.Index, i, setting));
            }

        foreach (var child in plan.Children)
            Connect(child, faults);
    }

    /// <summary>
    /// Finds what a path such as "../List/Row:Button" means: an object, or with a colon a component on it.
    /// </summary>
    /// <param name="type">What the setting takes.</param>
    /// <returns>None if there is no such thing, which is noted as a fault.</returns>
    private static Reference? Follow(
        ObjectPlan from,
        string path,
        Type type,
        SettingPlan setting,
        TemplateFaults faults
    )
    {
        var component = type == typeof(SceneObject) || type == typeof(EngineObject) ? null : type;
        var colon = path.LastIndexOf(':');
        if (colon >= 0)
        {
            component = ComponentTypes.Find(path[(colon + 1)..]);
            if (component is null || !component.IsAssignableTo(type))
            {
                faults.Add(setting.Line, $"{setting.Setting.Name}: \"{path[(colon + 1)..]}\" is no {type.Name}");
                return null;
            }

            path = path[..colon];
        }

        if (Walk(from, path) is not { } target)
        {
            faults.Add(setting.Line, $"{setting.Setting.Name}: nothing at \"{path}\"");
            return null;
        }
        if (component is null || target.Components.Exists(c => c.Type.IsAssignableTo(component)))
            return new Reference(target.Index, component);
        faults.Add(setting.Line, $"{setting.Setting.Name}: \"{target.Name}\" has no {component.Name}");
        return null;
    }

    /// <summary>From the object itself, or with "/" in front from the top of the template.</summary>
    private static ObjectPlan? Walk(ObjectPlan from, string path)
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

    /// <summary>The objects or components of one copy that a setting refers to.</summary>
    private static object? Resolve(SettingPlan setting, SceneObject[] objects)
    {
        if (!setting.IsList)
            return setting.Targets.Length == 0 ? null : Target(setting.Targets[0], objects);
        var entry = TextValue.EntryType(setting.Setting.Type)!;
        return TextValue.MakeList(
            setting.Setting.Type,
            entry,
            Array.ConvertAll(setting.Targets, t => (object?)Target(t, objects))
        );
    }

    private static EngineObject? Target(Reference reference, SceneObject[] objects) =>
        reference.Component is null ? objects[reference.Index] : objects[reference.Index].Get(reference.Component);

    // ---- Making the objects ----

    private static SceneObject Build(ObjectPlan plan, SceneObject? parent, SceneObject[]? objects)
    {
        var made = SceneObject.CreateSleeping(plan.Name, parent, plan.Active);
        made.Tag = plan.Tag;
        made.Layer = plan.Layer;
        made.OutlivesScenes = plan.Survives;
        if (plan.Scale != Vector3.One)
            made.LocalScale = plan.Scale;
        if (plan.Angles != Vector3.Zero)
            made.LocalAngles = plan.Angles;
        if (plan.Rect is { } rect)
        {
            made.LocalPosition = new Vector3(0, 0, rect.Depth);
            rect.WriteTo(made.AddRect());
        }

        if (plan.Position is { } position)
            made.LocalPosition = position;
        if (objects is not null)
            objects[plan.Index] = made;
        foreach (var part in plan.Components)
        {
            var component = made.Attach(Make(part));
            if (component is Unmade)
                continue;
            foreach (var setting in part.Settings)
                if (!setting.IsReference)
                    Apply(component, setting, setting.IsList ? TextValue.Fresh(setting.Value) : setting.Value);
        }

        foreach (var child in plan.Children)
            Build(child, made, objects);
        return made;
    }

    private static Component Make(ComponentPlan part)
    {
        try
        {
            return (Component)Activator.CreateInstance(part.Type, true)!;
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{part.Line.File}:{part.Line.Number}: {part.Type.Name}");
            return new Unmade();
        }
    }

    /// <summary>Keeps the place of a component that could not be made, so that the others keep theirs.</summary>
    private sealed class Unmade : Component { }

    private static void Apply(Component component, SettingPlan setting, object? value)
    {
        try
        {
            setting.Setting.Set(component, value);
        }
        catch (Exception e)
        {
            Log.Fault(
                e,
                $"{setting.Line.File}:{setting.Line.Number}: {component.GetType().Name}.{setting.Setting.Name}"
            );
        }
    }
}
