using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A row with a few of the maker's other games in the settings, and a button that opens all of them. It is there until
/// <see cref="OtherGamesController"/> has fetched the pictures for a row with every game.
/// </summary>
public sealed class GamesInSettings : Component
{
    /// <summary>Seconds for which further taps are ignored.</summary>
    private const float InputPause = 0.7f;

    /// <summary>Seconds between a tap on a game and the question whether to visit the store.</summary>
    private const float QuestionDelay = 0.3f;

    public void OnGameIconClick(string game)
    {
        if (OtherGameTaps.TryTap(InputPause))
            StartRoutine(AskToVisitStore(game));
    }

    private IEnumerator<Wait> AskToVisitStore(string game)
    {
        yield return Wait.Seconds(QuestionDelay);
        if (Object.GetAllInChildren<GameIcon>().Find(one => one.GameName == game) is { } icon)
            StoreQuestion.OpenInSettings(icon.Banner, icon.PackageName);
    }

    public void OnMoreGamesClick()
    {
        if (OtherGameTaps.TryTap(InputPause))
            CallLater(nameof(OpenCatalogue), GameUIController.LongTapDelay);
    }

    private void OpenCatalogue() => ScreenStack.Instance.OpenScreen(OtherGamesController.Instance.CatalogueName);
}
