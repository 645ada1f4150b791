namespace Pelloria.Engine;

/// <summary>
/// A thing in the scene: a name, a tag, a layer, a place, components and children.
/// Name and tag are free text and carry game state, so they are plain fields behind properties.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    public const string NoTag = "Untagged";
    public const string CopySuffix = "(Clone)";

    private readonly List<Component> components = [];
    private SceneObject? parent;
    private bool activeSelf = true;

    /// <summary>It counts as active already, but its components have not had their first steps.</summary>
    private bool awaitsWaking;

    /// <summary>Makes an active object at the end of the parent's children, or at the top of the scene.</summary>
    public SceneObject(string name, SceneObject? parent = null)
        : this(name, parent is null ? Stage.Current.Root : parent, true) { }

    private SceneObject(string name, SceneObject? parent, bool active)
    {
        Name = name;
        activeSelf = active;
        if (parent is null)
            return;
        this.parent = parent;
        parent.Children.Insert(parent.Children.Count, this);
        ActiveInTree = active && parent.ActiveInTree;
    }

    public string Name { get; set; }

    public string Tag { get; set; } = NoTag;

    /// <summary>0 to 31. Decides what a hit test finds and in which group the object is drawn.</summary>
    public int Layer { get; set; }

    public ChildList Children { get; } = new();

    public IReadOnlyList<Component> Components => components;

    /// <summary>For engine loops: walking it allocates nothing.</summary>
    internal List<Component> ComponentList => components;

    public SceneObject? Parent => parent is null || parent.IsRoot ? null : parent;

    internal bool IsRoot => ReferenceEquals(Stage.CurrentOrNone?.Root, this);

    /// <summary>Not true while a template is still being made.</summary>
    internal bool IsInScene => IsRoot || (parent is not null && parent.IsInScene);

    /// <summary>The object's own flag; it shows only if all parents are active too.</summary>
    public bool ActiveSelf => activeSelf;

    public bool ActiveInTree { get; private set; }

    public override string ToString() => Path;

    /// <summary>Names from the top of the scene down to this object, for log lines.</summary>
    public string Path => Parent is null ? Name : parent!.Path + "/" + Name;

    /// <summary>The root of a stage, or an object that sleeps until <see cref="Awaken"/> has been called.</summary>
    internal static SceneObject CreateDetached(string name, bool active) => new(name, null, active);

    internal void MakeRoot() => ActiveInTree = true;

    /// <summary>Puts a finished, still sleeping tree into the scene and wakes what is active in it.</summary>
    internal void Awaken(SceneObject? newParent)
    {
        parent = newParent is null ? Stage.Current.Root : newParent;
        parent.Children.Insert(parent.Children.Count, this);
        MovedInTree();
        if (activeSelf && parent.ActiveInTree)
            Activate();
    }

    // ---- Tree ----

    public void SetParent(SceneObject? newParent, bool keepWorldTransform = true)
    {
        var target = newParent is null ? Stage.Current.Root : newParent;
        if (ReferenceEquals(target, parent))
            return;
        if (target.IsSelfOrBelow(this))
        {
            Log.Error($"{Path} cannot be put below itself");
            return;
        }

        var place = keepWorldTransform ? GetWorldTransform() : default;
        if (!IsDestroyed)
            parent!.Children.Remove(this);
        parent = target;
        if (!IsDestroyed)
            target.Children.Insert(target.Children.Count, this);
        MovedInTree();
        if (keepWorldTransform)
            SetWorldTransform(place);

        var shown = activeSelf && target.ActiveInTree && !IsDestroyed;
        if (shown && !ActiveInTree)
            Activate();
        else if (!shown && ActiveInTree)
            Deactivate();
        // Taken out of a tree that is only just waking: its turn there will not come.
        else if (shown && awaitsWaking)
            ShowComponents();
    }

    private bool IsSelfOrBelow(SceneObject other)
    {
        for (var above = this; above is not null; above = above.parent)
            if (ReferenceEquals(above, other))
                return true;
        return false;
    }

    /// <summary>Place among the siblings; later ones are drawn over earlier ones.</summary>
    public int SiblingIndex
    {
        get => parent is null ? 0 : parent.Children.IndexOf(this);
        set
        {
            if (parent is null || IsDestroyed)
                return;
            parent.Children.Remove(this);
            parent.Children.Insert(Math.Clamp(value, 0, parent.Children.Count), this);
        }
    }

    public void SetLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>
    /// Walks "a/b/c" through direct children by name, inactive ones included; the first match in drawing order wins.
    /// </summary>
    public SceneObject? Find(string path)
    {
        var current = this;
        var rest = path.AsSpan();
        while (true)
        {
            var slash = rest.IndexOf('/');
            var step = slash < 0 ? rest : rest[..slash];
            var next = current.FindChild(step);
            if (next is null || slash < 0)
                return next;
            current = next;
            rest = rest[(slash + 1)..];
        }
    }

    private SceneObject? FindChild(ReadOnlySpan<char> name)
    {
        foreach (var child in Children.Raw)
            if (name.SequenceEqual(child.Name))
                return child;
        return null;
    }

    /// <summary>Like <see cref="Find"/>, for children that the templates guarantee.</summary>
    public SceneObject Require(string path) =>
        Find(path) ?? throw new InvalidOperationException($"{Path} has no child \"{path}\"");

    /// <summary>This object and all below it, inactive ones included, parents first.</summary>
    public IEnumerable<SceneObject> SelfAndBelow()
    {
        yield return this;
        foreach (var child in Children)
            foreach (var below in child.SelfAndBelow())
                yield return below;
    }

    public void SetLayer(int layer, bool withChildren)
    {
        Layer = layer;
        if (!withChildren)
            return;
        foreach (var child in Children.Raw)
            child.SetLayer(layer, true);
    }

    // ---- Components ----

    /// <summary>Adds a component; on an active object its first steps run inside this call.</summary>
    public T Add<T>()
        where T : Component, new() => (T)Attach(new T());

    public Component Add(Type type) => Attach((Component)Activator.CreateInstance(type, true)!);

    internal Component Attach(Component component)
    {
        component.Object = this;
        components.Add(component);
        NoteDrawn(component);
        if (ActiveInTree)
            component.Show();
        return component;
    }

    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    /// <summary>Like <see cref="Get{T}"/>, for components that the templates guarantee.</summary>
    public T Require<T>()
        where T : class => Get<T>() ?? throw new InvalidOperationException($"{Path} has no {typeof(T).Name}");

    public T GetOrAdd<T>()
        where T : Component, new()
    {
        var found = Get<T>();
        return found == null ? Add<T>() : found;
    }

    /// <summary>The first component of a type here or below, parents first.</summary>
    public T? GetBelow<T>(bool withInactive = false)
        where T : class
    {
        if (!withInactive && !ActiveInTree)
            return null;
        var found = Get<T>();
        if (found is not null)
            return found;
        foreach (var child in Children.Raw)
        {
            found = child.GetBelow<T>(withInactive);
            if (found is not null)
                return found;
        }

        return null;
    }

    public List<T> GetAllBelow<T>(bool withInactive = false)
        where T : class
    {
        List<T> found = [];
        Collect(found, withInactive);
        return found;
    }

    private void Collect<T>(List<T> found, bool withInactive)
        where T : class
    {
        if (!withInactive && !ActiveInTree)
            return;
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        foreach (var child in Children.Raw)
            child.Collect(found, withInactive);
    }

    /// <summary>The first component of a type here or above.</summary>
    public T? GetAbove<T>()
        where T : class
    {
        for (var current = this; current is not null; current = current.parent)
            if (current.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// Calls a method by name with at most one argument on every component that has it; routines are started.
    /// </summary>
    /// <returns>Whether any component had the method.</returns>
    public bool Call(string method, object? argument = null)
    {
        var any = false;
        foreach (var component in components.ToArray())
            if (!component.IsDestroyed && component.CallByName(method, argument))
                any = true;
        return any;
    }

    internal void Detach(Component component)
    {
        components.Remove(component);
        ForgetDrawn();
        foreach (var other in components)
            NoteDrawn(other);
    }

    // ---- Showing and hiding ----

    public void SetActive(bool active)
    {
        if (activeSelf == active)
            return;
        activeSelf = active;
        if (IsDestroyed || parent is null)
            return;
        var shown = active && parent.ActiveInTree;
        if (shown && !ActiveInTree)
            Activate();
        else if (!shown && ActiveInTree)
            Deactivate();
    }

    private void Activate()
    {
        if (IsDestroyed)
            return;
        // First the whole tree counts as active, then the components wake: their first steps may look each other up.
        MarkActive();
        ShowComponents();
    }

    private void MarkActive()
    {
        ActiveInTree = awaitsWaking = true;
        foreach (var child in Children.Raw)
            if (child.activeSelf)
                child.MarkActive();
    }

    private void ShowComponents()
    {
        awaitsWaking = false;
        // A first step may add components, which show themselves, or remove some: then from the start, so that none is
        // left out.
        var next = 0;
        while (next < components.Count && ActiveInTree)
        {
            var component = components[next];
            component.Show();
            var isStillThere = next < components.Count && ReferenceEquals(components[next], component);
            next = isStillThere ? next + 1 : 0;
        }

        foreach (var child in Children)
        {
            if (!ActiveInTree)
                return;
            if (child.ActiveInTree && ReferenceEquals(child.parent, this))
                child.ShowComponents();
        }
    }

    private void Deactivate()
    {
        ActiveInTree = awaitsWaking = false;
        // A last step may show the object again; then the rest stays.
        for (var i = components.Count - 1; i >= 0 && !ActiveInTree; i--)
            if (i < components.Count)
                components[i].Hide();
        foreach (var child in Children)
            if (child.ActiveInTree && !ActiveInTree)
                child.Deactivate();
    }

    internal override void Remove()
    {
        if (IsRoot)
            return;
        if (parent is not null)
            parent.Children.Remove(this);
        MarkGone();
        Stage.Current.QueueRemoval(this);
    }

    private void MarkGone()
    {
        IsDestroyed = true;
        foreach (var component in components)
            component.IsDestroyed = true;
        foreach (var child in Children.Raw)
            child.MarkGone();
    }

    /// <summary>The real end, at the end of the frame: disabled and destroyed steps, parents first.</summary>
    internal void Finish()
    {
        // Whatever was put below a destroyed object since then goes with it.
        if (!IsDestroyed)
            MarkGone();
        var wasActive = ActiveInTree;
        ActiveInTree = false;
        foreach (var component in components.ToArray())
            component.Finish(wasActive);
        foreach (var child in Children)
            child.Finish();
    }
}
