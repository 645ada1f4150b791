/*
 * Lets the player write to support about a purchase, with the order id and the product filled in
 * beforehand. Open can hand over a product before OnStart runs; otherwise OnStart takes the last
 * one from PurchaseManager. OnSend begins a wait and a timer, and OnAnswer or OnNoAnswer ends that
 * wait. Success closes the form, while a failure leaves it open with its text.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The form to tell support of a purchase that went wrong.</summary>
public sealed class PurchaseSupportScreen : Component
{
    private const float Timeout = 10;

    /// <summary>What was bought: the last purchase, if nobody says otherwise.</summary>
    private CatalogueProduct? product;

    public InputField? EmailText, MessageText;
    public Button? SendButton;
    public ProductView? View;

    private string Email => EmailText!.Text.Trim();

    internal static void Open(CatalogueProduct product)
    {
        if (ScreenStack.Instance.OpenScreen("IAPSupportScreen") is { } window && window.Get<PurchaseSupportScreen>() is { } letter) letter.product = product;
    }

    protected override void OnEnable()
    {
        EmailText!.Focus();
        OnValueChange("");
    }

    protected override void OnStart()
    {
        product ??= PurchaseManager.Instance.LastProduct;
        if (product is null)
        {
            // With no product the message starts empty, so the player has to type one before the
            // button becomes usable.
            if (View != null) View.Picture!.Object.SetActive(false);
            return;
        }

        MessageText!.Text = string.Create(CultureInfo.InvariantCulture, $"OrderId: {PurchaseManager.Instance.OrderReceiptId}\nSku: {product.Sku}");
        if (View != null) View.Show(product);
        OnValueChange("");
    }

    /// <summary>
    /// Ignores its argument and reads both fields afresh, which is why the code can call it with an
    /// empty string.
    /// </summary>
    public void OnValueChange(string text) => SendButton!.SetUsable(MailAccountScreen.IsEmail(Email) && MessageText!.Text.Length > 0);

    public void OnSendPressed(Button button) => this.Tap(button, nameof(OnSend));

    public void OnSend()
    {
        if (!Internet.IsReachable)
        {
            ShowFailure();
            return;
        }

        if (!MailAccountScreen.IsEmail(Email)) return;
        // Set before the request goes out, so that OnAnswer finds a timer to cancel however soon
        // it is called.
        CallLater(nameof(OnNoAnswer), Timeout);
        CloudGateway.Instance.BeginWait("IAPSupportScreen", endsByItself: false, 0);
        // The message goes out as one line: "OrderId: 1\nSku: a" becomes "OrderId: 1 Sku: a".
        UserProfile.Instance.SubmitUserQuery(Email, "IAP Support", MessageText!.Text.ReplaceLineEndings(" "), OnAnswer);
    }

    public void OnNoAnswer()
    {
        CloudGateway.Instance.EndWait("IAPSupportScreen", true);
        ShowFailure();
    }

    /// <summary>What was not sent stays in the form.</summary>
    private void OnAnswer(CloudGateway.RequestStatus status)
    {
        if (this == null) return;
        CancelCalls(nameof(OnNoAnswer));
        CloudGateway.Instance.EndWait("IAPSupportScreen", true);
        if (status == CloudGateway.RequestStatus.Success) OnClose();
        else ShowFailure();
    }

    private static void ShowFailure() => ScreenStack.Instance.ShowMessage("txt_error", "msg_internet", true);

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
