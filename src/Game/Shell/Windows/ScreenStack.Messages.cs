using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Shows messages to the player, in the window <see cref="CommonPopup"/>.</summary>
public partial class ScreenStack
{
    /// <summary>Ids of texts. The reports on how the game is used count how often they are shown.</summary>
    private const string NoInternet = "msg_internet",
        PurchaseFailed = "txt_inapp_fail";

    /// <summary>The highest order that a window has.</summary>
    private const int NoInternetOrder = 20;

    /// <param name="titleId">Id of the title's text.</param>
    /// <param name="messageId">Id of the message's text.</param>
    public CommonPopup? ShowMessage(string titleId, string messageId)
    {
        CountForReports(titleId, messageId);
        var window = OpenScreen(ScreenNames.CommonPopup);
        if (window == null)
            return null;

        var popup = window.Require<CommonPopup>();
        if (popup.TitleText != null)
            popup.TitleText.Text = LocaleManager.Instance.GetText(titleId);
        if (popup.ContentText != null)
            popup.ContentText.Text = LocaleManager.Instance.GetText(messageId);

        if (messageId == NoInternet)
            WindowPlanes.LiftToOrder(window, NoInternetOrder);
        return popup;
    }

    private static void CountForReports(string titleId, string messageId)
    {
        if (messageId == NoInternet)
            Analytics.Instance.LogScreen("connection_error");
        else if (titleId == PurchaseFailed)
            Analytics.Instance.LogScreen("purchase_failed");
    }
}
