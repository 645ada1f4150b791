using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Lets a player without a name choose one, under which others see them in the lists of the tournaments.
/// </summary>
public sealed class PlayerNameWindow : Component, IWindow
{
    private const int MinNameLength = 2;

    public InputField? NameField;
    public Button? SendButton;

    /// <summary>The name as it would be sent; null while it is too short.</summary>
    private string? Name =>
        NameField != null && PersonName.Clean(NameField.Text) is { Length: >= MinNameLength } name ? name : null;

    protected override void OnStart()
    {
        if (NameField != null)
            NameField.MaxLength = PersonName.MaxNameLength;
        OnValueChange();
        // LeagueTournamentStart has queued this window in place of the welcome to the leagues, which follows now.
        if (NewcomerWindows.Welcome.IsNew)
            NewcomerWindows.QueueWelcome();
        StartRoutine(FocusNameField());
    }

    /// <summary>
    /// The map opens this window by itself, and shuts the input for a moment. A field that had the caret before would
    /// lose it.
    /// </summary>
    private IEnumerator<Wait> FocusNameField()
    {
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        if (NameField != null)
            NameField.Focus();
    }

    public void OnValueChange()
    {
        if (SendButton != null)
            SendButton.SetUsable(Name is not null);
    }

    public void OnSendPressed(Button button)
    {
        if (Name is { } name && ButtonTaps.TryTap(button))
            Send(name);
    }

    private void Send(string name)
    {
        PlayerName.Choose(name);
        LeaguePlayers.SendName(name);
        CallLater(nameof(OnClose), GameUIController.TapDelay);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>
    /// This window comes after the one that greets the player in a tournament: no other has to greet them.
    /// </summary>
    void IWindow.OnClosed()
    {
        BlastTournamentController.Instance.ShouldShowStartScreen = false;
        StarTournamentController.Instance.ShouldShowStartScreen = false;
    }
}
