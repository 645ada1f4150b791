using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The ice cream on the banner of a won level, each time another one. In other editions the banner also says a word of
/// praise (<see cref="PickPraise"/>); nothing in this one calls for it.
/// </summary>
public sealed class IceCreamPraise : Component
{
    /// <summary>The first word and every fourth after it are the greater one. Of the others, one in five is.</summary>
    private const int GreaterWordEvery = 4,
        PercentOfLesserWord = 80;

    /// <summary>Words of praise since the game has started.</summary>
    private static int praiseCount;

    public ImageView? IceCreamImage;
    public TextView? PraiseText;

    /// <summary>Templates end the list with its first picture again. That last entry is never drawn.</summary>
    [Names(NameOf.Picture)]
    public List<string> IceCreamPictures = [];

    protected override void OnEnable()
    {
        if (IceCreamImage == null || IceCreamPictures.Count == 0)
            return;
        var drawnPictures = Math.Max(IceCreamPictures.Count - 1, 1);
        IceCreamImage.Sprite = IceCreamPictures[Chance.CosmeticRange(0, drawnPictures)];
        IceCreamImage.SetNativeSize();
    }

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
