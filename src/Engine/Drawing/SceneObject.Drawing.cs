namespace Pelloria.Engine;

/// <summary>What the window has to know of an object to draw it, noted when its components change.</summary>
public sealed partial class SceneObject
{
    /// <summary>
    /// Nearly every object shows one thing: the window finds it without a look at the other components.
    /// </summary>
    internal Visual? FirstVisual { get; private set; }

    internal bool HasMoreVisuals { get; private set; }

    /// <summary>Has a component that changes how all below is drawn.</summary>
    internal bool ChangesDrawingBelow { get; private set; }

    private void AddDrawingInfo(Component component)
    {
        if (component is Visual visual)
        {
            if (FirstVisual is null)
                FirstVisual = visual;
            else
                HasMoreVisuals = true;
        }
        else if (component is SortingGroup or GroupAlpha or ClipArea)
            ChangesDrawingBelow = true;
    }

    private void ClearDrawingInfo()
    {
        FirstVisual = null;
        HasMoreVisuals = ChangesDrawingBelow = false;
    }
}
