using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A word of praise for many matches in one move.</summary>
public partial class Board
{
    private const float PraiseTime = 1,
        PraiseFade = 0.2f;

    /// <summary>Texts that praise must not cover.</summary>
    private static readonly string[] Notices =
    [
        "noPossibleMove_en(Clone)",
        "noPossibleMove(Clone)",
        "fiveMoveTxt_en(Clone)",
        "fiveMoveTxt(Clone)",
    ];

    /// <summary>After a move: the longer its cascade was, the greater the praise.</summary>
    private void PraiseMove()
    {
        var greatness = Turn.RefillSteps switch
        {
            > 7 => 3,
            > 5 => 2,
            > 3 => 1,
            _ => 0,
        };
        Turn.CountRefillsAnew();
        var isNoticeShown = Notices.Any(notice => Object.Find(notice) != null);
        if (greatness == 0 || IsGameOver || LevelClock.IsTimeUp || Shuffle.IsShuffling || isNoticeShown)
            return;
        StartRoutine(ShowPraise(greatness));
    }

    /// <param name="greatness">From 1 to 3. Any other number shows nothing.</param>
    public IEnumerator<Wait> ShowPraise(int greatness)
    {
        if (greatness < 1 || greatness > PraisePopup.PraiseKinds.Length)
            yield break;
        if (ShowWord(PraisePopup.PraiseKinds[greatness - 1]) is not { } praise)
            yield break;
        var sounds = BoardClips.Instance;
        string[] clips = [sounds.PraiseSweet, sounds.PraiseYummy, sounds.PraiseDelicious];
        StartClip(clips[greatness - 1]);
        // Not left to this routine: it would end with the board, and the word would stay.
        Destroy(praise, 2.5f);

        // A touch ends the praise early: the player has the turn, and wants to see the board.
        for (var shown = 0f; shown < PraiseTime && Touches.Held.Count == 0; shown += Clock.Step)
            yield return Wait.Frame;
        if (praise == null)
            yield break;
        var look = praise.GetOrAdd<GroupAlpha>();
        Tween.Value(1, 0, PraiseFade, alpha => look.Alpha = alpha, praise);
    }

    /// <summary>Shows a word over everything. Whoever calls removes it.</summary>
    /// <param name="kind">See <see cref="PraisePopup"/>.</param>
    internal static SceneObject? ShowWord(string kind)
    {
        var canvas = GameUIController.Instance.UICanvas;
        var word = Templates
            .Load("Prefabs/UIScreeens/satisfaction_text")
            ?.Spawn(canvas == null ? LevelScreen.Instance!.Object : canvas, active: false);
        if (word == null)
            return null;
        word.Require<PraisePopup>().PraiseKind = kind;
        word.LocalPosition = Vector3.Zero;
        word.Position = PlayCentre with { Z = word.Position.Z };
        word.LocalScale = Vector3.One;
        word.SetActive(true);
        return word;
    }
}
