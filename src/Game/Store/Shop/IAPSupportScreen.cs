/*
 * Lets the player send support a message that is filled in with the order and product of a
 * purchase. OnEnable prepares the fields, and OnStart then settles which product is meant. OnSend
 * starts a timer, turns on the common sync and submits the query; either OnAnswer or OnNoAnswer
 * turns the sync off again. Only a success closes the form.
 */
using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The form to tell support of a purchase that went wrong.</summary>
public sealed class IAPSupportScreen : Component
{
    /// <summary>
    /// Seconds without an answer before the player is told of a failure.
    /// </summary>
    private const float Timeout = 10;

    /// <summary>What was bought: the last purchase, unless whoever opens it says otherwise.</summary>
    public SkuData? skuData;

    public InputField? EmailText, MessageText;
    public Button? SendButton;
    public ProductView? view;

    private string Email => EmailText!.Text.Trim();

    protected override void OnEnable()
    {
        EmailText!.Focus();
        // The argument is not used: the check reads both fields itself.
        OnValueChange("");
    }

    protected override void OnStart()
    {
        // A product set before this runs is kept. With none at all, the picture is hidden and the
        // message is left for the player to write.
        skuData ??= InAppDataManager.Instance.LastProduct;
        if (skuData is null)
        {
            if (view != null) view.picture!.Object.SetActive(false);
            return;
        }

        MessageText!.Text = string.Create(CultureInfo.InvariantCulture, $"OrderId: {InAppDataManager.Instance.OrderReceiptId}\nSku: {skuData.sku}");
        if (view != null) view.Show(skuData);
        OnValueChange("");
    }

    public void OnValueChange(string text) => SendButton!.SetUsable(TalScreen.IsEmail(Email) && MessageText!.Text.Length > 0);

    public void OnSendPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.Green_button_type_1, nameof(OnSend));

    public void OnSend()
    {
        if (!Internet.IsReachable)
        {
            ShowFailure();
            return;
        }

        if (!TalScreen.IsEmail(Email)) return;
        // Set before the query goes out, so that OnAnswer finds a call to cancel however soon it
        // comes.
        CallLater(nameof(OnNoAnswer), Timeout);
        DataBaseManager.instance.EnableCommonSync(nameof(IAPSupportScreen), ShouldCallDisableLoading: false, 0);
        // Line breaks become spaces: "OrderId: A", a break and "Sku: B" are sent as "OrderId: A
        // Sku: B".
        UserProfile.instance.SubmitUserQuery(Email, "IAP Support", MessageText!.Text.ReplaceLineEndings(" "), OnAnswer);
    }

    /// <summary>
    /// This does not withdraw the query: a success that arrives later still closes the form.
    /// </summary>
    public void OnNoAnswer()
    {
        DataBaseManager.instance.DisableCommonSync(nameof(IAPSupportScreen), true);
        ShowFailure();
    }

    /// <summary>What was not sent stays in the form.</summary>
    private void OnAnswer(DataBaseManager.RequestStatus status)
    {
        if (this == null) return;
        CancelCalls(nameof(OnNoAnswer));
        DataBaseManager.instance.DisableCommonSync(nameof(IAPSupportScreen), true);
        if (status == DataBaseManager.RequestStatus.Success) OnClose();
        else ShowFailure();
    }

    private static void ShowFailure() => StackManager.instance.ShowMessage("txt_error", "msg_internet", true);

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);
}
