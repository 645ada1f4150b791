using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A few of our other games in the settings, before the catalogue with all of them has come.</summary>
public sealed class GamesInSettings : Component
{
    private const float Shut = 0.7f, TapDelay = 0.3f;

    public GameIcon? SelectedGame { get; private set; }

    public void OnGameIconClick(string game)
    {
        if (!OtherGameTaps.TryTap(Shut)) return;
        if (Object.GetAllBelow<GameIcon>().Find(one => one.GameName == game) is { } found) SelectedGame = found;
        CallLater(nameof(AskToVisitStore), TapDelay);
    }

    public void AskToVisitStore()
    {
        if (SelectedGame != null) RedirectionWarningScreen.Open(SelectedGame);
    }

    public void OnMoreGamesClick()
    {
        if (OtherGameTaps.TryTap(Shut)) CallLater(nameof(OpenCatalogue), Constants.TapDelay);
    }

    public void OpenCatalogue() => ScreenStack.Instance.OpenScreen(OtherGamesController.Instance.CatalogueName);
}
