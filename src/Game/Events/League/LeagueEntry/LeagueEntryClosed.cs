using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells a player who was getting into a tournament that it is too late. As the window opens the tournament is
/// forgotten, so that the next one can be looked for.
/// </summary>
public sealed class LeagueEntryClosed : Component
{
    protected override void OnEnable() => LeagueManager.Instance.ResetCurrentTournament();

    public void OnOkButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnCloseButtonPressed(Button button) => this.CloseWithTap(button);

    public void OnClose() => ScreenStack.Instance.Close(Object);
}
