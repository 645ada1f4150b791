using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Decides which window covers which. Each has a plane of its own: those on higher planes are drawn later.
/// </summary>
public partial class ScreenStack
{
    /// <summary>Windows have the planes from 1 to 99, in the order in which they open.</summary>
    private const int FirstPlane = 1;

    /// <summary>
    /// From here on lie windows with an order of their own (<see cref="IWindow.Order"/>): 3 means plane 103.
    /// </summary>
    private const int PlaneOfOrder = 100;

    /// <summary>Loading screens lie at 200 in the main scene.</summary>
    private const int HighestPlane = 199;

    private static void PlaceInOrder(SceneObject window)
    {
        var order = Rule(window, one => one.Order);
        if (order > 0)
            DrawAbove(window, order);
        else
            GiveOwnPlane(window);
    }

    /// <summary>Makes a window lie above all that is open, and below those with an order of their own.</summary>
    private static void GiveOwnPlane(SceneObject window) =>
        window.GetOrAdd<SortingGroup>().Plane = (byte)Math.Min(PlaneOver(window, PlaneOfOrder), PlaneOfOrder - 1);

    /// <summary>
    /// Lifts a window above all that is open, also above those with an order of their own: the player has to see it
    /// now.
    /// </summary>
    public static void DrawOnTop(SceneObject window) =>
        DrawAbove(window, PlaneOver(window, HighestPlane) - PlaneOfOrder);

    /// <summary>The plane above that of every other open window, not counting those at the limit or higher.</summary>
    private static int PlaneOver(SceneObject window, int limit)
    {
        var highest = FirstPlane - 1;
        if (window.Parent is { } canvas)
            foreach (var other in canvas.Children)
                if (
                    other != window
                    && other.ActiveSelf
                    && other.Get<SortingGroup>() is { } group
                    && group.Plane < limit
                )
                    highest = Math.Max(highest, group.Plane);
        return highest + 1;
    }

    /// <summary>Lifts a window above all without an order of their own, also above those that open after it.</summary>
    public static void DrawAbove(SceneObject window, int order) =>
        window.GetOrAdd<SortingGroup>().Plane = (byte)Math.Clamp(PlaneOfOrder + order, PlaneOfOrder, HighestPlane);
}
