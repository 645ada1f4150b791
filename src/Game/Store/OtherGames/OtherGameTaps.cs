using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What taps on the maker's other games have in common in most of the places that show them.</summary>
internal static class OtherGameTaps
{
    /// <summary>Seconds between a tap on a game and the question whether to visit the store.</summary>
    private const float QuestionDelay = 0.3f;

    /// <summary>Answers a tap with its sound, and takes no other tap for a moment.</summary>
    /// <returns>False, with nothing done, if the game takes no taps now.</returns>
    internal static bool TryTap(float inputPause = 0.5f) => ButtonTaps.TryTap(button: null, inputPause);

    internal static IEnumerator<Wait> AskToVisitStore(OtherGame game, Action showOfflineMessage)
    {
        yield return Wait.Seconds(QuestionDelay);
        if (Internet.IsReachable)
            StoreQuestion.Open(game);
        else
            showOfflineMessage();
    }

    internal static void ShowOfflineMessage() => ScreenStack.Instance.OpenScreen("ConnectionLostPopup");
}
