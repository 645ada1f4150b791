using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Announces the personal offer with a countdown. The window closes by itself when selling begins.</summary>
public sealed class OfferAnnouncementScreen : Component, IWindow
{
    /// <summary>Seconds without input while the window closes by itself.</summary>
    private const float ClosingPause = 0.5f;

    public TextView? HeaderText;

    /// <summary>The player has tapped the offer's button on the map. Set by the map's queue.</summary>
    public bool IsOpenedByPlayer;

    public void OnOkPressed(Button button) => this.CloseWithTap(button);

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    protected override void OnEnable()
    {
        OfferController.OnPhaseChanged += CloseIfOver;
        OfferController.Instance.MarkPhaseSeen();
        if (HeaderText != null)
            HeaderText.Text = OfferController.Instance.Goods.LocalTitle;
    }

    protected override void OnDisable() => OfferController.OnPhaseChanged -= CloseIfOver;

    void IWindow.OnClosed()
    {
        if (IsOpenedByPlayer)
            OfferCounts.CountCountdownTap();
    }

    private void CloseIfOver()
    {
        if (OfferController.Instance.IsOfferAnnounced)
            return;
        InputController.Instance.DisableInputFor(ClosingPause);
        OnClose();
    }
}
