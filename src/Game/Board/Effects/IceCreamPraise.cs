using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The ice cream on the banner of a won level. It can also bring a word of praise with it.</summary>
public sealed class IceCreamPraise : Component
{
    private const int GreaterWordEvery = 4;

    /// <summary>Words of praise since the game has started.</summary>
    private static int praiseCount;

    public ImageView? IceCreamImage;
    public TextView? PraiseText;

    /// <summary>The last one is never drawn, unless it is the only one.</summary>
    [Names(NameOf.Picture)]
    public List<string> IceCreamPictures = [];

    protected override void OnEnable()
    {
        if (IceCreamImage == null || IceCreamPictures.Count == 0)
            return;
        IceCreamImage.Sprite = IceCreamPictures[Chance.CosmeticRange(0, Math.Max(IceCreamPictures.Count - 1, 1))];
        IceCreamImage.SetNativeSize();
    }

    /// <summary>Chance picks one of two words. The greater one comes seldom, but at least every fourth time.</summary>
    public void PickPraise()
    {
        if (LevelScreen.Instance == null)
            return;
        var isGreaterWordDue = praiseCount % GreaterWordEvery == 0;
        var isScrumptious = Chance.Range(1, 100) <= 80 && !isGreaterWordDue;
        praiseCount++;
        if (PraiseText != null)
            PraiseText.SetTextById(isScrumptious ? "txt_scrumptious" : "txt_mouthwatering");

        var sounds = BoardClips.Instance;
        var clip = isScrumptious ? sounds.PraiseScrumptious : sounds.PraiseMouthwatering;
        var board = Board.Instance;
        if (board != null)
            board.StartRoutine(board.BoardSounds.PlayClip(clip, delay: 0.4f));
    }
}
