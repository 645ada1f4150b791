using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Tells the player once in each tournament for stars that a level won before can still bring stars for it.
/// </summary>
public partial class BoostScreen
{
    private const float TournamentHelpDelay = 1;

    private void PlanTournamentHelp()
    {
        var isTournamentOn =
            (LeagueManager.Instance.Entry.IsOpen && LeagueTournaments.CurrentKind == LeagueTournamentType.Star)
            || StarTournamentClock.Instance.RemainingTime > 0;
        var isToldAlready = Settings.GetInt(StarTournamentController.HelpKey) != 0;
        var isOnRoad = MapController.Instance != null && UserProfile.PlayedEventName.Length == 0;
        if (!isTournamentOn || isToldAlready || !isOnRoad)
            return;
        InputController.Instance.DisableInput();
        CallLater(nameof(ShowTournamentHelp), TournamentHelpDelay);
    }

    public void ShowTournamentHelp()
    {
        InputController.Instance.EnableInput();
        // The help lies inside this window. If another one has opened above it meanwhile, nobody could close the help.
        if (ScreenStack.Instance.PeekScreen() != Object)
            return;
        if (LevelRecords.Find(UserProfile.CurrentLevel, "") is not { LevelStar: > 0 } record)
            return;
        Settings.SetInt(StarTournamentController.HelpKey, 1);
        if (StarTournamentHelp.Open(record.LevelStar) is { } help)
            PlaceBesideStars(help);
    }

    private void PlaceBesideStars(SceneObject help)
    {
        // So large that its shade covers the whole screen.
        const float height = -120,
            size = 5000;
        if (Object.Find(ContentPath + "/MainContent/Stars-Content") is not { } stars)
            return;
        help.SetParent(stars, false);
        help.AnchoredPosition = new Vector2(0, height);
        help.Rect!.SizeDelta = new Vector2(size);
    }
}
