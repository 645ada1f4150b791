using System.Numerics;

namespace Pelloria.Engine;

/// <summary>A tree of objects that can be made again and again. Read once, at the first copy.</summary>
public sealed class Template
{
    private readonly TemplateSource source;
    private bool isRead;

    /// <summary>What is in the file; none before it is read, and if it holds no object.</summary>
    private Content? content;

    internal Template(TemplateSource source) => this.source = source;

    private sealed record Content(ObjectPlan Root, int ObjectCount, TemplateReferences References);

    public string Path => source.Path;

    public string Name => source.Name;

    /// <summary>
    /// Makes a copy named "...(Clone)" below the parent or at the top of the scene. It wakes inside this call unless
    /// the template is stored inactive; the opener may decide otherwise.
    /// </summary>
    public SceneObject Spawn(SceneObject? parent = null, bool keepWorldTransform = false, bool? active = null)
    {
        Prepare();
        var made = Build();
        made.Name += SceneObject.CopySuffix;
        made.Enter(parent, keepWorldTransform, active);
        return made;
    }

    /// <summary>Reads the file now instead of at the first copy.</summary>
    public void Prepare()
    {
        if (isRead)
            return;
        var faults = new TemplateFaults();
        Read(faults);
        faults.WriteToLog();
    }

    /// <returns>The object at the top; none if the file holds no object.</returns>
    internal ObjectPlan? Read(TemplateFaults faults)
    {
        isRead = true;
        content = null;
        var root = new TemplateCompiler(faults).Compile(source, parent: null, new Dictionary<string, string>());
        if (root is null)
            return null;
        var objectCount = Number(root, first: 0);
        var references = new TemplateReferences();
        references.Collect(root, faults);
        content = new Content(root, objectCount, references);
        return root;
    }

    /// <summary>Gives each object its number, and each rectangle without a size that of its picture.</summary>
    /// <returns>The number after the last one.</returns>
    private static int Number(ObjectPlan plan, int first)
    {
        plan.Index = first;
        var next = first + 1;
        if (plan.Rect is { Size: null } rect && PictureOf(plan) is { } picture)
            rect.NaturalSize = picture.Size;
        foreach (var child in plan.Children)
            next = Number(child, next);
        return next;
    }

    private static PictureInfo? PictureOf(ObjectPlan plan)
    {
        var sprite = plan
            .Components.Where(part => part.Type.IsAssignableTo(typeof(ImageView)))
            .SelectMany(part => part.Settings)
            .FirstOrDefault(setting => setting.Name == nameof(ImageView.Sprite));
        return sprite is null ? null : PictureCatalog.Find((string)sprite.Value!);
    }

    private SceneObject Build()
    {
        // A template that could not be read gives an empty object, so that whoever opens it can go on.
        if (content is not var (root, objectCount, references))
            return SceneObject.CreateSleeping(Name, parent: null, active: true);
        if (references.IsEmpty)
            return Build(root, parent: null, byNumber: null);
        var objects = new SceneObject[objectCount];
        var made = Build(root, parent: null, objects);
        references.Set(objects);
        return made;
    }

    /// <param name="byNumber">Gets each object that is made; none if nothing refers to them.</param>
    private static SceneObject Build(ObjectPlan plan, SceneObject? parent, SceneObject[]? byNumber)
    {
        var made = SceneObject.CreateSleeping(plan.Name, parent, plan.Active);
        made.Tag = plan.Tag;
        made.Layer = plan.Layer;
        made.OutlivesScenes = plan.OutlivesScenes;
        Place(made, plan);
        if (byNumber is not null)
            byNumber[plan.Index] = made;
        foreach (var part in plan.Components)
            AddComponent(made, part);
        foreach (var child in plan.Children)
            Build(child, made, byNumber);
        return made;
    }

    private static void Place(SceneObject made, ObjectPlan plan)
    {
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
    }

    private static void AddComponent(SceneObject made, ComponentPlan part)
    {
        var component = made.Attach(part.Make());
        if (component is UnmadeComponent)
            return;
        foreach (var setting in part.Settings)
            if (!setting.IsReference)
                setting.SetOn(component, setting.IsList ? TextValue.Fresh(setting.Value) : setting.Value);
    }
}
