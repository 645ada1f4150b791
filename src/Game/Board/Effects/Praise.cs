using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a word of praise for many matches in one move: the longer its cascade was, the greater the word.
/// </summary>
public sealed class Praise : BoardPart
{
    private const float ShownTime = 1,
        FadeTime = 0.2f,
        LongestTime = ShownTime + FadeTime + 1.3f;

    /// <summary>Notices on the board that praise must not cover, by their names in other editions.</summary>
    private static readonly string[] Notices =
    [
        "noPossibleMove_en(Clone)",
        "noPossibleMove(Clone)",
        "fiveMoveTxt_en(Clone)",
        "fiveMoveTxt(Clone)",
    ];

    /// <summary>Called after a move.</summary>
    internal void PraiseMove()
    {
        // How often the board was filled again in this move.
        var kind = Board.Cascade.RefillSteps switch
        {
            > 7 => PraisePopup.Delicious,
            > 5 => PraisePopup.Yummy,
            > 3 => PraisePopup.Sweet,
            _ => null,
        };
        var isNoticeShown = Notices.Any(notice => Object.Find(notice) != null);
        var isLost = Board.IsGameOver || Board.LevelClock.IsTimeUp;
        if (kind is null || isLost || Board.Shuffle.IsShuffling || isNoticeShown)
            return;
        StartRoutine(Show(kind));
    }

    /// <param name="kind">Of <see cref="PraisePopup"/>, such as <see cref="PraisePopup.Sweet"/>.</param>
    internal IEnumerator<Wait> Show(string kind)
    {
        if (PraisePopup.Open(kind) is not { } word)
            yield break;
        PlaySound(ClipOf(kind));
        // Not left to this routine: it would end with the board, and the word would stay.
        Destroy(word, LongestTime);

        // A touch ends the praise early: the player has the turn, and wants to see the board.
        for (var shown = 0f; shown < ShownTime && Touches.Held.Count == 0; shown += Clock.StepTime)
            yield return Wait.Frame;
        if (word == null)
            yield break;
        var look = word.GetOrAdd<GroupAlpha>();
        Tween.Value(1, 0, FadeTime, alpha => look.Alpha = alpha, word);
    }

    private static string ClipOf(string kind) =>
        kind switch
        {
            PraisePopup.Delicious => BoardClips.Instance.PraiseDelicious,
            PraisePopup.Yummy => BoardClips.Instance.PraiseYummy,
            _ => BoardClips.Instance.PraiseSweet,
        };
}
