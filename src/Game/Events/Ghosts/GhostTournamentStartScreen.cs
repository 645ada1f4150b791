using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The tournament of ghosts begins; the next level is a tap away.</summary>
public sealed class GhostTournamentStartScreen : TournamentStart
{
    protected override ISlotTournament Tournament => GhostTournamentController.Instance;

    protected override string ReportedName => "ghost_tournament_start";

    /// <summary>A player who has no name yet may choose one, so that the others know them.</summary>
    protected override void OnEnable()
    {
        base.OnEnable();
        if (!PlayerName.IsKnown)
            MapQueue.Enqueue("UserAvatarSelection", PopupPriority.Urgent);
    }

    public void OnPlayPressed(Button button)
    {
        if (InputController.IsInputEnabled && UserProfile.LastUnlockedLevel <= UserProfile.TotalLevels)
        {
            UserProfile.SetCurrentLevel(UserProfile.LastUnlockedLevel);
            MapQueue.Enqueue(ScreenNames.BoostScreen, PopupPriority.LevelWindow);
        }

        OnClosePressed(button);
    }
}
