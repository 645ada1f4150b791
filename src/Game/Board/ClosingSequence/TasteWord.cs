using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Says how the ice cream of a won level tastes, with a word and its melody: "Mouthwatering!" or, less great,
/// "Scrumptious!". Editions with an animation of that ice cream let it call <see cref="Say()"/>; the sample scene
/// "Praise" has a button for it. The melody is only heard in a level.
/// </summary>
public sealed class TasteWord : Component
{
    /// <summary>The first of four words is always the great one. Of the other three, one in five is.</summary>
    private const int WordsInRow = 4,
        PercentOfScrumptious = 80;

    /// <summary>Seconds until the melody is heard.</summary>
    private const float SoundDelay = 0.4f;

    /// <summary>Words since the game has started.</summary>
    private static int wordCount;

    public TextView? Text;

    public void Say()
    {
        var isFirstInRow = wordCount % WordsInRow == 0;
        wordCount++;

        var clips = BoardClips.Instance;
        if (isFirstInRow || Chance.Range(1, 101) > PercentOfScrumptious)
            Say("txt_mouthwatering", clips.PraiseMouthwatering);
        else
            Say("txt_scrumptious", clips.PraiseScrumptious);
    }

    private void Say(string textId, string clip)
    {
        if (Text != null)
            Text.SetTextById(textId);
        var board = Board.Instance;
        if (board != null)
            board.StartRoutine(board.BoardSounds.PlayClip(clip, SoundDelay));
    }
}
