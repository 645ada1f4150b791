namespace Pelloria.Engine;

/// <summary>
/// Fits canvases to the window and places the children of layout groups, once a step and only where something changed.
/// </summary>
internal sealed class LayoutService : StageService
{
    // Groups in groups settle from the inside out and back; more rounds mean that two of them disagree.
    private const int MaxRounds = 8;

    private readonly List<Canvas> canvases = [];
    private readonly List<LayoutPart> parts = [];

    internal void Add(Canvas canvas) => canvases.Add(canvas);

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);

    internal void Add(LayoutPart part) => parts.Add(part);

    internal void Remove(LayoutPart part) => parts.Remove(part);

    protected internal override void OnAttach() => Stage.View.Resized += FitWindow;

    protected internal override void OnEnd() => Stage.View.Resized -= FitWindow;

    protected internal override void OnLayout()
    {
        FitWindow();
        Settle();
    }

    private void FitWindow()
    {
        for (var i = 0; i < canvases.Count; i++)
            canvases[i].Fit();
    }

    private void Settle()
    {
        for (var round = 0; round < MaxRounds; round++)
        {
            var changed = false;
            // The latest shown are the innermost.
            for (var i = parts.Count - 1; i >= 0; i--)
                if (i < parts.Count && parts[i].Refresh())
                    changed = true;
            if (!changed)
                return;
        }
    }
}
