using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Base of the windows that greet a player who has got a place in a ranked tournament.</summary>
public abstract class TournamentStart : Component
{
    private const float InputPause = 1;

    [Names(NameOf.Sound)]
    public string StartSound = "";

    protected abstract ISlotTournament Tournament { get; }

    /// <summary>What reports call the window.</summary>
    protected abstract string ReportedName { get; }

    protected override void OnEnable()
    {
        Analytics.Instance.LogScreen(ReportedName);
        Object.PlaySound(StartSound);
    }

    protected override void OnStart()
    {
        Tournament.ShouldShowStartScreen = false;
        InputController.Instance.DisableInputFor(InputPause);
    }

    public void OnClosePressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
