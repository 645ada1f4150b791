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
        made.AddToScene(parent, keepWorldTransform, active);
        return made;
    }

    /// <summary>Reads the file now instead of at the first copy. Does nothing if that has been done.</summary>
    public void Prepare()
    {
        if (isRead)
            return;
        var faults = new TemplateFaults();
        Read(faults);
        faults.WriteToLog();
    }

    /// <summary>Reads the file anew.</summary>
    /// <returns>The object at the top; none if the file holds no object.</returns>
    internal ObjectPlan? Read(TemplateFaults faults)
    {
        isRead = true;
        content = null;
        var root = new TemplateCompiler(faults).Compile(source, parent: null, new Dictionary<string, string>());
        if (root is null)
            return null;
        var objectCount = NumberObjects(root, first: 0);
        SetNaturalSizes(root);
        var references = new TemplateReferences();
        references.Collect(root, faults);
        content = new Content(root, objectCount, references);
        return root;
    }

    /// <summary>
    /// Gives each object its place in the list of a copy's objects, by which <see cref="TemplateReferences"/> find it.
    /// </summary>
    /// <returns>The number after the last one.</returns>
    private static int NumberObjects(ObjectPlan plan, int first)
    {
        plan.Number = first;
        var next = first + 1;
        foreach (var child in plan.Children)
            next = NumberObjects(child, next);
        return next;
    }

    /// <summary>Gives each rectangle without a size that of its picture.</summary>
    private static void SetNaturalSizes(ObjectPlan plan)
    {
        if (plan.Rect is { Size: null } rect && PictureOf(plan) is { } picture)
            rect.NaturalSize = picture.Size;
        plan.Children.ForEach(SetNaturalSizes);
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
        if (content is null)
            return SceneObject.CreateDetached(Name, parent: null, active: true);

        var objects = new SceneObject[content.ObjectCount];
        var made = ObjectBuilder.Build(content.Root, parent: null, objects);
        content.References.Set(objects);
        return made;
    }
}
