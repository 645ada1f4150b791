using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Shows a word of praise for many matches in one move: the longer its cascade was, the greater the word.
/// </summary>
public sealed class Praise : PartOfBoard
{
    private const float ShownTime = 1,
        FadeTime = 0.2f;

    /// <summary>Texts that praise must not cover.</summary>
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
        var greatness = Board.Cascade.RefillSteps switch
        {
            > 7 => 3,
            > 5 => 2,
            > 3 => 1,
            _ => 0,
        };
        Board.Cascade.CountRefillsAnew();
        var isNoticeShown = Notices.Any(notice => Object.Find(notice) != null);
        var isLost = Board.IsGameOver || Board.LevelClock.IsTimeUp;
        if (greatness == 0 || isLost || Board.Shuffle.IsShuffling || isNoticeShown)
            return;
        StartRoutine(Show(greatness));
    }

    /// <param name="greatness">From 1 to 3. Any other number shows nothing.</param>
    internal IEnumerator<Wait> Show(int greatness)
    {
        if (greatness < 1 || greatness > PraisePopup.PraiseKinds.Length)
            yield break;
        if (PraisePopup.Open(PraisePopup.PraiseKinds[greatness - 1]) is not { } word)
            yield break;
        var sounds = BoardClips.Instance;
        string[] clips = [sounds.PraiseSweet, sounds.PraiseYummy, sounds.PraiseDelicious];
        StartClip(clips[greatness - 1]);
        // Not left to this routine: it would end with the board, and the word would stay.
        Destroy(word, 2.5f);

        // A touch ends the praise early: the player has the turn, and wants to see the board.
        for (var shown = 0f; shown < ShownTime && Touches.Held.Count == 0; shown += Clock.Step)
            yield return Wait.Frame;
        if (word == null)
            yield break;
        var look = word.GetOrAdd<GroupAlpha>();
        Tween.Value(1, 0, FadeTime, alpha => look.Alpha = alpha, word);
    }
}
