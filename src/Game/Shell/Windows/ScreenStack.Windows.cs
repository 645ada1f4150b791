using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Which window covers which, and the window for messages.</summary>
public partial class ScreenStack
{
    // ---- Planes ----

    /// <summary>Planes of windows: those opened later are higher. Loading screens lie at 200 in the main scene.</summary>
    private const int FirstPlane = 1, PlaneOfOrder = 100, HighestPlane = 199;

    private static void PlaceInOrder(SceneObject window)
    {
        if (Rule(window, one => one.Order) is var order and > 0) DrawAbove(window, order);
        else GiveOwnPlane(window);
    }

    /// <summary>Makes a window lie above all that is open, and below those with an order of their own.</summary>
    private static void GiveOwnPlane(SceneObject window) =>
        window.GetOrAdd<SortingGroup>().Plane = (byte)Math.Min(PlaneOver(window, PlaneOfOrder), PlaneOfOrder - 1);

    /// <summary>Lifts a window above all that is open, those too: the player has to see it now.</summary>
    public static void DrawOnTop(SceneObject window) => DrawAbove(window, PlaneOver(window, HighestPlane) - PlaneOfOrder);

    /// <summary>The one above all others that are open and lie below a limit.</summary>
    private static int PlaneOver(SceneObject window, int limit)
    {
        var highest = FirstPlane - 1;
        if (window.Parent is { } canvas)
            foreach (var other in canvas.Children)
                if (other != window && other.ActiveSelf && other.Get<SortingGroup>() is { } group && group.Plane < limit)
                    highest = Math.Max(highest, group.Plane);
        return highest + 1;
    }

    /// <summary>Lifts a window above the normal ones, whatever opens after it.</summary>
    public static void DrawAbove(SceneObject window, int order) =>
        window.GetOrAdd<SortingGroup>().Plane = (byte)Math.Clamp(PlaneOfOrder + order, PlaneOfOrder, HighestPlane);

    // ---- Messages ----

    /// <summary>Above every other window: without a connection nothing else can go on.</summary>
    private const int NoInternetOrder = 20;

    /// <summary>Tells the player something in a window of its own; both texts go by their ids.</summary>
    public CommonPopup? ShowMessage(string titleId, string messageId, bool isOnTop)
    {
        const string NoInternet = "msg_internet";
        if (messageId == NoInternet) Analytics.Instance.LogScreen("connection_error");
        else if (titleId == "txt_inapp_fail") Analytics.Instance.LogScreen("purchase_failed");
        var window = OpenScreen(ScreenNames.CommonPopup, requiresLoading: false, 0.7f);
        if (window == null) return null;
        var popup = window.Require<CommonPopup>();
        if (popup.TitleText != null) popup.TitleText.Text = LocaleManager.Instance.GetText(titleId);
        if (popup.ContentText != null) popup.ContentText.Text = LocaleManager.Instance.GetText(messageId);
        if (isOnTop) window.SetLastSibling();
        if (messageId == NoInternet) DrawAbove(window, NoInternetOrder);
        return popup;
    }
}
