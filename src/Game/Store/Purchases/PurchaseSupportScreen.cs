using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The form with which players write to the makers about a purchase that went wrong, such as
/// <see cref="UnconfirmedCoins"/>. Here only the developer panel leads to it.
/// </summary>
public sealed class PurchaseSupportScreen : Component
{
    private const float Timeout = 10;

    /// <summary>The name under which the form waits for an answer; see <see cref="CloudWait.Begin"/>.</summary>
    private const string Sending = "IAPSupportScreen";

    /// <summary>
    /// The product that the letter is about. If nobody has set it, this becomes the last one that the player wanted to
    /// buy.
    /// </summary>
    private CatalogueProduct? product;

    public InputField? EmailText,
        MessageText;
    public Button? SendButton;
    public ProductView? View;

    private string Email => EmailText!.Text.Trim();

    internal static void Open(CatalogueProduct product)
    {
        var window = ScreenStack.Instance.OpenScreen("IAPSupportScreen");
        if (window != null)
            window.Require<PurchaseSupportScreen>().product = product;
    }

    protected override void OnEnable()
    {
        EmailText!.Focus();
        UpdateSendButton();
    }

    protected override void OnStart()
    {
        product ??= LastPurchase.Product;
        if (product is null)
        {
            if (View != null)
                View.Picture!.Object.SetActive(false);
            return;
        }

        MessageText!.Text = string.Create(
            CultureInfo.InvariantCulture,
            $"OrderId: {LastPurchase.OrderId}\nSku: {product.Sku}"
        );
        if (View != null)
            View.Show(product);
        UpdateSendButton();
    }

    /// <summary>Both input fields call this.</summary>
    public void OnValueChange(string text) => UpdateSendButton();

    /// <summary>The letter can only be sent with an address and a message.</summary>
    private void UpdateSendButton() =>
        SendButton!.SetUsable(EmailAddress.IsValid(Email) && MessageText!.Text.Length > 0);

    public void OnSendPressed(Button button) => this.Tap(button, nameof(OnSend));

    public void OnSend()
    {
        if (!Internet.IsReachable)
        {
            ShowFailure();
            return;
        }

        // The player may have gone on typing after the tap.
        if (!EmailAddress.IsValid(Email))
            return;
        CallLater(nameof(OnTimeout), Timeout);
        CloudWait.Instance.Begin(Sending);
        var message = MessageText!.Text.ReplaceLineEndings(" ");
        SupportMessages.Send(Email, message, "IAP Support", OnAnswer);
    }

    /// <summary>Lets the player go on. If the answer still comes, it counts.</summary>
    public void OnTimeout()
    {
        CloudWait.Instance.End(Sending);
        ShowFailure();
    }

    /// <summary>
    /// The form closes when the letter has been sent. After a failure it stays, so that the player can try again.
    /// </summary>
    private void OnAnswer(RequestStatus status)
    {
        if (this == null)
            return;
        CancelCalls(nameof(OnTimeout));
        CloudWait.Instance.End(Sending);
        if (status == RequestStatus.Success)
            OnClose();
        else
            ShowFailure();
    }

    private static void ShowFailure() => ScreenStack.Instance.ShowMessage("txt_error", "msg_internet");

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
