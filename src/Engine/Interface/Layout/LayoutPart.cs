namespace Pelloria.Engine;

/// <summary>
/// Something that places or sizes rectangles by itself. It acts in the layout turn of a step in which it was shown or
/// in which anything it depends on changed. Places that code gives in between stay; while switched off it changes
/// nothing.
/// </summary>
public abstract class LayoutPart : Component
{
    /// <summary>The <see cref="GetStateHash"/> when it acted last.</summary>
    private int lastState;

    /// <summary>It has been shown since it acted last.</summary>
    private bool isNewlyShown = true;

    /// <summary>Acts now instead of in the layout turn.</summary>
    public void Rebuild()
    {
        if (Object.Rect is null)
            return;
        Arrange();
        isNewlyShown = false;
        // Afterwards: its own changes are no reason to act again.
        lastState = GetStateHash();
    }

    /// <returns>Whether anything had to be done.</returns>
    internal bool Refresh()
    {
        if (!isNewlyShown && lastState == GetStateHash())
            return false;
        Rebuild();
        return true;
    }

    protected override void OnEnable()
    {
        isNewlyShown = true;
        Stage.Current.Service<LayoutService>().Add(this);
    }

    protected override void OnDisable() => Stage.Current.Service<LayoutService>().Remove(this);

    protected abstract void Arrange();

    /// <summary>Adds everything that the result depends on.</summary>
    protected abstract void AddToStateHash(ref HashCode state);

    /// <summary>All that the result depends on, as one number: it changes when any of it does.</summary>
    private int GetStateHash()
    {
        if (Object.Rect is not { } rect)
            return 0;
        var state = new HashCode();
        state.Add(rect.Size);
        AddToStateHash(ref state);
        return state.ToHashCode();
    }
}
