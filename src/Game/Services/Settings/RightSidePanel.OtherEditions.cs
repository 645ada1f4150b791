using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Buttons that only other editions of the game have on the panel, and what else they call there. Their templates call
/// the buttons' methods by name, which is why they belong to the panel.
/// </summary>
public sealed partial class RightSidePanel
{
    private const float ExitDelay = 0.5f;

    /// <summary>A button that leaves the map, a moment after the panel has gone.</summary>
    public void OnExitEpisode()
    {
        if (!InputController.IsInputEnabled)
            return;
        CloseAtOnce();
        CallLater(nameof(ExitEpisode), ExitDelay);
    }

    public void ExitEpisode()
    {
        InputController.Instance.DisableInputFor(ExitDelay);
        ScreenStack.Instance.GoBack();
    }

    /// <summary>A button that leaves the map at once.</summary>
    public void OnHomeButtonPressed()
    {
        CloseAtOnce();
        ScreenStack.Instance.GoBack();
    }

    /// <summary>To be called after a synchronisation: closes the panel.</summary>
    public void OnSyncCompleted() => FinishClosing();

    /// <summary>Hides the settings at once. <see cref="FinishClosing"/> has to follow.</summary>
    public void DisableSettingsContent()
    {
        IsOpen = false;
        ShowTabs();
        if (CurrentTab == Tab.Settings)
            screen.Hide();
    }

    /// <param name="count">How many messages wait.</param>
    public void UpdateBadge(int count)
    {
        if (InboxBadge == null)
            return;
        InboxBadge.SetActive(count != 0);
        if (count != 0)
            InboxBadge.Require("txt-badge").Require<TextView>().Text = count.ToString(CultureInfo.InvariantCulture);
    }
}
