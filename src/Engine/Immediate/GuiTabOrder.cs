using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Where the Tab key leads among immediate text fields: they know nothing of each other.</summary>
internal static class GuiTabOrder
{
    /// <summary>
    /// Leads to the field that is drawn next, but to none that was scrolled away or lies below something. After the
    /// last one the typing ends.
    /// </summary>
    internal static void FocusAfter(InputField field)
    {
        var next = field
            .Object.GetInParents<GuiLayer>()!
            .Object.GetAllInChildren<InputField>()
            .Where(other => Order(other) > Order(field) && IsReachable(other))
            .MinBy(Order);
        if (next != null)
            next.Focus();
        else
            Stage.Current.Service<InputService>().Focus(null);
    }

    /// <summary>Each control has a sorting order that is higher than those of the controls drawn before it.</summary>
    private static int Order(InputField field) => field.Object.Require<SortingGroup>().SortingOrder;

    /// <summary>Whether a press on its middle would reach it.</summary>
    private static bool IsReachable(InputField field)
    {
        var rect = field.Object.Rect!;
        var middle = field.Object.ToWorld(new Vector3((rect.Min + rect.Max) / 2, 0));
        var pixel = Stage.Current.View.ToPixel(new Vector2(middle.X, middle.Y));
        return ReferenceEquals(InputRouter.FindPressTarget(Stage.Current, pixel), field);
    }
}
