namespace Pelloria.Engine;

/// <summary>
/// Gives components their first frame, and calls those in every frame that have something to do there.
/// </summary>
internal sealed class ComponentFrames
{
    /// <summary>Components that wait for their first frame.</summary>
    private readonly List<Component> firstFrames = [];

    /// <summary>Components whose <see cref="Component.OnFrame"/> is called.</summary>
    private readonly List<Component> frameCalls = [];

    /// <summary>Called whenever a component is shown.</summary>
    internal void Add(Component component)
    {
        var steps = FrameStepLookup.Of(component.GetType());
        if (!component.HasStarted && !component.AwaitsStart && steps != FrameSteps.None)
        {
            component.AwaitsStart = true;
            firstFrames.Add(component);
        }

        var hasFrameStep = steps.HasFlag(FrameSteps.Frame);
        if (hasFrameStep && !component.HasFrameCalls)
        {
            component.HasFrameCalls = true;
            frameCalls.Add(component);
        }
    }

    /// <summary>What is shown by these calls has its own first frame in the next step.</summary>
    internal void RunFirstFrames()
    {
        var count = firstFrames.Count;
        for (var i = 0; i < count; i++)
        {
            // One hidden again before its first frame has it when it is next shown.
            var component = firstFrames[i];
            component.AwaitsStart = false;
            if (component.IsActiveAndEnabled && !component.HasStarted)
                component.RunStart();
        }

        firstFrames.RemoveRange(0, count);
    }

    /// <summary>Also takes those off the list that are hidden. They come back when they are shown.</summary>
    internal void RunFrameCalls()
    {
        var count = frameCalls.Count;
        var kept = 0;
        for (var i = 0; i < count; i++)
        {
            var component = frameCalls[i];
            if (!component.IsActiveAndEnabled)
            {
                component.HasFrameCalls = false;
                continue;
            }

            // Closes the gaps that others leave. What is shown in the call joins the end of the list, behind "count".
            frameCalls[kept++] = component;
            if (component.HasStarted)
                CallFrame(component);
        }

        frameCalls.RemoveRange(kept, count - kept);
    }

    private static void CallFrame(Component component)
    {
        try
        {
            component.OnFrame();
        }
        catch (Exception e)
        {
            Log.Fault(e, $"{component.GetType().Name}.OnFrame on {component.Object.Path}");
        }
    }
}
