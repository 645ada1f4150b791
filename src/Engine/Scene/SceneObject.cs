namespace Pelloria.Engine;

/// <summary>
/// A thing in the scene: a name, a tag, a layer, a place, components and children. Name and tag are free text. The game
/// finds things by their names; a tag says what a thing is, or how many hits it still needs. Both may change during
/// play.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    public const string NoTag = "Untagged";
    public const string CopySuffix = "(Clone)";

    /// <summary>Makes an active object at the end of the parent's children, or at the top of the scene.</summary>
    public SceneObject(string name, SceneObject? parent = null)
        : this(name, parent ?? Stage.Current.Root, active: true) { }

    private SceneObject(string name, SceneObject? parent, bool active)
    {
        Name = name;
        activeSelf = active;
        if (parent is null)
            return;
        this.parent = parent;
        parent.Children.Add(this);
        ActiveInTree = active && parent.ActiveInTree;
    }

    public string Name { get; set; }

    public string Tag { get; set; } = NoTag;

    /// <summary>
    /// 0 to 31. Decides in which group the object is drawn; a search for a <see cref="HitArea"/> may be for some layers
    /// only.
    /// </summary>
    public int Layer { get; set; }

    /// <summary>Loading another scene leaves this object alone.</summary>
    public bool OutlivesScenes { get; set; }

    internal bool IsRoot => ReferenceEquals(Stage.CurrentOrNone?.Root, this);

    /// <summary>Not true while a template is still being made.</summary>
    internal bool IsInScene => IsRoot || (parent is not null && parent.IsInScene);

    public override string ToString() => Path;

    /// <summary>Names from the top of the scene down to this object, for log lines.</summary>
    public string Path => Parent is null ? Name : Parent.Path + "/" + Name;

    /// <summary>
    /// Makes an object that is in no scene yet. Its components sleep until the tree that it belongs to enters one.
    /// </summary>
    internal static SceneObject CreateDetached(string name, SceneObject? parent, bool active) =>
        new(name, parent, active);

    internal void MakeRoot() => ActiveInTree = true;

    /// <summary>Hangs a finished, still sleeping tree into the scene and wakes what is active in it.</summary>
    internal void AddToScene(SceneObject? newParent, bool keepWorldTransform, bool? active)
    {
        if (active is { } wanted)
            activeSelf = wanted;
        if (keepWorldTransform && newParent is not null)
            ConvertTransformFor(newParent);

        parent = newParent ?? Stage.Current.Root;
        parent.Children.Add(this);
        OnParentChanged();
        if (activeSelf && parent.ActiveInTree)
            Activate();
    }

    /// <summary>
    /// Places are stored in units of the parent: this changes them so that the object stays where it is in the world.
    /// </summary>
    private void ConvertTransformFor(SceneObject newParent)
    {
        var place = GetWorldTransform();
        // World places are turned into the units of whatever the parent is, so it has to be the new one by now.
        parent = newParent;
        MarkDirty();
        SetWorldTransform(place);
    }

    /// <summary>
    /// A copy of this object as it is now, with its children, named "...(Clone)". What a component refers to inside the
    /// original, its copy refers to inside the copy. Listeners and running routines are not copied.
    /// </summary>
    public SceneObject Copy(SceneObject? parent = null, bool keepWorldTransform = false, bool? active = null)
    {
        var copy = new ObjectCopier().Copy(this);
        copy.Name += CopySuffix;
        copy.AddToScene(parent, keepWorldTransform, active);
        return copy;
    }

    /// <summary>
    /// Takes the object out of the scene. It counts as destroyed from now on; <see cref="CleanUp"/> follows at the end
    /// of the frame at the latest.
    /// </summary>
    internal override void Remove()
    {
        if (IsRoot)
            return;
        if (parent is not null)
            parent.Children.Remove(this);
        MarkDestroyed();
        Stage.Current.Removals.Add(this);
    }

    /// <summary>Calls no code of the game, so nothing changes the list of children meanwhile.</summary>
    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var component in components)
            component.IsDestroyed = true;
        foreach (var child in Children.Unguarded)
            child.MarkDestroyed();
    }

    /// <summary>
    /// Lets the components clean up, parents first. They hear that they are disabled, and then destroyed. What they do
    /// then may change the list of children.
    /// </summary>
    internal void CleanUp()
    {
        // Whatever was put below a destroyed object since then goes with it.
        if (!IsDestroyed)
            MarkDestroyed();
        ActiveInTree = false;
        foreach (var component in components.ToArray())
            component.CleanUp();
        foreach (var child in Children)
            child.CleanUp();
    }
}
