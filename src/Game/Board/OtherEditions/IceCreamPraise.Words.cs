using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Says a word of praise on the banner of a won level. Only templates of other editions call for it.</summary>
public sealed partial class IceCreamPraise
{
    /// <summary>The first word and every fourth after it are the greater one. Of the others, one in five is.</summary>
    private const int GreaterWordEvery = 4,
        PercentOfLesserWord = 80;

    /// <summary>Words of praise since the game has started.</summary>
    private static int praiseCount;

    public TextView? PraiseText;

    public void PickPraise()
    {
        if (LevelScreen.Instance == null)
            return;
        var isLesserWordDrawn = Chance.Range(1, 100) <= PercentOfLesserWord;
        var isGreaterWordDue = praiseCount % GreaterWordEvery == 0;
        praiseCount++;
        if (isLesserWordDrawn && !isGreaterWordDue)
            Say("txt_scrumptious", BoardClips.Instance.PraiseScrumptious);
        else
            Say("txt_mouthwatering", BoardClips.Instance.PraiseMouthwatering);
    }

    private void Say(string textId, string clip)
    {
        if (PraiseText != null)
            PraiseText.SetTextById(textId);
        var board = Board.Instance;
        if (board != null)
            board.StartRoutine(board.BoardSounds.PlayClip(clip, delay: 0.4f));
    }
}
