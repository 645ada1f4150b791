using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>A player without a name chooses one for the lists of the tournaments.</summary>
public sealed class StarTournamentSetName : Component, IWindow
{
    private const int ShortestName = 2;

    public InputField? MessageText;
    public Button? SendButton;

    private string? Name => MessageText != null && People.CleanName(MessageText.Text) is { Length: >= ShortestName } name ? name : null;

    protected override void OnStart()
    {
        OnValueChange();
        if (!Settings.Has(LeagueManager.WelcomeKey)) LeagueManager.Instance.DisplayFirstlaunchLeagueEntry();
        StartRoutine(GiveCaret());
    }

    /// <summary>The map opens this window by itself. That shuts the input for a moment, which takes the caret from any field.</summary>
    private IEnumerator<Wait> GiveCaret()
    {
        while (!InputController.canInput) yield return Wait.Frame;
        if (MessageText != null) MessageText.Focus();
    }

    public void OnValueChange()
    {
        if (SendButton != null) SendButton.SetUsable(Name is not null);
    }

    public void OnSendPressed(Button button)
    {
        if (Name is { } name && this.TryTap(button, GameUIController.ButtonTypes.Green_button_type_1)) Send(name);
    }

    private void Send(string name)
    {
        UserProfile.UserName = name;
        Settings.SetText(UserProfile.NameKey, name);
        (LeagueManager.Running ?? TournamentController.Instance).UserName = name;
        DataBaseManager.instance.UpdateLeaderBoardTournamentSlotUserName(name);
        CallLater(nameof(OnClose), GameUIController.instance.OnButtonClickMethodInvokeDelay);
    }

    public void OnClosePressed(Button button) => this.Tap(button, GameUIController.ButtonTypes.None, nameof(OnClose));

    public void OnClose() => StackManager.instance.Close(Object);

    /// <summary>The start has been told, whichever tournament it was.</summary>
    void IWindow.OnClosed() => TournamentController.Instance.doShowStartScreen = StarTournamentController.Instance.doShowStartScreen = false;
}
