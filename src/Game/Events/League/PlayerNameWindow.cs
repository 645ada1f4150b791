using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>A player without a name chooses one for the lists of the tournaments.</summary>
public sealed class PlayerNameWindow : Component, IWindow
{
    private const int ShortestName = 2;

    public InputField? NameField;
    public Button? SendButton;

    private string? Name => NameField != null && People.CleanName(NameField.Text) is { Length: >= ShortestName } name ? name : null;

    protected override void OnStart()
    {
        OnValueChange();
        if (!Settings.Has(LeagueManager.WelcomeKey)) LeagueManager.Instance.QueueWelcome();
        StartRoutine(GiveCaret());
    }

    /// <summary>The map opens this window by itself. That shuts the input for a moment, which takes the caret from any field.</summary>
    private IEnumerator<Wait> GiveCaret()
    {
        while (!InputController.IsInputEnabled) yield return Wait.Frame;
        if (NameField != null) NameField.Focus();
    }

    public void OnValueChange()
    {
        if (SendButton != null) SendButton.SetUsable(Name is not null);
    }

    public void OnSendPressed(Button button)
    {
        if (Name is { } name && WindowTaps.TryTap(button)) Send(name);
    }

    private void Send(string name)
    {
        UserProfile.KeepName(name);
        CloudGateway.Instance.SendLeagueName(name);
        CallLater(nameof(OnClose), GameUIController.TapDelay);
    }

    public void OnClosePressed(Button button) => this.Tap(button, nameof(OnClose));

    public void OnClose() => ScreenStack.Instance.Close(Object);

    /// <summary>The start has been told, whichever tournament it was.</summary>
    void IWindow.OnClosed()
    {
        BlastTournamentController.Instance.NoteStartTold();
        StarTournamentController.Instance.NoteStartTold();
    }
}
