namespace Pelloria.Engine;

/// <summary>Shows and hides the object with all below it. Components have their first and last steps then.</summary>
public sealed partial class SceneObject
{
    private bool activeSelf = true;

    /// <summary>
    /// It counts as active already, but its components have not had their first steps. If it is put below another
    /// parent before that, it gets them there at once.
    /// </summary>
    private bool awaitsWaking;

    /// <summary>The object's own flag; it shows only if all parents are active too.</summary>
    public bool ActiveSelf => activeSelf;

    public bool ActiveInTree { get; private set; }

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
        Wake();
    }

    private void MarkActive()
    {
        ActiveInTree = awaitsWaking = true;
        foreach (var child in Children.Unguarded)
            if (child.activeSelf)
                child.MarkActive();
    }

    /// <summary>Gives the components here and below their first steps.</summary>
    private void Wake()
    {
        awaitsWaking = false;
        // Looked for anew each time: a first step may add and remove components, or hide the object again. None is
        // found twice, as Show leaves nothing that awaits it.
        while (ActiveInTree && components.Find(static component => component.AwaitsShowing) is { } next)
            next.Show();

        foreach (var child in Children)
        {
            // The steps so far may have hidden this object again, or put the child elsewhere.
            if (!ActiveInTree)
                return;
            if (child.ActiveInTree && ReferenceEquals(child.parent, this))
                child.Wake();
        }
    }

    /// <summary>
    /// Hides the components here, the last one first, and then those below in the same way. If one of them shows the
    /// object again, the rest stays as it is.
    /// </summary>
    private void Deactivate()
    {
        ActiveInTree = awaitsWaking = false;
        for (var i = components.Count - 1; i >= 0 && !ActiveInTree; i--)
        {
            // OnDisable may remove several components at once.
            var isStillThere = i < components.Count;
            if (isStillThere)
                components[i].Hide();
        }

        foreach (var child in Children)
            if (child.ActiveInTree && !ActiveInTree)
                child.Deactivate();
    }
}
