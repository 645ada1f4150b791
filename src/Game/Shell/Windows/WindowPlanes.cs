using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides which window covers which. Each has a plane of its own: those on higher planes are drawn later.
/// </summary>
/// <remarks>
/// 1 to 99: windows, in the order in which they open. 100 to 199: windows with an order of their own
/// (<see cref="IWindow.Order"/>); order 3 is plane 103. 200: loading screens, in the main scene.
/// </remarks>
public static class WindowPlanes
{
    private const int FirstPlane = 1,
        FirstPlaneOfOrders = 100,
        HighestPlane = 199;

    /// <summary>
    /// Lifts a window above all without an order of their own, also above those that open after it.
    /// </summary>
    /// <param name="order">From 0; a higher one covers a lower one.</param>
    public static void LiftToOrder(SceneObject window, int order) =>
        SetPlane(window, Math.Clamp(FirstPlaneOfOrders + order, FirstPlaneOfOrders, HighestPlane));

    /// <summary>
    /// Lifts a window above all that is open, also above those with an order of their own: the player has to see it
    /// now.
    /// </summary>
    public static void LiftAboveAll(SceneObject window)
    {
        var plane = HighestOtherPlane(window, below: HighestPlane) + 1;
        SetPlane(window, Math.Clamp(plane, FirstPlaneOfOrders, HighestPlane));
    }

    /// <summary>Gives a window that opens its plane: that of its order, or else above all others without one.</summary>
    internal static void AssignPlane(SceneObject window)
    {
        var order = window.Query(one => one.Order);
        if (order > 0)
        {
            LiftToOrder(window, order);
            return;
        }

        // Should there ever be more than 99 of them, the last ones share a plane.
        var plane = HighestOtherPlane(window, below: FirstPlaneOfOrders) + 1;
        SetPlane(window, Math.Min(plane, FirstPlaneOfOrders - 1));
    }

    private static void SetPlane(SceneObject window, int plane) => window.GetOrAdd<SortingGroup>().Plane = (byte)plane;

    /// <summary>The highest plane below a limit that another open window has.</summary>
    private static int HighestOtherPlane(SceneObject window, int below)
    {
        var highest = FirstPlane - 1;
        if (window.Parent is not { } canvas)
            return highest;
        foreach (var other in canvas.Children)
        {
            if (other == window || !other.ActiveSelf)
                continue;
            if (other.Get<SortingGroup>() is { } group && group.Plane < below)
                highest = Math.Max(highest, group.Plane);
        }

        return highest;
    }
}
