/*
 * Shows the offer's title while the window is enabled, and closes through OnClose, whether a
 * button is tapped or the controller's countdown event fires.
 */
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Announces the offer. It closes by itself when the offer begins.</summary>
public sealed class PreviousOfferScreen : Component, IWindow
{
    private const float ClosingPause = 0.5f;

    public TextView? txtHeader;

    /// <summary>The player has opened it, with the map's button.</summary>
    public bool isPopupClicked;

    public void OnOkPressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.green_button_type_2, nameof(OnClose));

    public void OnClosePressed(Button button) => this.CloseWithTap(button, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    protected override void OnEnable()
    {
        OfferController.OnOfferCountDownCompleted += OnOfferBegins;
        OfferController.Instance.isNews = false;
        if (txtHeader != null) txtHeader.Text = OfferController.Instance.LocalTitle;
    }

    /// <summary>
    /// The event is static, so a handler left on it would outlive the window and still try to close
    /// it.
    /// </summary>
    protected override void OnDisable() => OfferController.OnOfferCountDownCompleted -= OnOfferBegins;

    void IWindow.OnClosed()
    {
        // Stays false unless set from outside, so a window that opened without a tap is not
        // counted.
        if (isPopupClicked) DataBaseManager.instance.UpdateIndividualOfferCountdownClick();
    }

    private void OnOfferBegins()
    {
        InputController.instance.DisableInputForDelay(ClosingPause);
        OnClose();
    }
}
