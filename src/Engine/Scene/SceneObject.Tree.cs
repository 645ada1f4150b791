namespace Pelloria.Engine;

/// <summary>Where the object hangs in the scene, and the way to others from there.</summary>
public sealed partial class SceneObject
{
    /// <summary>
    /// The root of the stage for objects at the top of the scene; none for the root, and for a tree that is in no scene
    /// yet.
    /// </summary>
    private SceneObject? parent;

    /// <summary>None for objects at the top of the scene.</summary>
    public SceneObject? Parent => parent is null || parent.IsRoot ? null : parent;

    public ChildList Children { get; } = new();

    public void SetParent(SceneObject? newParent, bool keepWorldTransform = true)
    {
        var target = newParent ?? Stage.Current.Root;
        if (ReferenceEquals(target, parent))
            return;
        if (target.IsSelfOrDescendantOf(this))
        {
            Log.Error($"{Path} cannot be put below itself");
            return;
        }

        var place = keepWorldTransform ? GetWorldTransform() : default;
        ChangeParent(target);
        if (keepWorldTransform)
            SetWorldTransform(place);
        UpdateActivity(target);
    }

    private void ChangeParent(SceneObject target)
    {
        // For a destroyed object the lists of children stay as they are. But code that still runs on it may ask for its
        // new parent.
        if (!IsDestroyed)
        {
            // Only AddToScene gives a parent to whatever has none.
            parent!.Children.Remove(this);
            target.Children.Add(this);
        }

        parent = target;
        OnParentChanged();
    }

    /// <summary>The new parent may be active where the old one wasn't, or the other way round.</summary>
    private void UpdateActivity(SceneObject newParent)
    {
        var shown = activeSelf && newParent.ActiveInTree && !IsDestroyed;
        if (shown && !ActiveInTree)
            Activate();
        else if (!shown && ActiveInTree)
            Deactivate();
        // Taken out of a tree that is only just waking: its turn there will not come.
        else if (shown && awaitsWaking)
            Wake();
    }

    private bool IsSelfOrDescendantOf(SceneObject other)
    {
        for (var above = this; above is not null; above = above.parent)
            if (ReferenceEquals(above, other))
                return true;
        return false;
    }

    /// <summary>Place among the siblings. Of the same depth, later ones are drawn over earlier ones.</summary>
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

    /// <summary>Walks "a/b/c" through direct children by name, inactive ones included; the first match wins.</summary>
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
        foreach (var child in Children.Unguarded)
            if (name.SequenceEqual(child.Name))
                return child;
        return null;
    }

    /// <summary>Like <see cref="Find"/>, for children that the templates guarantee.</summary>
    public SceneObject Require(string path) =>
        Find(path) ?? throw new InvalidOperationException($"{Path} has no child \"{path}\"");

    /// <summary>This object and all below it, inactive ones included, parents first.</summary>
    public IEnumerable<SceneObject> SelfAndDescendants()
    {
        yield return this;
        foreach (var child in Children)
            foreach (var below in child.SelfAndDescendants())
                yield return below;
    }

    public void SetLayer(int layer, bool withChildren)
    {
        Layer = layer;
        if (!withChildren)
            return;
        foreach (var child in Children.Unguarded)
            child.SetLayer(layer, withChildren: true);
    }
}
